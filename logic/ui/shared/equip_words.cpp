/*
 * Turns equipment data into the words and pictures on cards and notices. The free functions build
 * strings for the widgets, except showSuitInfo(), which sends its notice itself. Names are looked
 * up in ItemData at each call, and an id without a row there is left out or stays nameless.
 */
#include "logic/ui/shared/equip_words.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/text/text.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/looks.h"

#include <algorithm>

std::string mainAttrWords(const attrEntry& min, const attrEntry& max) {
    const auto* row = data_manager->ItemData.getEquipAttrData(min.extraAttrId);
    const auto strWords = text(row ? row->name : "", " ", min.extraAttrVal);
    return min.extraAttrVal == max.extraAttrVal ? strWords : text(strWords, " - ", max.extraAttrVal);
}

// attrVal counts hundredths of a percent, so 250 reads 2.5%.
std::string godlyLine(int nGodlyId, int nLevel) {
    const auto* row = data_manager->ItemData.getGodlyData(nGodlyId, nLevel);
    return row ? text(row->attrTip, " + ", row->attrVal / 100.0, "%", strLineBreak) : "";
}

// The indent goes behind each line break, which is why it moves the following line and not the
// first. Entries without a row are skipped.
std::string godlyWords(const std::vector<godlyEntry>& tGodly, std::string_view strIndent) {
    std::string strWords = "神器属性：";
    for (const auto& godly : tGodly)
        if (const auto strLine = godlyLine(godly.godlyId, godly.godlyLevel); !strLine.empty()) strWords += text(strLine, strIndent);
    return strWords;
}

void showSuitInfo(int nSuitId) {
    constexpr std::string_view tSections[] = {"[两件套装属性]:", "[四件套装属性]:", "[六件套装属性]:", "[八件套装属性]:", "[十件套装属性]:"};
    const auto& tItems = data_manager->ItemData;
    const auto* suit = tItems.getSuitAttrData(nSuitId);
    const auto tPieces = tItems.getAllSuitEquipDatas(nSuitId);
    if (!suit || tPieces.empty()) return;
    const auto line = [](bool bActive, const auto&... words) { return richColour(bActive ? "0 116 22" : "110 110 110", words..., strLineBreak); };

    auto strInfo = text(suit->suitName, ":", strLineBreak);
    int nWorn = 0;
    // The pieces come first because the bonuses below need the full count of the worn ones.
    for (const auto* row : tPieces) {
        const bool bWorn = data_manager->EquipData.getBodySuitData(getActorId(), nSuitId, row->suitIndex);
        nWorn += bWorn;
        strInfo += line(bWorn, row->name);
    }
    for (int i = 0; i < int(suit->suitAttr.size()); ++i) {
        strInfo += text(tSections[i], strLineBreak);
        // Group i takes 2 * (i + 1) pieces: with 4 worn, groups 0 and 1 are green, while group 2
        // takes 6 and stays grey. suitAttr may hold at most five groups, as many as tSections
        // names.
        for (const auto& [nAttrId, nValue] : suit->suitAttr[i])
            if (const auto* row = tItems.getEquipAttrData(nAttrId))
                strInfo += line(nWorn >= 2 * (i + 1), row->name, " + ", i < 2 ? text(nValue) : text(nValue / 100.0, "%"));   // the higher bonuses are shares
    }
    showSimpleNotice(strInfo);
}

void uiEquipWords::show(const equipRow& row, const equipScores& scores, const std::vector<godlyEntry>& tGodly, std::string_view strIndent) const {
    txtName.setText(text("Lv.", row.level, " ", row.name));
    txtName.setTextColour(getQualityNameColor(row.quality));
    txtType.setText(nameAt(EEquipTypeName, row.type));
    txtPos.setText(nameAt(EEquipPosName, row.nPos));
    // Only the attribute ids come from the row; the values are those in scores.
    txtAttr.setText(mainAttrWords({row.minMainAttr.extraAttrId, scores.nRealMinValue}, {row.maxMainAttr.extraAttrId, scores.nRealMaxValue}));
    txtScore.setText(scores.equipScore);
    txtGodly.showText(tGodly.empty() ? std::nullopt : std::optional(godlyWords(tGodly, strIndent)));
}

uiExtraAttrs::uiExtraAttrs(uiPart& owner, widget node) : uiPart("uiExtraAttrs", owner, node) {
    for (int k = 0; k < 4; ++k) tLines[k] = {child(text("text_extra_", k + 1)), child(text("image_extra_", k + 1))};
}

// Lines fill from the first without gaps: with 3, 1, 4, 2 in tOrder and only 1 and 2 present, the
// first line shows 1 and the second shows 2. Four ids can't run past the four lines. The ids also
// index tPictures, so they must lie between 1 and 4.
void uiExtraAttrs::show(const std::vector<attrEntry>& tAttrs, const std::array<int, 4>& tOrder) const {
    constexpr std::string_view tPictures[] = {"", "ui_tp_017", "ui_tp_019", "ui_tp_018", "ui_tp_020"};   // by attribute
    for (const auto& [txtValue, imgAttr] : tLines) txtValue.setVisible(false), imgAttr.setVisible(false);
    auto line = tLines.begin();
    for (const int nAttrId : tOrder) {
        const auto attr = std::ranges::find(tAttrs.rbegin(), tAttrs.rend(), nAttrId, &attrEntry::extraAttrId);   // the last one of a kind counts
        if (attr == tAttrs.rend() || attr->extraAttrVal <= 0) continue;
        line->txtValue.showText(std::to_string(attr->extraAttrVal));
        line->imgAttr.showImage(std::string(tPictures[nAttrId]));
        ++line;
    }
}
