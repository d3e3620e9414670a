// The bag page with its tools, from the bottom bar of the city.
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/events/equip.h"
#include "logic/events/ui.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "server/gains.h"
#include "tests/kit/city_player.h"

namespace {

// Entries are split by |, and the last number of each is how many pieces it gives: 3 + 2 + 1 + 1 +
// 1 = 8. An id that ends in 10 counts as white, 30 as blue and 40 as violet.
constexpr auto strThreeWhiteTwoBlueAndMore = "40000_60101010_3|40000_60101030_2|40000_60701040_1|40000_60701050_1|40000_60101060_1";

// Has only this in his bag, and looks into it.
struct bagOwner : cityPlayer {
    // The order matters: what lies in the bag goes first while worn pieces stay, then come the
    // defaults and the grant. change runs last, so a test can overrule the level or the diamonds.
    explicit bagOwner(std::string_view strBag, std::function<void(playerRecord&)> change = [](auto&) {}) : cityPlayer([&](gameWorld& world, playerRecord& his) {
        std::erase_if(his.equips, [](const auto& piece) { return piece.nActorId == ownedEquip::nInBag; });
        his.info.userLevel = 20, his.info.userMoney = 1000;
        world.grant(strBag);
        change(his);
    }) {
        tap("ui_zhucheng/ui_zhucheng_xia/ui_zhuangbei0001_Button_1");
        // Takes away the requests noted so far, so that a later takeAsked tells only what the test
        // itself has caused.
        takeAsked("");
    }
    void openTool(std::string_view strButton) {
        tap(text("ui_beibao/", strButton));
        one.pass(0.3);                                   // it unfolds
    }
    std::string count() const { return one.text("ui_beibao/ui_bb_rongliang/Text_7"); }
    std::string title() const { return one.text("ui_beibao/Text_1"); }
    bool seesCell(int n) const { return one.sees(text("ui_beibao/ui_bb_slot", n)); }
    bool isFilled(int n) const { return one.sees(text("ui_beibao/ui_bb_slot", n, "/Panel_1/Image_1")); }
    // Both read the client's own data, not the server's record. userMoney is the diamonds,
    // userGold is what a sale brings.
    std::int64_t money() const { return data_manager->PlayerAttrData.getMainPlayerData()->userMoney; }
    std::int64_t gold() const { return data_manager->PlayerAttrData.getMainPlayerData()->userGold; }
};

} // namespace

// The page of pieces is padded with empty places up to the bag's size, while the page of goods
// ends after its last item. The goods are not granted here: bagOwner clears away pieces only.
TEST(Bag, showsPiecesOrGoods) {
    bagOwner he(strThreeWhiteTwoBlueAndMore);
    EXPECT_EQ(he.count(), "8/50");
    EXPECT_TRUE(he.isFilled(8) && he.seesCell(9) && !he.isFilled(9)) << "the rest of the bag is empty places";
    he.tap("ui_beibao/ui_bb_wppage");
    EXPECT_EQ(he.title(), "所有物品");
    EXPECT_TRUE(he.isFilled(4) && !he.seesCell(5));
    EXPECT_FALSE(he.one.sees("ui_beibao/ui_bb_kzbb") || he.one.sees("ui_beibao/ui_bb_plmc"));
    he.tap("ui_beibao/ui_bb_slot1/Panel_1");
    EXPECT_TRUE(he.one.sees("ui_ty_tishikuang/wpsy"));
    he.tap("ui_ty_tishikuang/wpsy/bt_dkyg");
    EXPECT_EQ(he.title(), "所有物品");
    EXPECT_TRUE(he.isFilled(3) && !he.seesCell(4)) << "the last one was used up";
}

