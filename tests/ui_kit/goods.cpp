/*
 * Drives the goods dialog from the event that opens it, through a tap that sends a request, to the
 * answer that changes goods, gold and the panel shown. The fixture works with a canned server
 * whose answers arrive when time passes, so a test can act between a request and its answer. The
 * last two tests use an online player instead, where two requests can be under way and a refusal
 * can be planned. What the player gains is heard by a listener and compared as text.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/network/equip.h"
#include "logic/text/result_codes.h"
#include "logic/ui/shared/access.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/online_player.h"

namespace {

// Stands in for the two scene classes registered below, so that entering the main scene creates
// something that does nothing.
struct emptyPlace final : eventOwner {
    emptyPlace() : eventOwner("emptyPlace") {}
};

struct gainListener final : eventOwner {
    gainListener() : eventOwner("gainListener") {
        // Bought or made goods are noted as label*amount, rewards as the bare number of their
        // first entry. Two made gems give "二级翠玉*2 ", a reward of four gives "4 ".
        onEvent<AddMaoziInfo>([this](const auto& info) { strGains += info.strLabel + "*" + std::to_string(info.nAmount) + " "; });
        onEvent<AddMaoziInfoOfReward>([this](const auto& info) { strGains += std::to_string(info.reward->prop.at(0).Number) + " "; });
    }
    std::string strGains;
};

// The main scene with nobody in it who asks the server by himself.
class GoodsDialog : public testing::Test {
protected:
    // The members are built before this body runs, in their declared order: server, player,
    // listener. The gold has to be there before the login event, because the tests count from
    // 2500.
    GoodsDialog() {
        server.serve();
        for (const auto* strClass : {"uiMajorCityWindow", "battleLogic"}) gClasses->add<emptyPlace>(strClass);
        UserInfo hero;
        hero.userGold = 2500;
        data_manager->PlayerAttrData.addPlayerData(hero);
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    }
    // The answer is handled while time passes. Whatever a test does before this call happens with
    // the request still open.
    void answer() { one.pass(0.02); }
    void open(int nGoodsId, int nCount) { gHostCalls->enter([=] { sendEvent(ShowItemInfo{EIT_GOODS, nGoodsId, nCount}); }); }
    std::string notice() const { return one.sees("ui_tips_small") ? one.text("ui_tips_small/Image_1/text_1") : ""; }

    cannedServer server;
    // The settings are changed before the player is built from them, hence the lambda that is
    // called on the spot.
    player one{[] {
        auto settings = settingsFor(GPLATFORM_WINDOW);
        settings.bWaitForServer = true;
        return settings;
    }()};
    gainListener gains;
};

} // namespace

TEST_F(GoodsDialog, hasAPanelForEachKindOfGoods) {
    const struct { int nGoodsId; std::string strPanel, strButton, strMissing; } tCases[] = {
        {5601, "wpxq", "bt_queding", ""}, {1301, "bssj", "bt_sjbs", ""}, {8001, "wpsy", "bt_dkqb", "bt_dkyg_0"}, {6001, "wpsy", "bt_dkyg_0", "bt_dkqb"}};
    for (const auto& [nGoodsId, strPanel, strButton, strMissing] : tCases) {
        open(nGoodsId, 3);
        for (const auto* strOther : {"wpxq", "bssj", "wpsy", "kszd"}) EXPECT_EQ(one.sees(strOther), strOther == strPanel) << nGoodsId;
        EXPECT_TRUE(one.sees(strPanel + "/" + strButton));
        // A case without a missing button has an empty name here, and the second condition lets it
        // pass.
        EXPECT_FALSE(one.sees(strPanel + "/" + strMissing) && !strMissing.empty());
    }
    one.tap("bt_all_close");
    EXPECT_FALSE(one.sees("ui_ty_tishikuang"));
    // Goods that no table knows open nothing, and the dialog closed before stays closed.
    open(999'999, 1);
    EXPECT_FALSE(one.sees("ui_ty_tishikuang"));
}

TEST_F(GoodsDialog, upgradesAsManyGemsAsThePlayerCanPay) {
    const auto chosen = [this] { return one.text("bssj/text_sjxh_0"); };
    changPropNumber(1301, 7);                    // three of them and 200 gold make one of the next level
    open(1301, 7);
    one.tap("bssj/bt_sjbs");
    EXPECT_EQ(notice(), "未选择要升级的宝石!");
    one.tap("ui_tips_small");
    // Goes straight to the highest number. Seven gems allow 7 / 3 = 2 upgrades and 2500 gold would
    // allow 12, so the gems decide.
    one.tap("bssj/Button_3");
    EXPECT_EQ(chosen(), "2");
    changeGold(-100);
    // Two upgrades take 2 * 3 = 6 gems and 2 * 200 = 400 gold. The text follows each change of
    // gold while the dialog is open, and it holds a backslash and an n, not a line break.
    EXPECT_EQ(one.text("bssj/text_sjxhsm"), "一级翠玉 x 6 (当前拥有 7) \\n金币 400 (当前拥有 2400)");
    changeGold(100);                             // a fight pays while he chooses
    EXPECT_EQ(one.text("bssj/text_sjxhsm"), "一级翠玉 x 6 (当前拥有 7) \\n金币 400 (当前拥有 2500)");
    // One more is asked for at the limit, and the number stays.
    one.tap("bssj/Button_1");
    EXPECT_EQ(chosen(), "2");
    one.tap("bssj/bt_sjbs");
    answer();
    EXPECT_EQ(server.takeRequest(), "_Service=ZkMain.GemStoneUpgrade&GoodsId=1301&Number=2&_View=Json");
    EXPECT_EQ(getItemCount(1301), 1);
    // The pair of checks pins the gold to exactly 2500 - 400 = 2100.
    EXPECT_TRUE(isGoldEnough(2100) && !isGoldEnough(2101));
    EXPECT_EQ(gains.strGains, "二级翠玉*2 ");
    EXPECT_EQ(one.text("bssj/text_bsdj"), "二级翠玉");   // goes on with what came of it
    EXPECT_EQ(chosen(), "0");

    const struct { int nGoodsId, nHeld; std::int64_t nGold; std::string strNotice; } tRefusals[] = {
        {1302, 2, 2000, "宝石数量不足"}, {1302, 3, 399, "金币不足"}, {1302, 2, 0, "金币和宝石不足"}, {1310, 9, 2000, "宝石已最高级"}};
    for (const auto& [nGoodsId, nHeld, nGold, strNotice] : tRefusals) {
        // Both functions take a difference, so the wanted amount is reached from whatever the row
        // before has left. The upgrade left two gems 1302 and 2100 gold: the first row adds 0 gems
        // and -100 gold, the second 1 gem and -1601 gold.
        changPropNumber(nGoodsId, nHeld - getItemCount(nGoodsId));
        changeGold(nGold - data_manager->PlayerAttrData.getMainPlayerData()->userGold);
        open(nGoodsId, nHeld);
        one.tap("bssj/Button_1");
        EXPECT_EQ(notice(), strNotice);
        one.tap("ui_tips_small");
        // A refused step leaves the number at zero, and the notice says which of gems and gold was
        // short.
        EXPECT_EQ(chosen(), "0");
    }
    EXPECT_EQ(one.text("bssj/text_sjxhsm"), "") << "the highest has no price";
}

TEST_F(GoodsDialog, closesOnlyForTheGoodsThatWereUsed) {
    // Every request gets this same answer, whatever was used, so each successful use adds "4 " to
    // the gains.
    server.setAnswer([](const std::string&) { return R"({"Code":0,"Prop":[{"GoodsId":1301,"Number":4}]})"; });
    changPropNumber(6001, 5);
    open(6001, 5);
    one.tap("wpsy/bt_dkyg_0");
    answer();
    EXPECT_EQ(server.takeRequest(), "_Service=ZkMain.UsedProp&GoodsId=6001&Number=1&_View=Json");
    EXPECT_EQ(getItemCount(6001), 4);
    EXPECT_EQ(gains.strGains, "4 ");
    EXPECT_FALSE(one.sees("ui_ty_tishikuang"));

    open(6001, 4);
    one.tap("wpsy/bt_dkyg_0");
    // The gain is still booked, but the dialog now belongs to other goods and must stay open.
    open(5601, 1);                               // the answer finds the dialog at other goods
    answer();
    EXPECT_EQ(gains.strGains, "4 4 ");
    EXPECT_TRUE(one.sees("wpxq"));

    // A refusal takes nothing away and keeps the dialog open, so the player can try again with his
    // three.
    server.setAnswer([](const std::string&) { return R"({"Code":-1})"; });
    open(6001, 3);
    one.tap("wpsy/bt_dkyg_0");
    answer();
    EXPECT_TRUE(one.sees("wpsy"));
    EXPECT_EQ(getItemCount(6001), 3);

    server.setAnswer([](const std::string&) { return R"({"Code":0,"Prop":[{"GoodsId":1301,"Number":4}]})"; });
    one.tap("wpsy/bt_dkyg_0");
    one.tap("bt_all_close");
    open(6001, 3);                               // the answer finds it opened anew
    answer();
    // It was opened with 3, and the late answer brings the number down to 2 in the open dialog
    // without closing it.
    EXPECT_EQ(one.text("wpsy/Text_1"), data_manager->ItemData.getGoodsData(6001)->goodsName + " 2个");
}

TEST_F(GoodsDialog, asksWithOneButton) {
    std::string strDone;
    showComfirmWindow(ECTT_BAG_BUY, "100?", "VIP", [&] {
        strDone += "bought ";
        // The next question comes from inside the action of the first. The dialog has to show it
        // instead of closing once the action is done.
        showComfirmWindow({}, "again?", "", [&] { strDone += "again "; });
    });
    EXPECT_TRUE(one.sees("kszd/ui_ty_010_1"));
    one.tap("kszd/bt_confirm");
    EXPECT_EQ(one.text("kszd/Text_3"), "again?");
    EXPECT_FALSE(one.sees("kszd/ui_ty_010_1"));
    one.tap("kszd/bt_confirm");
    EXPECT_EQ(strDone, "bought again ");
    EXPECT_FALSE(one.sees("ui_ty_tishikuang"));
    // Without an action the button does nothing, not even close. A press outside the dialog is
    // what ends it.
    showComfirmWindow({}, "nothing to do", "", {});
    one.tap("kszd/bt_confirm");
    EXPECT_TRUE(one.sees("kszd"));
    one.host.widgets.press(5, 5), one.host.widgets.lift(5, 5);   // beside the dialog
    EXPECT_FALSE(one.sees("kszd"));
}

// Two upgrades in a row; the dialog tells what the player holds after both.
TEST(GoodsOnline, theSecondUpgradeIsCounted) {
    onlinePlayer he;
    he.give("30000_1301_100|10000_1002_50000");
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    gHostCalls->enter([] { sendEvent(ShowItemInfo{EIT_GOODS, 1301, 100}); });
    // Each tap chooses one more, so five gems are to be made by each request.
    for (int i = 0; i < 5; ++i) he.one.tap("bssj/Button_1");
    // Both requests leave before an answer is awaited. Together they make 2 * 5 = 10 gems, and a
    // dialog that kept the number of the first answer would show 5.
    he.one.tap("bssj/bt_sjbs"), he.one.tap("bssj/bt_sjbs");
    he.one.waitForAnswers();
    ASSERT_EQ(getItemCount(1302), 10);
    EXPECT_EQ(he.one.text("bssj/text_bsdj"), "二级翠玉");
    EXPECT_NE(he.one.text("bssj/text_sjxhsm").find("(当前拥有 10)"), std::string::npos) << he.one.text("bssj/text_sjxhsm");
}

// A server that refuses with -1, the code without a notice of its own, has still refused.
TEST(GoodsOnline, aRefusedUpgradeIsTold) {
    onlinePlayer he;
    he.give("30000_1301_100|10000_1002_50000");
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    gHostCalls->enter([] { sendEvent(ShowItemInfo{EIT_GOODS, 1301, 100}); });
    he.one.tap("bssj/Button_3");
    // The fault is queued before the tap, for this one service, so the upgrade is the request it
    // meets.
    he.one.server.addFault({.eKind = serverFault::refuse, .nCode = CODE_FAILED, .strOperation = std::string(onStoneUplevel::service)});
    he.one.tap("bssj/bt_sjbs");
    he.one.waitForAnswers();
    EXPECT_EQ(he.one.takeNotice(), "宝石合成失败！");
}
