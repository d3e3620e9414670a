/*
 * Draws the guild's main screen and opens the other guild windows from it. Opening draws the data
 * already held and then asks the server, whose news comes back through UpdateGangAttrData. The
 * notice and the donate button also have events of their own, which change just that piece.
 * Signing in needs the player's own extra data, which is apart from the guild's and may have to be
 * fetched first.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/events/guild.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"

namespace {

// The level of a building in two pictures.
struct uiBuildLevelItem {
    int eBuild;
    widget imgTens, imgOnes;
    // Level 27 splits into 2 and 7 and gives ui_gonghui_wz002 and ui_gonghui_wz007. The picture of
    // zero ends in 10, so level 5 gets ui_gonghui_wz010 for its tens. Hundreds are dropped.
    void setLevel(int nLevel) const {
        const auto digit = [](int n) { return text("ui_gonghui_wz0", n == 0 ? "10" : text("0", n)); };
        imgTens.setImage(digit(nLevel / 10 % 10));
        imgOnes.setImage(digit(nLevel % 10));
    }
};

// The player's guild: how it stands, what he does there every day, and the way to all its rooms.
class uiGangWindow final : public uiWindow {
public:
    uiGangWindow() : uiWindow("uiGangWindow", "ui_gonghui.csd") {
        // The lambda holds a reference to the element of tRooms, not to a copy. This works because
        // the array is a member of fixed size and lives as long as the window.
        for (auto& room : tRooms) onClick({room.strButton}, [&room] { room.window.open(); });
        onClick({"bt_war"}, [] { showSimpleNotice("暂未开放！"); });
        onClick(btnSign, &uiGangWindow::onSign);
        onClick({"bt_rank"}, [] { sendEvent(CheckGangRankInfo{}); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"society"}); });
        onClick({"bt_close"}, [this] { setVisible(false); });
        onAny<UpdateGangAttrData>(&uiGangWindow::updateView);
        onEvent<UpdateGonghuiNotice>([this](const auto&) { if (const auto* pGang = data_manager->GangAttrData.getGangData()) txtNotice.setText(pGang->gangNotice); });
        onEvent<UpdateDonateBtnState>([this](const auto& event) { setDonateBtnState(event.bDone); });
    }

private:
    void onShow() override {
        updateView();
        send(onGetSelfGangData{});
    }

    // What it brings depends on how often he has signed in. If that didn't come, it is asked for first.
    void onSign() {
        if (data_manager->GangAttrData.getExtraSelfData()) return claim(btnSign, onGangSign{});
        send(onGetSelfGangData{}, [this](const auto&) {
            const auto* pOwn = data_manager->GangAttrData.getExtraSelfData();
            // Tested again, since the answer may have brought no data, or may show that he has
            // signed in today already; the button couldn't know that when it was tapped.
            if (pOwn && !pOwn->isSignedToday()) claim(btnSign, onGangSign{});
        });
    }

    void updateView() {
        const auto* pGang = data_manager->GangAttrData.getGangData();
        if (!pGang) return;
        child("text_level").setText(text("lv.", pGang->gangLevel));
        child("text_id").setText(text("(公会ID: ", pGang->gangId, ")"));
        child("text_name").setText(pGang->gangName);
        // A level without a row in the table leaves the number, bar and experience as they are.
        // The bar takes a percentage: 250 of 1000 gives 25.
        if (const auto* pLevel = data_manager->GangData.getLevelDataByLevel(pGang->gangLevel)) {
            child("text_number").setText(text("人数: ", pGang->memberNumber, "/", pLevel->maxMember));
            child("bar_exp").setPercent(100.0 * static_cast<double>(pGang->gangExp) / static_cast<double>(pLevel->maxExp));
            child("text_exp").setText(text(pGang->gangExp, "/", pLevel->maxExp));
        }
        txtNotice.setText(pGang->gangNotice.empty() ? text("欢迎大家来到", pGang->gangName, "!") : pGang->gangNotice);
        for (const auto& level : tLevels) level.setLevel(pGang->getBuildLevel(level.eBuild));

        const auto* pOwn = data_manager->GangAttrData.getExtraSelfData();
        // Without his own data the button reads 签到 and stays enabled, so that a tap can reach the
        // second way through onSign.
        const bool bSigned = pOwn && pOwn->isSignedToday();
        setDone(btnSign, bSigned, bSigned ? "已签" : "签到");
        // Unlike the sign button, this one is left as it is while his data isn't there.
        if (pOwn) setDonateBtnState(pOwn->isDonatedToday());
    }
    void setDonateBtnState(bool bDone) const { setDone(btnDonate, bDone, bDone ? "已捐" : strDonate); }
    // What can be done once a day.
    static void setDone(widget button, bool bDone, std::string_view strText) {
        button.setText(strText);
        button.setEnabled(!bDone);
        button.setGray(bDone);
    }

    struct room {
        std::string_view strButton;
        lastingWindow<> window;
    };
    uiBuildLevelItem levelOf(int eBuild, std::string_view strButton) const { return {eBuild, child(text(strButton, "/node_level/Image_1")), child(text(strButton, "/node_level/Image_2"))}; }

    widget btnSign = child("bt_sign"), btnDonate = child("bt_donate"), txtNotice = child("text_notice");
    // Takes the label from the layout before anything can set it to 已捐, so that it can be put back
    // on another day. It has to be declared after btnDonate, which it reads.
    const std::string strDonate = btnDonate.getText();
    // The war building shows its level like the others, although its button just gives a notice
    // and has no entry in tRooms.
    const uiBuildLevelItem tLevels[5]{levelOf(EBF_HALL, "bt_hall"), levelOf(ETF_SHOP, "bt_shop"), levelOf(ETF_HUNTER, "bt_boss"), levelOf(ETF_TRAIN, "bt_train"), levelOf(ETF_WAR, "bt_war")};
    // The constructor wires the buttons from this table, so a new room needs an entry here and a
    // larger array, but no handler.
    room tRooms[6]{{"bt_hall", {*this, "uiGangHallWindow"}},     {"bt_shop", {*this, "uiGonghuiShopWindow"}},  {"bt_boss", {*this, "uiBossWindow"}},
                   {"bt_train", {*this, "uiGangTrainerWindow"}}, {"bt_donate", {*this, "uiGangDonateWindow"}}, {"bt_members", {*this, "uiGangMemberWindow"}}};
};

} // namespace

void addGangWindow(classTable& tClasses) { tClasses.add<uiGangWindow>(); }