TEST(Bag, isFullAndHoldsMore) {
    bagOwner he("40000_60101010_53");
    he.one.pass(0.01);
    EXPECT_TRUE(he.one.sees("ui_beibao/ui_bb_zbrl/node_hongdian"));
    EXPECT_EQ(he.count(), "53/50");
    // The pause after each drag lets the list come to rest. In the end cell 23 shows the last of
    // the 53 pieces, so a cell's number is not the piece's number: here they are thirty apart.
    for (int i = 0; i < 8; ++i) he.one.drag("ui_beibao/ui_bb_slotsbase", 0, -400, 0.05), he.one.pass(2);
    EXPECT_TRUE(he.isFilled(23) && !he.isFilled(24)) << "below the tenth line";
    he.tap("ui_beibao/ui_bb_kzbb");
    he.tap("ui_ty_tishikuang/kszd/bt_confirm");
    EXPECT_FALSE(he.one.sees("ui_beibao/ui_bb_zbrl/node_hongdian"));
    EXPECT_EQ(he.count(), "53/60");
}

TEST(Bag, growsAsTheVipLevelAllows) {
    // A bag starts with 50 places and grows by 10 for 100 diamonds. Size 90 is four purchases, all
    // that VIP 0 may make; size 60 is one, so three are left. The limit comes before the price:
    // the first case has no diamonds, yet hears about its VIP level. Size 300 is more than the 50
    // + 19 * 10 = 240 of VIP 15 and still has to read as used up.
    const struct { int nVip, nSize, nMoney; const char* strAnswer; } cases[] = {
        {0, 90, 0, "你是VIP0,可以购买4次(已用完)\\n下一级VIP1,可以购买5次\\n你是否要充值提升VIP等级?"},
        {15, 300, 1000, "你是VIP15,可以购买19次(已用完)"},
        {0, 50, 99, "钻石不足，是否进行充值"},
        {0, 60, 100, "购买一次可以增加10个背包空间，需要花费100钻石，是否扩充背包？（您当前是VIP0，还可以扩充3次）"},
    };
    for (const auto& [nVip, nSize, nMoney, strAnswer] : cases) {
        bagOwner he("40000_60101010_1", [&](auto& his) { his.info.vipLevel = nVip, his.info.bagSize = nSize, his.info.userMoney = nMoney; });
        he.tap("ui_beibao/ui_bb_kzbb");
        EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), strAnswer);
    }
}

TEST(Bag, isSoldByQuality) {
    bagOwner he(strThreeWhiteTwoBlueAndMore);
    he.tap("ui_beibao/ui_bb_plmc");
    const auto label = [&](int n) { return he.one.text(text("ui_plmc/Text_", n)); };
    EXPECT_EQ(text(label(13), " ", label(14), " ", label(15), " ", label(16)), "白色装备3 绿色装备0 蓝色装备2 紫色装备1");
    he.tap("ui_plmc/Button_9");
    EXPECT_FALSE(he.one.sees("ui_plmc"));
    EXPECT_EQ(he.takeAsked("Sell"), "") << "nothing green to sell";

    const auto nGold = he.gold();
    he.tap("ui_beibao/ui_bb_plmc");
    he.tap("ui_plmc/Button_8");
    EXPECT_EQ(he.one.takeNotice(), text("共卖出3件，获得金币", he.gold() - nGold));
    EXPECT_EQ(he.count(), "5/50");

    he.tap("ui_beibao/ui_bb_plmc");
    // one.tap does not wait for the answer, so the page is left while the sale is still open, and
    // the notice has to come without it. Two blue pieces and a violet one go: 5 - 3 = 2.
    he.one.tap("ui_plmc/Button_12");
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); });
    he.one.waitForAnswers();
    EXPECT_TRUE(he.one.takeNotice().starts_with("共卖出3件，获得金币")) << "also when he has left";
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 2) << "orange and better";
}

