#include "logic/ui/frame/placeholders.h"

#include "logic/text/text.h"

#include <algorithm>

namespace {

// The init name serves the trace output alone; the class name is both the search key and the name
// of the window.
struct captionRow { std::string_view strClassName, strInit, strCaption; };
// Class names must be unique, because the search stops at the first match. Captions and init names
// may repeat, as they do for the rows with initBackPack.
constexpr captionRow tCaptions[] = {
    {"uiCareerDetail", "initCareerDetail", "职业界面-职业详情窗口"},
    {"uiCheckGoodsInfopage", "initCheckGoodsInfopage", "背包界面-查看物品信息窗口"},
    {"uiClean", "initClean", "职业界面-清洗技能点"},
    {"uiCompositeWindow", "initBackPack", "背包"},
    {"uiDeft", "initDeft", "装备界面-详细信息-洗练装备"},
    {"uiDemount", "initDemount", "装备界面-详细信息-卸下装备"},
    {"uiDuplicate", "initDuplicate", "副本弹窗"},
    {"uiEquippage", "initEquippage", "背包界面-装备窗口"},
    {"uiFightWindow", "initFight", "竞技场排名"},
    {"uiForgepage", "initForgepage", "背包界面-锻造窗口"},
    {"uiFusepage", "initFusepage", "背包界面-熔炼窗口"},
    {"uiGemMounting", "initGemMounting", "装备界面-详细信息-宝石镶嵌装备"},
    {"uiGiftBagWindow", "initBackPack", "背包"},
    {"uiGoodspage", "initGoodspage", "背包界面-物品窗口"},
    {"uiHeadPortraitWindow", "initBackPack", "背包"},
    {"uiMercenaryWindow", "initBackPack", "背包"},
    {"uiMoneyWindow", "initBackPack", "背包"},
    {"uiOtherChatpage", "initOtherChatpage", "最近发言分页-其他人聊天分页"},
    {"uiPackbackDetail", "initPackbackDetail", "装备界面-详细信息"},
    {"uiPackbackSelect", "initPackbackSelect", "装备界面-装备选择"},
    {"uiPrivateChatpage", "initPrivateChatpage", "私人聊天分页"},
    {"uiFestivalWindow", "initRank", "竞技场排名"},
    {"uiRecentlyChatpage", "initRecentlyChatpage", "最近发言分页"},
    {"uiSocaityChatpage", "initSocaityChatpage", "公会聊天分页"},
    {"uiStoreWindow", "initBackPack", "背包"},
    {"uiStreng", "initStreng", "装备界面-详细信息-强化信息"},
    {"uiSynthpage", "initSynthpage", "背包界面-宝石合成窗口"},
    {"uiMySkill", "initMySkill", "职业界面-我的技能界面"},
    {"uiUseGoodsInfopage", "initUseGoodsInfopage", "背包界面-使用物品信息窗口"},
    {"uiVoiceOutputpage", "initVoiceOutputpage", "语言输出分页"},
    {"uiWorldChatpage", "initWorldChatpage", "世界聊天分页"},
};

class uiCaptionWindow final : public uiWindow {
public:
    // Hiding the opener is left to the caller; this window just shows it again on the way back.
    uiCaptionWindow(const captionRow& row, const uiPart& opener) : uiWindow(row.strClassName, "ui1_1_city.csd") {
        mainWindow.setText(row.strCaption);
        const auto btnClose = child("Button_1");
        btnClose.setPos(450, 10);
        // The opener's widget is copied into the handler, because the reference to the opener
        // itself may not outlive this constructor.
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

// A class without a row returns null before anything is printed. For uiDeft the trace reads
// "uiDeft:new begin", "uiDeft:initDeft begin", then "uiDeft:initDeft end" and "uiDeft:new end",
// with the window made in between.
owned<uiWindow> makeCaptionWindow(std::string_view strClassName, const uiPart& opener) {
    const auto* pRow = std::ranges::find(tCaptions, strClassName, &captionRow::strClassName);
    if (pRow == std::end(tCaptions)) return nullptr;
    const auto trace = [&](std::string_view strMethod, std::string_view strWhere) { print(text(strClassName, ":", strMethod, " ", strWhere)); };
    trace("new", "begin"), trace(pRow->strInit, "begin");
    auto window = makeOwned<uiCaptionWindow>(*pRow, opener);
    trace(pRow->strInit, "end"), trace("new", "end");
    return window;
}

// Caption windows aren't entered here: their constructor wants a row and an opener, so they are
// made through makeCaptionWindow.
void addPlaceholders(classTable& tClasses) {
    tClasses.add<uiMainSceneWindow>();
    tClasses.add<uiSocaityWindow>();
}
