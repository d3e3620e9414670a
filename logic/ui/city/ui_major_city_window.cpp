/*
 * Runs the city page: clicks and events open its sub windows, hint events switch the dots on and
 * off, and tick asks the server for news. A building can be chosen by its button or by a
 * MainCityChoice event, and both ways meet in onCityChoice, which checks the level and closes the
 * other buildings. Hiding the page through setVisible also closes the windows it opened and the
 * chat. The constructor registers its listeners first and only then starts the parts that send
 * those events.
 */
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/chat/chat_data.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/activity.h"
#include "logic/events/login.h"
#include "logic/network/activity.h"
#include "logic/network/mail.h"
#include "logic/text/text.h"
#include "logic/ui/city/ui_online_reward_window.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/top_player_attr_window.h"
#include "logic/ui/shared/ui_chat_input.h"
#include "logic/ui/shared/ui_chat_log_win.h"

namespace {

// The hub of the game: five buildings in the 3D city, and around them buttons for all that needs no building.
class uiMajorCityWindow final : public uiPage {
public:
    uiMajorCityWindow() : uiPage("uiMajorCityWindow", "ui_zhucheng.csd") {
        // The type is copied into the lambda, whereas the side buttons below keep a reference into
        // tSides. That holds because tSides is a fixed array member whose elements don't move.
        for (const auto& building : tBuildings) onClick({building.strButton}, [this, eType = building.eType] { onCityChoice(eType); });
        onEvent<MainCityChoice>([this](const auto& event) { onCityChoice(event.eType); });
        for (auto& side : tSides) onClick({side.strButton}, [&side] { side.window.open(); });
        onClick({"bt_fuli"}, [this] { if (freshmanGift) freshmanGift->setVisible(true); });
        onClick({"ui_bt_chongzhi"}, showChargeWindow);
        onClick({"ui_bt_ronglian"}, [] { sendEvent(JumpToMeltingWindow{}); });
        onClick(btnMusic, &uiMajorCityWindow::onMusic);
        onClick({"ui_bt_xitongzonghe"}, &uiMajorCityWindow::onFold);
        onClick(btnChat, &uiMajorCityWindow::onChat);

        for (const auto dot : {dotGift, dotMail, dotOnline, dotActivity, dotFreshman}) dot.setVisible(false);
        onEvent<UpdateActivityHint>([this](const auto& event) { dotActivity.setVisible(event.nCount > 0); });
        onEvent<UpdateGiftHint>([this](const auto& event) { dotGift.setVisible(event.bShow); });
        onEvent<UpdateFreshmanGiftHint>([this](const auto& event) { dotFreshman.setVisible(event.bShow); });
        onEvent<UpdateOnlineRewardHint>([this](const auto& event) { dotOnline.setVisible(event.bShow); });
        onEvent<UpdateMailHint>([this](const auto& event) { dotMail.setVisible(event.bShow); });
        onEvent<GetAllOnlineReward>([this](const auto&) { btnOnline.setVisible(false); });
        onAny<SoundStateChange>(&uiMajorCityWindow::showMusic);

        // What listens also while it is hidden, made after the listeners of what it tells.
        chargeWindow = makeHidden("uiChargeWindow");
        makeFreshmanGift();
        // start() sends UpdateOnlineRewardHint, and GetAllOnlineReward too when no further wait is
        // left. So it comes after both listeners are registered and after the dots are cleared, or
        // its result would be lost.
        onlineWindow.start();
        chatLog.setVisible(false);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Gives the dot its first state without waiting for an UpdateGiftHint. Without player data
        // it stays hidden.
        dotGift.setVisible(pPlayer && checkGiftHint(data_manager->TaskInfoData, *pPlayer, getTodayTimestamp()));
        data_manager->ChatData.initYaya();
        // Sent whenever this page is built. The guide window ignores it while a guide is running,
        // or when the stored id of the last guide is 1 or higher.
        sendEvent(GuideStepId{1});
    }