// He does two different things one after the other, before the first is answered: both are done.
TEST(Bag, eachOfTwoGoodsIsUsed) {
    // The second item is used while the first request is unanswered. takeAsked gives the matching
    // requests in the order of sending, with a space after each, so the text proves number and
    // order together.
    bagOwner he("30000_6001_5|30000_6002_5");
    for (const int nGoodsId : {6001, 6002}) {
        gHostCalls->enter([&] { sendEvent(ShowItemInfo{EIT_GOODS, nGoodsId, 1}); });
        he.one.tap("ui_ty_tishikuang/wpsy/bt_dkyg_0");
        he.one.tap("ui_ty_tishikuang/bt_all_close");
    }
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("UsedProp"), "UsedProp&GoodsId=6001&Number=1 UsedProp&GoodsId=6002&Number=1 ");
}
TEST(Bag, eachOfTwoQualitiesIsSold) {
    // Button_8 asks for quality 1 and Button_9 for quality 2. Whatever holds back a double press
    // must look at the quality, not just at whether a sale is open.
    bagOwner he("40000_60101010_1|40000_60101020_1");
    for (const auto* strButton : {"ui_plmc/Button_8", "ui_plmc/Button_9"}) he.one.tap("ui_beibao/ui_bb_plmc"), he.one.tap(strButton);
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("EquipBatchSell"), "EquipBatchSell&Quality=1 EquipBatchSell&Quality=2 ");
}

// He looks at a piece while the server sells it.
TEST(Bag, windowOfASoldPieceCloses) {
    bagOwner he("40000_60101010_1|40000_60101020_1");
    he.tap("ui_beibao/ui_bb_plmc");
    he.one.tap("ui_plmc/Button_12");
    // Opened between the request and its answer. The ASSERT shows that the window was really
    // there; without it the last check could hold for nothing.
    gHostCalls->enter([] { sendEvent(ShowItemInfo{EIT_BAG_EQUIP, static_cast<std::int64_t>(data_manager->EquipData.getDataArray(EEAT_BAG).front()->EquipmentId), 1}); });
    ASSERT_TRUE(he.one.sees("ui_zhuangbei_xiangqing/card"));
    he.one.waitForAnswers();
    he.one.takeNotice();
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_xiangqing"));
}

