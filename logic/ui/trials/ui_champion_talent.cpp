/*
 * Shows fifteen talents and works in two modes: picking the active one of each type, or
 * strengthening a single one. The opener calls setTalentOperation, which forgets earlier choices;
 * each click then goes through choose, and updateView draws everything from the choices laid over
 * the active talents. onConfirm sends the whole set or the single id, depending on the mode, and
 * closes the window once the server has answered.
 */
#include "logic/ui/trials/ui_champion_talent.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/events/battle.h"
#include "logic/text/text.h"
#include "logic/ui/shared/access.h"

namespace {

// Indexed by EOperationType, which begins at 1, hence the empty first entry; then strengthening,
// then picking.
constexpr struct { std::string_view strTitle, strConfirm, strPressed; } talentRes[] = {{}, {"ui_guanjun_021", "ui_guanjun_023", "ui_guanjun_024"}, {"ui_guanjun_022", "ui_tanchuang_009", "ui_tanchuang_010"}};

} // namespace

uiChampionTalent::uiChampionTalent() : uiWindow("uiChampionTalent", "ui_guanjun_jingxiang_02.csd") {
    // The order of the groups makes the ids: tianfu_gj holds talents 1 to 5, tianfu_fy 6 to 10,
    // tianfu_sc 11 to 15.
    for (const auto* strGroup : {"tianfu_gj", "tianfu_fy", "tianfu_sc"})
        for (int n = 1; n <= 5; ++n) {
            const auto part = [&](std::string_view strName) { return child(text(strGroup, n, strName)); };
            tItems.push_back({part("/Image_tianfu"), part("/text_name"), part("/ui_tf_xuanzhong"), part("/ui_tf_zhuangbei")});
            // The size is read after the push, so it equals the id of the new item: 1 for the
            // first.
            onClick(tItems.back().imgIcon, [this, nTalentId = static_cast<int>(tItems.size())] { choose(nTalentId); });
        }
    onClick({"Button_3"}, &uiChampionTalent::onConfirm);
    onClick({"Button_2", ""}, [this] { setVisible(false); });
    onEvent<UpdateChampionTalentInfo>([this](const auto&) { if (isVisible()) updateView(); });
}

void uiChampionTalent::setTalentOperation(EOperationType eOperation) {
    operationType = eOperation;
    const auto& [strTitle, strConfirm, strPressed] = talentRes[eOperation];
    child("ui_hd_004_3").setImage(strTitle);
    child("Button_3").setButtonImage(strConfirm, strPressed, strPressed);
    pickTalentId = 0;
    pickActiveArr.clear();
    updateView();
}

void uiChampionTalent::choose(int nTalentId) {
    const auto* pTalent = data_manager->ChampionData.getTalentInfo(nTalentId);
    if (!pTalent) return;
    // A second choice of the same type replaces the first, while choices of other types stay. An
    // unknown id has changed nothing.
    pickTalentId = pickActiveArr[pTalent->talentType] = nTalentId;
    updateView();
}

// By type: what he has chosen, else what is active. Of the first type there is always one.
std::map<int, int> uiChampionTalent::getPicks() const {
    auto tPicks = pickActiveArr;
    const auto& tActive = data_manager->ChampionData.getActiveTalentDatas();
    // insert keeps the keys already there: chosen {2: 7} and active {1: 3, 2: 6} give {1: 3, 2:
    // 7}. The entry for type 1 added below is what getChosen relies on with at(1).
    tPicks.insert(tActive.begin(), tActive.end());
    tPicks.try_emplace(1, 1);
    return tPicks;
}

void uiChampionTalent::updateView() {
    const auto& talents = data_manager->ChampionData;
    const bool bPick = operationType == EOT_PICK;
    auto tPicks = getPicks();
    const int nShown = getChosen();
    for (int n = 0; const auto& item : tItems) {
        const auto* pTalent = talents.getTalentInfo(++n);
        if (!pTalent) continue;
        const int nType = pTalent->talentType;
        // A type without a pick gives 0 here, which matches no talent, as n begins at 1.
        const bool bPicked = bPick ? tPicks[nType] == n : n == nShown;
        item.imgIcon.setImage(pTalent->talentIcon);
        // When picking, all but the picks are grey; when strengthening, an active talent keeps its
        // colour even if not chosen.
        item.imgIcon.setGray(!bPicked && (bPick || !pTalent->active));
        item.txtName.setText(pTalent->talentName);
        // When picking, types other than the first are checked only after a click in this opening;
        // until then imgActive alone marks the active one.
        item.imgChecked.setVisible(bPicked && (!bPick || nType == 1 || pickActiveArr.contains(nType)));
        item.imgActive.setVisible(pTalent->active);
    }

    const auto* pTalent = talents.getTalentInfo(nShown);
    if (!pTalent) return;
    child("ui_tianfu/Image_tianfu").setImage(pTalent->talentIcon);
    child("Text_5").setText(pTalent->talentName);
    child("Text_6").setText(pTalent->tip);
    child("Text_7").setText(text("天赋等级：Lv.", pTalent->level));
    // A growth of 0.5 at level 3 gives 0.5 * 3 * 100 = 150, shown as "+150%".
    if (const auto* pAttr = data_manager->ItemData.getEquipAttrData(pTalent->attrId)) child("Text_7_0").setText(text("天赋属性：", pAttr->name, "+", pTalent->growthPerLv * pTalent->level * 100, "%"));
    const auto fRate = talents.countSuccessRate(nShown);
    child("Text_7_0_0").showText(!bPick && fRate ? std::optional(text("强化成功率：", *fRate * 100, "%")) : std::nullopt);
}

void uiChampionTalent::onConfirm() {
    if (operationType == EOT_STRENGTHEN)
        return send(onMirrorStrength{getChosen()}, [this, close = closing()](const auto& answer) {
            // Without an answer the window stays open for another try. A strengthening that failed
            // is still an answer: it is told, and the window closes.
            if (!answer) return;
            showSimpleNotice(answer->success ? "天赋强化成功！" : "天赋强化失败！");
            if (answer->mirrorList) tried(*answer->mirrorList);
            close();
        });
    std::vector<int> tIds;
    // The full set goes out, in order of type, so types he did not touch keep their active talent.
    for (const auto& [nType, nTalentId] : getPicks()) tIds.push_back(nTalentId);
    send(onMirrorActive{tIds}, [close = closing()](const auto& done) { if (done) close(); });
}
