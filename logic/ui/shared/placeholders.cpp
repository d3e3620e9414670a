/*
 * Makes windows that show little more than a layout. makeCaptionWindow looks a class name up in a
 * table and builds a window with that row's caption, whose close button leads back to the part
 * that opened it. addPlaceholders instead registers the two scene windows, whose constructors need
 * no arguments.
 */
#include "logic/ui/shared/placeholders.h"

#include "logic/text/text.h"

#include <algorithm>

namespace {

// The class name is the key and should occur once, since the search stops at the first match.
// Captions may repeat.
struct captionRow { std::string_view strClassName, strCaption; };
constexpr captionRow tCaptions[] = {
    {"uiCareerDetail", "职业界面-职业详情窗口"},
    {"uiCheckGoodsInfopage", "背包界面-查看物品信息窗口"},
    {"uiClean", "职业界面-清洗技能点"},
    {"uiCompositeWindow", "背包"},
    {"uiDeft", "装备界面-详细信息-洗练装备"},
    {"uiDemount", "装备界面-详细信息-卸下装备"},
    {"uiDuplicate", "副本弹窗"},
    {"uiEquippage", "背包界面-装备窗口"},
    {"uiFightWindow", "竞技场排名"},
    {"uiForgepage", "背包界面-锻造窗口"},
    {"uiFusepage", "背包界面-熔炼窗口"},
    {"uiGemMounting", "装备界面-详细信息-宝石镶嵌装备"},
    {"uiGiftBagWindow", "背包"},
    {"uiGoodspage", "背包界面-物品窗口"},
    {"uiHeadPortraitWindow", "背包"},
    {"uiMercenaryWindow", "背包"},
    {"uiMoneyWindow", "背包"},
    {"uiOtherChatpage", "最近发言分页-其他人聊天分页"},
    {"uiPackbackDetail", "装备界面-详细信息"},
    {"uiPackbackSelect", "装备界面-装备选择"},
    {"uiPrivateChatpage", "私人聊天分页"},
    {"uiFestivalWindow", "竞技场排名"},
    {"uiRecentlyChatpage", "最近发言分页"},
    {"uiSocaityChatpage", "公会聊天分页"},
    {"uiStoreWindow", "背包"},
    {"uiStreng", "装备界面-详细信息-强化信息"},
    {"uiSynthpage", "背包界面-宝石合成窗口"},
    {"uiMySkill", "职业界面-我的技能界面"},
    {"uiUseGoodsInfopage", "背包界面-使用物品信息窗口"},
    {"uiVoiceOutputpage", "语言输出分页"},
    {"uiWorldChatpage", "世界聊天分页"},
};

// One class serves every row: the row gives the window its class name and caption, while the
// layout is the same for all. Closing only hides the window and shows the opener's main widget
// again.
class uiCaptionWindow final : public uiWindow {
public:
    uiCaptionWindow(const captionRow& row, const uiPart& opener) : uiWindow(row.strClassName, "ui1_1_city.csd") {
        print(text("new ", row.strClassName));
        mainWindow.setText(row.strCaption);
        const auto btnClose = child("Button_1");
        btnClose.setPos(450, 10);
        // The handler keeps its own copy of the opener's widget, because the click comes long
        // after the constructor's parameter has gone.
        onClick(btnClose, [this, back = opener.mainWindow] {
            setVisible(false);
            back.setVisible(true);
        });
    }
};

// The main scene as a mere layout, without its title bar.
class uiMainSceneWindow final : public uiWindow {
public:
    uiMainSceneWindow() : uiWindow("uiMainSceneWindow", "mainscene.csd") {
        child("ui_dingtiao").setVisible(false);
        onClick({"ui_liaotian"}, [] {});
    }
};

// The main city as a mere layout.
class uiSocaityWindow final : public uiWindow {
public:
    uiSocaityWindow() : uiWindow("uiSocaityWindow", "majorCity.csd") {
        g_uimgr->set_window_depth_type(mainWindow.nIndex, 1);
        mainWindow.setScale(1, 1);
        mainWindow.setPos(0, 0);
    }
};

} // namespace

owned<uiWindow> makeCaptionWindow(std::string_view strClassName, const uiPart& opener) {
    // A name that isn't in the table gives a null pointer, which the caller has to check. The row
    // itself is static, so passing it on by reference is fine.
    const auto* pRow = std::ranges::find(tCaptions, strClassName, &captionRow::strClassName);
    return pRow == std::end(tCaptions) ? nullptr : makeOwned<uiCaptionWindow>(*pRow, opener);
}

// Caption windows can't be added this way, as their constructor takes a row and an opener.
void addPlaceholders(classTable& tClasses) {
    tClasses.add<uiMainSceneWindow>();
    tClasses.add<uiSocaityWindow>();
}