// The page makes a place for each that the server names.
TEST(Bag, mayHaveAnySize) {
    // The size is held between 0 and 1000 before it is shown: -100 gives no places, and two
    // thousand million gives 1000.
    for (const auto& [nSize, strCount] : {std::pair(-100, "0/0"), {2'000'000'000, "0/1000"}}) {
        bagOwner he("", [=](playerRecord& his) { his.info.bagSize = nSize; });
        EXPECT_EQ(he.count(), strCount);
        EXPECT_FALSE(he.one.host.hasPrinted("Error: "));
    }
}

TEST(Bag, isFiltered) {
    bagOwner he(strThreeWhiteTwoBlueAndMore);
    const auto filter = [&](std::string_view strButton) {
        he.tap("ui_beibao/ui_bb_zbsx");
        he.tap(text("ui_zhuangbeishaixuan/", strButton));
    };
    filter("bt_wq_leg");
    EXPECT_EQ(he.title() + he.count(), "护腿2/50");
    EXPECT_TRUE(he.isFilled(2) && !he.isFilled(3) && he.seesCell(3));
    // The leg filter is still on, and the one 神器 is no leg piece. Counted over the filtered list
    // it would read 0.
    he.tap("ui_beibao/ui_bb_zbsx");
    EXPECT_EQ(he.one.text("ui_zhuangbeishaixuan/bt_wq_red/text_shuoming"), "神器*1") << "of the whole bag";
    he.tap("ui_zhuangbeishaixuan/bt_wq_red");
    EXPECT_EQ(he.title() + he.count(), "神器1/50");
    filter("bt_wq_red_0");
    EXPECT_EQ(he.title() + he.count(), "全部装备8/50");
    // White alone would leave 3 pieces. A tap on the page's own tab drops the filter and brings
    // back the page's title.
    filter("bt_wq_white");
    he.tap("ui_beibao/ui_bb_zbpage");
    EXPECT_EQ(he.title() + he.count(), "所有装备8/50");
}

TEST(Forge, makesAPieceOfChips) {
    bagOwner he("30000_5101_5");
    he.openTool("ui_bb_zbdz");
    const std::string strCard = "ui_beibao/ui_bb_dz_info/";
    // Five chips are granted and ten were his already, which makes 15; this offer costs 10.
    EXPECT_EQ(he.one.text(strCard + "chip_1/text_number"), "15/10") << "a newcomer's first offer";
    EXPECT_EQ(he.one.text("ui_beibao/dz_slot3/text_locked"), "VIP9解锁");
    const auto strName = he.one.text(strCard + "text_name");
    // Forge, refresh, forge again, and the first is unanswered when the others come. Neither may
    // have an effect: no refresh is sent, and one piece is made, not two.
    he.one.tap("ui_beibao/dz_bt_main");
    he.one.tap("ui_beibao/dz_bt_sxzb");
    he.tap("ui_beibao/dz_bt_main");
    EXPECT_EQ(he.takeAsked("Forging").find("Refresh"), std::string::npos) << "one at a time: this offer is gone after a refresh";
    ASSERT_EQ(data_manager->EquipData.getBagCount(), 1);
    EXPECT_TRUE(strName.ends_with(getEquipName(data_manager->EquipData.getDataArray(EEAT_BAG).front()->GoodsId)));
    // 15 - 10 = 5 are left. The next offer may have another price, so only the part before the
    // slash is compared.
    EXPECT_TRUE(he.one.text(strCard + "chip_1/text_number").starts_with("5/"));
    he.tap("ui_beibao/dz_bt_main");
    EXPECT_EQ(he.one.takeNotice(), "装备碎片不足！");
    he.tap("ui_beibao/dz_close");
    EXPECT_EQ(he.count(), "1/50");
}

// With VIP 12 he finds his new places filled. The one that he chooses while a piece is forged stays chosen: the next press pays for it.
TEST(Forge, keepsWhatIsChosenMeanwhile) {
    bagOwner he("30000_5101_900|30000_5102_900|30000_5103_900|30000_5104_900", [](auto& his) { his.info.vipLevel = 12; });
    he.openTool("ui_bb_zbdz");
    const auto isChosen = [&](int n) { return he.one.sees(text("ui_beibao/dz_slot", n, "/image_selected")); };
    he.one.tap("ui_beibao/dz_bt_main");
    // The forging of place 1 is answered after this choice. The answer must leave both the
    // selection and the card on place 4.
    he.one.tap("ui_beibao/dz_slot4/Panel_1");
    const auto strName = he.one.text("ui_beibao/ui_bb_dz_info/text_name");
    he.one.waitForAnswers();
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 1);
    EXPECT_TRUE(isChosen(4) && !isChosen(1));
    EXPECT_EQ(he.one.text("ui_beibao/ui_bb_dz_info/text_name"), strName);
    // Pays for place 4. This time nothing is chosen before the answer, so the selection goes back
    // to place 1.
    he.tap("ui_beibao/dz_bt_main");
    EXPECT_TRUE(isChosen(1)) << "he has chosen no other";
    he.one.tap("ui_beibao/dz_bt_sxzb");
    // He chooses among the old offers. The refresh replaces them, so his choice no longer means
    // anything and place 1 is selected.
    he.one.tap("ui_beibao/dz_slot4/Panel_1");
    he.one.waitForAnswers();
    EXPECT_TRUE(isChosen(1)) << "of new offers he has chosen none";
}

TEST(Forge, eachOfTwoOffersIsForged) {
    bagOwner he("30000_5101_900|30000_5102_900|30000_5103_900|30000_5104_900", [](auto& his) { his.info.vipLevel = 12; });
    he.openTool("ui_bb_zbdz");
    // The second press is for another offer, so it counts although the first is unanswered. Only a
    // repeated press on the same offer is dropped.
    for (const auto* strSlot : {"ui_beibao/dz_slot1/Panel_1", "ui_beibao/dz_slot2/Panel_1"}) he.one.tap(strSlot), he.one.tap("ui_beibao/dz_bt_main");
    he.one.waitForAnswers();
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 2);
}

