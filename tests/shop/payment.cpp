// The platform that the desktop is to a game with its own server: an account, and a shop that takes no money.
#include "host/desktop/platform.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/events/ui.h"
#include "logic/network/shop.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"
#include "tests/kit/city_player.h"

namespace {

// Stands before the products, with 300 diamonds.
struct buyer {
    buyer() {
        one.tap("ui_denglu/Button_2");   // asks the platform, which wasn't there when the game began
        one.pass(0.02);
        one.tap("ui_denglu/Button_2");
        one.waitForAnswers();
        one.pass(0.5);
        one.tap("ui_xuanren/bt_create");
        enterCity();
    }
    void enterCity() {
        one.pass(1);
        one.tap("ui_zhucheng/ui_bt_chongzhi");
    }
    void order() {
        one.tap("ui_chongzhi/ProjectNode_2/bt_buy");
        one.waitForAnswers();
        one.pass(0.02);
    }
    std::int64_t countDiamonds() const { return data_manager->PlayerAttrData.getMainPlayerData()->userMoney; }

    static configuration channelSettings() {
        auto settings = quietSettings();
        settings.IS_CHANNEL_ENABLED = settings.bWaitForServer = true;
        return settings;
    }
    player one{channelSettings()};
    desktopPlatform platform{one.host, [this](const std::string& strOrderId, bool bPaid) { one.server.settleOrder(strOrderId, bPaid); }};
};

} // namespace

TEST(Payment, isAskedForAndArrives) {
    buyer he;
    he.order();
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "购买60钻石，价格￥6？\\n这里不会收取真钱，商品几秒后到账。");
    he.one.pass(12);
    EXPECT_EQ(he.countDiamonds(), 300);
    he.one.tap("ui_teshutishi/Button_1");
    he.one.pass(12);
    EXPECT_EQ(he.countDiamonds(), 480);
    EXPECT_TRUE(data_manager->ChargeOrderManager.getOrders().empty());
}

// The first purchase of a product brings a bonus; the second one doesn't, however soon it comes.
TEST(Payment, promisesItsBonusOnce) {
    buyer he;
    const auto isPromised = [&](int nProduct) { return he.one.sees(text("ui_chongzhi/ProjectNode_", nProduct, "/text_bonus")); };
    ASSERT_TRUE(isPromised(2));
    he.order();
    he.one.tap("ui_teshutishi/Button_1");
    EXPECT_FALSE(isPromised(2)) << "the server hasn't told of it yet";
    EXPECT_TRUE(isPromised(3));
}

TEST(Payment, mayFail) {
    buyer he;
    he.order();
    he.one.tap("ui_teshutishi/Button_2");
    he.order();
    gHostCalls->enter([] { sendEvent(ShowConfirmNoticeWindow{"", "", [] {}, [] {}}); });
    he.one.tap("ui_teshutishi/Button_1");
    he.one.pass(12);
    EXPECT_TRUE(data_manager->ChargeOrderManager.getOrders().empty()) << "the server knows of both";
    EXPECT_EQ(he.countDiamonds(), 300);
}

// He has ordered diamonds behind a request that the server answered with a question.
TEST(Payment, waitsForAnotherQuestion) {
    buyer he;
    he.one.server.addFault({.eKind = serverFault::refuse, .nCode = CODE_LOGIN_AGAIN, .strOperation = std::string(onGetFreeLottery::service)});
    gHostCalls->enter([] { gNetwork->send(onGetFreeLottery{}); });
    he.order();
    he.one.pass(0.05);
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "请重新登陆");
    he.one.tap("ui_teshutishi/Button_2");
    he.one.pass(0.02);
    he.one.tap("ui_teshutishi/Button_1");
    he.one.pass(12);
    EXPECT_EQ(he.countDiamonds(), 480);
}

// Nobody asks about his order any more, but it was paid.
TEST(Payment, outlivesALogout) {
    buyer he;
    he.order();
    he.one.tap("ui_teshutishi/Button_1");
    he.one.tap("ui_chongzhi/bt_close");
    he.one.tap("ui_zhucheng/ui_bb_upleft/Panel_1");
    he.one.tap("ui_playerinfo/bt_down3");
    he.one.pass(0.1);
    EXPECT_EQ(he.one.text("ui_denglu/TextField_2"), "登陆成功") << "the platform lets him in again";
    he.one.tap("ui_denglu/Button_2");
    he.enterCity();
    EXPECT_EQ(he.countDiamonds(), 480);
}
