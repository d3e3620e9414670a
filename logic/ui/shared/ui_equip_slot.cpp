/*
 * Gathers what a picture of equipment shows, from a table row or from an actual piece, and writes
 * it to the widgets of a slot. Both lookOf functions fill an itemLook, and show spreads its fields
 * over the widgets.
 */
#include "logic/ui/shared/ui_equip_slot.h"

#include "logic/data/data_manager.h"
#include "logic/text/text.h"
#include "logic/ui/shared/looks.h"

itemLook lookOf(const equipRow& kind) {
    return {.strIcon = kind.icon, .nStrength = 0, .nLevel = kind.level, .nQuality = kind.quality, .bSuit = kind.isSuit > 0, .bGodly = kind.isGodly()};
}

itemLook lookOf(const dropEquip& piece) {
    const auto* row = data_manager->ItemData.getEquipData(piece.GoodsId);
    auto shown = row ? lookOf(*row) : itemLook();
    // Strength is set only with a row, so a piece of unknown kind shows no "+" text at all.
    if (row) shown.nStrength = piece.StrengthLevel;
    shown.bGodly = !piece.GodlyData.empty();
    shown.nHoles = piece.StoneHoleNum, shown.tGems = piece.GemStoneData;
    return shown;
}

uiEquipSlot::uiEquipSlot(uiPart& owner, widget node, const slotParts& parts)
    : uiPart("uiEquipSlot", owner, node), imgIcon(part(parts.strIcon)), imgFrame(part(parts.strFrame)), txtStrength(part(parts.strStrength)), txtLevel(part(parts.strLevel)),
      aniSuit(part(parts.strSuit)), aniGodly(part(parts.strGodly)), imgHint(part(parts.strHint)) {
    // Only a layout that names a gem strip gets one, which is why show tests stones first.
    if (!parts.strStones.empty()) stones.emplace(*this, child(parts.strStones));
    // show never touches the hint, so it starts hidden here and changes only through setHint.
    imgHint.setVisible(false);
    clear();
}

void uiEquipSlot::show(const itemLook& shown) {
    // Unset and zero differ: a strength of 0 gives "+0", an unset one gives no text.
    const auto optional = [](std::string_view strWord, std::optional<int> n) { return n ? std::optional(text(strWord, *n)) : std::nullopt; };
    const auto image = [](std::string_view strImage) { return strImage.empty() ? std::nullopt : std::optional(std::string(strImage)); };
    imgIcon.showImage(image(shown.strIcon));
    imgFrame.showImage(image(getQualityIconRes(shown.nQuality)));
    txtStrength.showText(optional("+", shown.nStrength));
    txtLevel.showText(optional("lv.", shown.nLevel));
    aniSuit.showLoop(shown.bSuit);
    aniGodly.showLoop(shown.bGodly);
    if (stones) stones->setStoneData(shown.nHoles, shown.tGems);
}