// A press on "forge" is under way: it is for one of the offers that he would pay to replace. The other way round nothing is forged.
TEST(Forge, keepsNewOffersAndPiecesApart) {
    // Today's date with 0 free refreshes left makes the plain refresh cost diamonds too. Otherwise
    // it would need no dialog, and the check that none opens would prove nothing.
    bagOwner he("30000_5101_900|30000_5102_900|30000_5103_900|30000_5104_900", [](auto& his) { his.info.userLevel = 30, his.info.refreshData = {getTodayTimestamp(), 0}; });
    he.openTool("ui_bb_zbdz");
    for (const auto* strButton : {"ui_beibao/dz_bt_sxzb", "ui_beibao/dz_bt_sxzb_0"}) {
        he.one.tap("ui_beibao/dz_bt_main");
        he.one.tap(strButton);
        EXPECT_FALSE(he.one.sees("ui_ty_tishikuang/kszd")) << strButton;
        he.one.waitForAnswers();
        // Empties the list, which still holds the forging from the first half, so that the last
        // check sees only the press made after the confirmed refresh.
        he.takeAsked("");
        he.one.tap(strButton);
        he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
        he.one.tap("ui_beibao/dz_bt_main");
        he.one.waitForAnswers();
        EXPECT_EQ(he.takeAsked("EquipForging"), "") << strButton;
    }
}

// Strength, intellect, agility, physique.
TEST(Forge, namesAttributesInTheirOrder) {
    // The record names agility 6 before intellect 5. The page puts intellect first, and the absent
    // strength leaves no gap, so the two lines join to "56".
    bagOwner he("", [](auto& his) { his.offers = {{{.EquipmentId = equipId{77}, .GoodsId = 60103050, .AttrbuteData = {{EPAI_DEXTERITY, 6}, {EPAI_INTELLIGENCE, 5}}}}}; });
    he.openTool("ui_bb_zbdz");
    EXPECT_EQ(he.one.text("ui_beibao/ui_bb_dz_info/text_extra_1") + he.one.text("ui_beibao/ui_bb_dz_info/text_extra_2"), "56");
}

TEST(Forge, findsNewOffers) {
    bagOwner he("30000_5101_5", [](auto& his) { his.info.userMoney = 230, his.info.userLevel = 30; });
    he.openTool("ui_bb_zbdz");
    // Five refreshes are free and leave the 230 diamonds alone. After that the plain one costs 20
    // and the other button 200: 230 - 20 - 200 = 10, too little for another 20.
    for (int i = 0; i < 5; ++i) he.tap("ui_beibao/dz_bt_sxzb");
    EXPECT_EQ(he.one.text("ui_beibao/ui_bb_dz_main/Text_2"), "免费刷新次数：0次");
    EXPECT_EQ(he.money(), 230);
    he.tap("ui_beibao/dz_bt_sxzb");
    EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), "刷新将花费20钻石");
    he.tap("ui_ty_tishikuang/kszd/bt_confirm");
    he.tap("ui_beibao/dz_bt_sxzb_0");
    he.tap("ui_ty_tishikuang/kszd/bt_confirm");
    EXPECT_EQ(he.money(), 10);
    he.tap("ui_beibao/dz_bt_sxzb");
    EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), "钻石不足，是否进行充值");
}

// No page has a place for a mount, so nobody is led to pay for one.
TEST(Server, makesNothingThatNobodyCanWear) {
    cityPlayer he;
    // Two sources of pieces are tried: chooseEquip at levels 1, 10, 19 and so on up to 55, in the
    // qualities from WHITE to GODLY, and then the drops in the table of floors.
    he.one.server.change([](gameWorld& world, playerRecord&) {
        for (int nLevel = 1; nLevel <= 60; nLevel += 9)
            for (int nQuality = WHITE; nQuality <= GODLY; ++nQuality) EXPECT_FALSE(chooseEquip(world, 1, nLevel, nQuality, ESPT_MOUNT)) << nLevel << " " << nQuality;
    });
    const auto& tables = *data_manager;
    for (const auto& [nFloor, floor] : tables.BaiyinData.all())
        for (const auto& drop : floor.dropEquips) EXPECT_NE(tables.ItemData.getEquipData(drop.id)->nPos, ESPT_MOUNT) << nFloor;
}