    void setVisible(bool bShow) override {
        if (bShow) showMusic();
        else hideWindows(nullptr);
        showPage(bShow);
    }

    void tick(tickTime dt) override {
        if (isVisible()) dotMelting.setVisible(checkBagHint());
        // The isOver test lets this block run once: advance gives true on the tick that completes
        // the five seconds, and after that isOver bars the way. Visibility isn't asked for here.
        if (!untilFirstRequest.isOver() && untilFirstRequest.advance(dt)) {
            send(onGetActiveActivity{});
            data_manager->ActivityDataManager.checkAllActivityItemState();
            requestMailNumber();
        }
        // Who comes back from other pages after a long time gets his answer at once.
        if (!untilMailNumber.advance(dt) || !isVisible()) return;
        // Set back only when a request really goes out. If the page is hidden from second 100 to
        // second 500, the timer has passed its 300 seconds meanwhile, so the first visible tick
        // asks and counting begins again at zero.
        untilMailNumber.nPassed = {};
        requestMailNumber();
    }

private:
    struct building {
        int eType;
        std::string_view strButton;
        int nLimitLev;
        subWindow<> window;
    };
    struct sideWindow {
        std::string_view strButton;
        subWindow<> window;
    };

    // Kept apart from setVisible, because onCityChoice must hide the page while the dream land's
    // window stays open; setVisible(false) would close that window as well.
    void showPage(bool bShow) {
        uiPage::setVisible(bShow);
        bottomBar.setVisible(bShow);
        if (!bShow) sendEvent(ShowReportWindow{false});
    }
    // The exception is recognised by its address, so pExcept has to point into tBuildings. Null
    // spares none.
    void hideWindows(const building* pExcept) {
        for (auto& building : tBuildings)
            if (&building != pExcept) building.window.close();
        for (auto& side : tSides) side.window.close();
        for (const auto* pHidden : {&chargeWindow, &freshmanGift})
            if (*pHidden) (*pHidden)->setVisible(false);
        // onChat toggles, so it may be called only while the log is open; otherwise this would
        // open it.
        if (chatLog.isVisible()) onChat();
    }

    owned<uiWindow> makeHidden(std::string_view strClassName) {
        // The result may be null and is handed on as such, which is why hideWindows and the click
        // on "bt_fuli" test the pointer first.
        auto window = gClasses->make<uiWindow>(strClassName);
        if (window) own(*window), window->setVisible(false);
        return window;
    }

    // The welfare of a new account lasts eight days; then the online reward takes its place.
    void makeFreshmanGift() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Without player data the account is treated as new. The limit itself is included: if
        // nFreshmanDays is 8, day number 8 still gets the gift window and 9 moves the online
        // button. This is decided once, when the page is built.
        if (!pPlayer || getDayNumber(pPlayer->accountCreateTime, getTodayTimestamp()) <= nFreshmanDays) {
            freshmanGift = makeHidden("uiFreshmanGiftWindow");
            return;
        }
        child("bt_fuli").setVisible(false);
        btnOnline.setPos(350, 105);
        dotOnline.setPos(400, 85);
    }

    // One building at a time. The dream land takes the whole screen.
    void onCityChoice(int eType) {
        const auto it = std::ranges::find(tBuildings, eType, &building::eType);
        // The type may come from an event, so one that matches no building is dropped silently.
        if (it == std::end(tBuildings)) return;
        if (!isLevelOk(it->nLimitLev)) return showSimpleNotice(text(it->nLimitLev, "级开放，敬请期待！"));
        // The other windows are closed only after this one has opened, so a building that is
        // locked or fails to open leaves the screen as it was.
        if (!it->window.open()) return;
        if (eType == ECOT_WONDERLAND) {
            hideWindows(it);
            return showPage(false);
        }
        for (auto& other : tBuildings)
            if (&other != it) other.window.close();
    }

