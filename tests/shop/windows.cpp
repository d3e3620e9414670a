// Where the player spends diamonds and buys them: the top-up window, the mall and the dream land.
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/network/market.h"
#include "logic/text/text.h"
#include "tests/kit/city_player.h"

namespace {

const UserInfo& hisRecord() { return *data_manager->PlayerAttrData.getMainPlayerData(); }

// Stands in the city with some wealth.
constexpr auto wealthy = [](playerRecord& his) { his.info.userLevel = 30, his.info.userGold = 500'000, his.info.userMoney = 3000; };

struct customer : cityPlayer {
    explicit customer(auto change) : cityPlayer(change) {}
    std::string product(int n, std::string_view strWidget) const { return one.text(text("ui_chongzhi/ProjectNode_", n, "/", strWidget)); }
    bool seesProduct(int n, std::string_view strWidget) const { return one.sees(text("ui_chongzhi/ProjectNode_", n, "/", strWidget)); }
    std::string offer(int n, std::string_view strWidget) const { return one.text(text("ui_shop/page_goods/offer_", n, "/", strWidget)); }
    int countOffers() const {
        int nShown = 0;
        for (int n = 1; n <= 6; ++n) nShown += one.sees(text("ui_shop/page_goods/offer_", n));
        return nShown;
    }
    // The same for whoever has to say yes to its price.
    void buy(std::string_view strButton) {
        tap(strButton);
        tap("ui_ty_tishikuang/kszd/bt_confirm");
    }
    // The clock moves, and the windows notice.
    void waitUntil(std::int64_t nTime) {
        one.host.clock.pass(static_cast<double>(nTime) - one.host.clock.now());
        one.waitForAnswers();
    }
};

} // namespace

TEST(TopUp, bringsDiamondsAndAVipLevel) {
    customer he(wealthy);
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.product(1, "text_detail"), "30天内每天领取100钻石");
    EXPECT_FALSE(he.seesProduct(1, "text_gain") || he.seesProduct(1, "image_first"));
    EXPECT_EQ(he.product(2, "text_gain") + he.product(2, "text_bonus") + he.product(2, "bt_buy"), "立即获得60钻(额外再获得120钻)￥6");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_tip"), "再充值6元，可以提升为VIP1");

    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap("ui_chongzhi/ProjectNode_2/bt_buy");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Paymnet"), "Paymnet&StallId=2 ");
    EXPECT_EQ(hisRecord().userMoney, 3000);
    he.one.pass(11);
    EXPECT_EQ(hisRecord().userMoney, 3180);
    EXPECT_TRUE(data_manager->ChargeOrderManager.getOrders().empty());
    EXPECT_FALSE(he.seesProduct(2, "text_bonus") || he.seesProduct(2, "image_first"));
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress"), "6/30");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_tip"), "再充值24元，可以提升为VIP2");
}

// Fights change the player's record all the time. Nothing moves by that under the finger.
TEST(TopUp, keepsItsPlace) {
    customer he([](playerRecord& his) { his.info.vipLevel = 3, his.info.chargeMoney = 100; });
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress"), "100/198");
    he.one.drag("ui_chongzhi/ScrollView_1", 0, -400);
    he.one.pass(1);
    EXPECT_EQ(he.product(6, "bt_buy"), "￥98") << "the supreme card, and nothing behind it";
    gHostCalls->enter([] { changeMoney(1); });
    EXPECT_EQ(he.product(6, "bt_buy"), "￥98");

    he.tap("ui_chongzhi/bt_privilege");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP3级特权");
    for (int i = 0; i < 5; ++i) he.tap("ui_chongzhi/privilege/bt_last");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP0级特权");
    gHostCalls->enter([] { changeMoney(1); });
    he.tap("ui_chongzhi/privilege/bt_next");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP1级特权");
    gHostCalls->enter([] { sendEvent(OpenChargeWindow{true}); });
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP3级特权");
    he.tap("ui_chongzhi/bt_close");
    gHostCalls->enter([] { sendEvent(OpenChargeWindow{}); });
    EXPECT_EQ(he.product(1, "bt_buy"), "￥30");
    EXPECT_FALSE(he.one.sees("ui_chongzhi/privilege"));
}

TEST(TopUp, hasMoreForGoodCustomers) {
    customer he([](playerRecord& his) { his.info.vipLevel = VIP_MAX_LEVEL, his.info.chargeMoney = 40'000; });
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress") + he.one.text("ui_chongzhi/text_tip"), "MAXVIP已满级");
    he.one.drag("ui_chongzhi/ScrollView_1", 0, -700);
    he.one.pass(1);
    EXPECT_EQ(he.product(6, "text_gain"), "立即获得12980钻");
}