TEST(Server, saysWhyItRefusesAGemOrAFusion) {
    cityPlayer he([](playerRecord& his) {
        his.goods = {{1101, 1}, {7501, 999}};
        his.equips = {{{.EquipmentId = equipId{1}, .GoodsId = 60101010}}, {{.EquipmentId = equipId{2}, .GoodsId = 60101050, .GodlyData = {{4, 1, 0}, {9, 99, 0}}}}};
    });
    // A refusal has two ends, and both are checked: the code in the answer and the notice that the
    // player reads.
    EXPECT_EQ(he.ask(onEquipStoneInsert{equipId{1}, 1101}).nCode, CODE_NO_HOLE);
    EXPECT_EQ(he.one.takeNotice(), "没有空的宝石孔");
    EXPECT_EQ(he.ask(onEquipMix{equipId{2}}).nCode, CODE_HIGHEST_LEVEL);
    EXPECT_EQ(he.one.takeNotice(), "已经达到最高等级");
}

TEST(StoneChooser, picksOneStack) {
    // A stack holds at most 9999, so 10000 stones fill two cells, 9999 and 1, and 1201 comes
    // third. The 7601 shows up only when lucky stones are asked for.
    bagOwner he("30000_1101_10000|30000_1201_1|30000_7601_2");
    struct listener : eventOwner {
        listener() : eventOwner("listener") { onEvent<FinishStoneChoose>([this](const auto& event) { picked = event; }); }
        FinishStoneChoose picked;
    } asker;
    const auto open = [](int eType) { gHostCalls->enter([eType] { sendEvent(OpenStoneChooseWindow{eType}); }); };
    const auto cell = [&](int n, std::string_view strPart) { return text("ui_xuanzebaoshi/ProjectNode_", n, strPart); };
    open(EIT_STONE_CHOOSE);
    EXPECT_EQ((std::set{he.one.text(cell(1, "/Panel_1/Text_1")), he.one.text(cell(2, "/Panel_1/Text_1"))}), (std::set<std::string>{"1", "9999"}));
    he.tap(cell(4, "/Panel_1"));
    EXPECT_TRUE(he.one.sees("ui_xuanzebaoshi")) << "nothing lies there";
    he.tap(cell(3, "/Panel_1"));
    EXPECT_FALSE(he.one.sees("ui_xuanzebaoshi"));
    EXPECT_EQ(asker.picked.nItemId, 1201);
    open(EIT_LUCKY_STONE_CHOOSE);
    // Cell 2 held a stack in the first list and is empty now. The tap must not pick what lay there
    // before, so the listener still has the earlier choice.
    he.tap(cell(2, "/Panel_1"));
    EXPECT_EQ(asker.picked.nItemId, 1201) << "a cell that was emptied picks nothing";
    he.tap(cell(1, "/Panel_1"));
    EXPECT_EQ(asker.picked.nItemId, 7601);
    EXPECT_EQ(asker.picked.eItemType, EIT_LUCKY_STONE_CHOOSE);
}

