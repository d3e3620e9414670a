#include "logic/ui/trials/ui_champion_talent.h"

#include "logic/data/arena/champion_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/events/battle.h"
#include "logic/text/text.h"
#include "logic/ui/shared/access.h"

namespace {

constexpr struct { std::string_view strTitle, strConfirm, strPressed; } talentRes[] = {{}, {"ui_guanjun_021", "ui_guanjun_023", "ui_guanjun_024"}, {"ui_guanjun_022", "ui_tanchuang_009", "ui_tanchuang_010"}};

} // namespace

uiChampionTalent::talentItem::talentItem(const uiPart& window, const std::string& strNode)
    : imgIcon(window.child(strNode + "/Image_tianfu")), txtName(window.child(strNode + "/text_name")), imgChecked(window.child(strNode + "/ui_tf_xuanzhong")), imgActive(window.child(strNode + "/ui_tf_zhuangbei")) {}
void uiChampionTalent::talentItem::mark(bool bChecked, bool bGray) const {
    imgChecked.setVisible(bChecked);
    imgIcon.setGray(bGray);
}

uiChampionTalent::uiChampionTalent() : uiWindow("uiChampionTalent", "ui_guanjun_jingxiang_02.csd") {
    for (const auto* strGroup : {"tianfu_gj", "tianfu_fy", "tianfu_sc"})
        for (int n = 1; n <= 5; ++n) tItems.emplace_back(*this, text(strGroup, n));
    for (const auto& item : tItems) onClick(item.imgIcon, [this, &item] { choose(item); });
    onClick({"Button_3"}, &uiChampionTalent::onConfirm);
    onClick({"Button_2", ""}, [this] { setVisible(false); });
    onEvent<UpdateChampionTalentInfo>([this](const auto&) { if (isVisible()) setTalentOperation(operationType); });
}

void uiChampionTalent::setTalentOperation(EOperationType eOperation) {
    operationType = eOperation;
    const auto& [strTitle, strConfirm, strPressed] = talentRes[eOperation];
    child("ui_hd_004_3").setImage(strTitle);
    child("Button_3").setButtonImage(strConfirm, strPressed, strPressed);
    pickItem = nullptr;
    pickActiveArr.clear();
    for (int n = 0; auto& item : tItems) {
        const auto* pTalent = data_manager->ChampionData.getTalentInfo(++n);
        if (!pTalent) continue;
        item.talentId = n;
        item.imgIcon.setImage(pTalent->talentIcon);
        item.txtName.setText(pTalent->talentName);
        item.mark(false, !pTalent->active);
        item.imgActive.setVisible(pTalent->active);
        if (pTalent->active) pickActiveArr[pTalent->talentType] = &item;
    }
    choose(pickActiveArr.contains(1) ? *pickActiveArr[1] : tItems.front());
}

void uiChampionTalent::choose(const talentItem& item) {
    const auto& talents = data_manager->ChampionData;
    const auto* pTalent = talents.getTalentInfo(item.talentId);
    if (!pTalent) return;
    if (const auto* pLast = operationType == EOT_PICK ? pickActiveArr[pTalent->talentType] : pickItem) pLast->mark(false, operationType == EOT_PICK || !talents.getTalentInfo(pLast->talentId)->active);
    pickItem = pickActiveArr[pTalent->talentType] = &item;
    item.mark(true, false);

    child("ui_tianfu/Image_tianfu").setImage(pTalent->talentIcon);
    child("Text_5").setText(pTalent->talentName);
    child("Text_6").setText(pTalent->tip);
    child("Text_7").setText(text("天赋等级：Lv.", pTalent->level));
    if (const auto* pAttr = data_manager->ItemData.getEquipAttrData(pTalent->attrId)) child("Text_7_0").setText(text("天赋属性：", pAttr->name, "+", pTalent->growthPerLv * pTalent->level * 100, "%"));
    const auto fRate = talents.countSuccessRate(item.talentId);
    child("Text_7_0_0").showText(operationType == EOT_STRENGTHEN && fRate ? std::optional(text("强化成功率：", *fRate * 100, "%")) : std::nullopt);
}

void uiChampionTalent::onConfirm() {
    if (!pickItem) return;
    if (operationType == EOT_STRENGTHEN)
        return send(onMirrorStrength{pickItem->talentId}, [this, close = closing()](const auto& answer) {
            if (!answer) return;
            showSimpleNotice(answer->success ? "天赋强化成功！" : "天赋强化失败！");
            tried(answer->mirrorList);
            close();
        });
    std::vector<int> tIds;
    for (const auto& [nType, pItem] : pickActiveArr) tIds.push_back(pItem->talentId);
    send(onMirrorActive{tIds}, [close = closing()](const auto& done) { if (done) close(); });
}