    void onChat() {
        // The log's own visibility is the only record of whether the chat is open, so the
        // constructor has to hide it before the first click can count as opening.
        const bool bOpen = !chatLog.isVisible();
        if (bOpen) {
            chatLog.openChatWindow();
            btnChat.setButtonImage("ui_liaotian001", "ui_liaotian002", "ui_liaotian002");
        } else {
            chatLog.closeChatWindow();
            btnChat.setButtonImage("ui_zc_an013", "ui_zc_an014", "ui_zc_an014");
        }
        chatLog.setVisible(bOpen);
    }

    void requestMailNumber() {
        send(onMailNumber{}, [this](const auto& answer) {
            // An answer can only light the dot. With a mailCount of 5, an answer of 7 shows it,
            // while 5 or a failed request leaves it as it is; an UpdateMailHint puts it out.
            if (answer && *answer > data_manager->mailData.mailCount) dotMail.setVisible(true);
        });
    }

    void onMusic() {
        data_manager->UserData.setMusicState(!data_manager->UserData.getMusicState());
        showMusic();
    }
    void showMusic() { btnMusic.setGray(!data_manager->UserData.getMusicState()); }

    void onFold() {
        // The flag starts as true, so the first click makes it false and plays frames 0 to 15, and
        // the second plays 15 to 30. All five nodes get the same range and so stay in step.
        bMultiUseShow = !bMultiUseShow;
        for (const auto* strSide : {"ui_bt_shengyin", "ui_bt_chongzhi", "ui_bt_ronglian", "tishi_ronglian", "ui_bt_guanjun"})
            child(strSide).playAnimation({.bChildren = true}, bMultiUseShow ? frameRange{15, 30} : frameRange{0, 15});
    }

    widget btnMusic = child("ui_bt_shengyin"), btnChat = child("ui_bt_liaotian"), btnOnline = child("bt_libao_0");
    widget dotGift = child("tishi"), dotMail = child("tishi_0_0"), dotOnline = child("tishi_0_0_0"), dotActivity = child("tishi_0"), dotFreshman = child("tishi_1"), dotMelting = child("tishi_ronglian");
    uiTopPlayerAttrWindow topBar{*this, "ProjectNode_4"};
    uiBottomMenuBar bottomBar{*this, "ui_zhucheng_xia"};
    // Looked up by eType, so the order is free but a type must not occur twice: only the first
    // would be found.
    building tBuildings[5]{{ECOT_DRUNKERY, "bt_jiuguan", 15, {*this, "uiBuddyWindow"}},     {ECOT_GANG, "bt_gonghui", 12, {*this, "uiGangManager"}},
                           {ECOT_BATTLESCHOOL, "bt_srongyu", 0, {*this, "uiGloryHallWindow"}}, {ECOT_MALL, "bt_shangcheng", 0, {*this, "uiShopWindow"}},
                           {ECOT_WONDERLAND, "bt_mengjing", 0, {*this, "uiWonderLandWindow"}}};
    sideWindow tSides[4]{{"bt_libao", {*this, "uiGiftWindow"}}, {"bt_youjian", {*this, "uiMailWindow"}}, {"bt_huodong", {*this, "uiActivityWindow"}}, {"ui_bt_guanjun", {*this, "uiTrailWindow"}}};
    owned<uiWindow> chargeWindow, freshmanGift;
    // Members are initialised in the order they are declared, so this must stay below btnOnline,
    // and chatInput below chatLog.
    uiOnlineRewardWindow onlineWindow{*this, btnOnline};
    uiChatLogWin chatLog{*this, "Panel_2"};
    uiChatInput chatInput{chatLog, "input_base"};
    bool bMultiUseShow = true;
    timer untilFirstRequest{5s}, untilMailNumber{300s};
};

} // namespace

void addMajorCityWindow(classTable& tClasses) { tClasses.add<uiMajorCityWindow>(); }