TEST(Melting, takesWhatIsNotNeeded) {
    bagOwner he("40000_60101010_4|40000_60101020_2|40000_60101030_2|40000_60101060_1");
    he.tap("ui_beibao/ui_bb_di/ui_zhuangbei0001_Button_1_0_1");
    he.tap("ui_zhucheng/ui_bt_ronglian");
    he.one.pass(0.3);
    constexpr int nMost{nMostMelted};
    const auto slot = [](int n, std::string_view strPart = "") { return text("ui_beibao/rl_slot_", n, "/Panel_1", strPart); };
    const auto countFilled = [&] {
        // Stops at the first gap. After slot 2 is emptied, nMost - 1 therefore also proves that
        // the later pieces have moved up.
        int n = 0;
        while (n < nMost && he.one.sees(slot(n + 1, "/Image_1"))) ++n;
        return n;
    };
    EXPECT_EQ(countFilled(), nMost);
    EXPECT_TRUE(he.one.sees(slot(1, "/Image_2"))) << "he wears no helmet";
    he.tap(slot(2));
    EXPECT_EQ(countFilled(), nMost - 1);
    // The last slot is empty by now, and a tap on an empty slot opens the list of pieces. Row 1 is
    // ticked there, so tapping it takes the tick away.
    he.tap(slot(nMost));
    he.tap("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_1");
    he.tap("ui_zhuangbei_zhuangbeixuanze3/Button_2");
    EXPECT_EQ(countFilled(), nMost - 2) << "one less ticked";

    for (int i = 0; i < 2; ++i) he.one.tap("ui_beibao/rl_bt_main");
    he.one.waitForAnswers();
    // The first request begins at position 0, so a search from position 1 can only find a second
    // one.
    EXPECT_EQ(he.takeAsked("EquipMelting").find("EquipMelting", 1), std::string::npos) << "once";
    EXPECT_TRUE(he.one.text("ui_beibao/text_sp_1").starts_with("熔炼成功：获得普通碎片："));
    EXPECT_TRUE(he.one.sees("ui_beibao/text_qhjh"));
    EXPECT_EQ(countFilled(), data_manager->EquipData.getBagCount() - 1) << "the next ones, without the godly one";

    he.one.tap("ui_beibao/rl_bt_main");
    // Closed before the answer comes, which must update the bag without bringing the furnace back.
    he.one.tap("ui_beibao/rl_close");
    he.one.waitForAnswers();
    EXPECT_FALSE(he.one.sees("ui_beibao/ui_bb_rl_main"));
    EXPECT_EQ(he.count(), text(data_manager->EquipData.getBagCount(), "/50"));
}

// The furnace answers while he looks for more: what has been melted is no longer offered, and the next ones are ticked.
TEST(Melting, openPickerFollowsTheFurnace) {
    bagOwner he("40000_60101010_9");
    he.openTool("ui_bb_zbrl");
    const auto strLast = text("ui_beibao/rl_slot_", nMostMelted, "/Panel_1");
    // Empties the last slot. The same tap, repeated after the press on the furnace, then opens the
    // list while the melting is unanswered.
    he.tap(strLast);
    he.one.tap("ui_beibao/rl_bt_main");
    he.one.tap(strLast);
    he.one.waitForAnswers();
    const auto row = [](int n, std::string_view strPart = "") { return text("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_", n, strPart); };
    EXPECT_TRUE(he.one.sees(row(4)));
    for (int n = 1; n <= 4; ++n) EXPECT_TRUE(he.one.host.widgets.at(he.one.host.widgets.findPath(row(n, "/CheckBox_1"))).bChecked) << n;
    he.tap(row(1));
    EXPECT_TRUE(he.one.sees(row(4)));
}

// A newcomer melts what lies in his bag, and forges his first piece.
TEST(Melting, isTaughtToANewcomer) {
    onlinePlayer he(1, settingsFor(GPLATFORM_WINDOW));
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    // Waits first, since a guide may appear only after an answer, and then presses the one that is
    // visible. The loops below end when no guide is left.
    const auto follow = [&] {
        he.one.waitForAnswers();
        for (const std::string strGuide : {"ui_yingdao02", "ui_yingdao01"})
            if (he.one.sees(strGuide)) return he.one.tap(strGuide + "/Panel_2"), true;
        return false;
    };
    while (follow()) {}
    gHostCalls->enter([] { sendEvent(JumpToMeltingWindow{}); });
    const int nBefore = data_manager->EquipData.getBagCount();
    while (follow()) {}
    EXPECT_GT(nBefore, 0);
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 1);
    // Fewer than the 10 chips that a newcomer's first offer costs: melting brought chips in, and
    // forging has spent them.
    EXPECT_LT(getItemCount(ChipGoodsId[COMMON_CHIP]), 10);
}
