/*
 * Checks what the bag operations do to goods, pieces and money: using, forging, melting, selling
 * and enlarging. The bag is filled by hand first, then player.call() applies a written answer, and
 * the contents are counted again. Used goods and chips are taken by the game itself, while what is
 * won comes from the answer.
 */
#include "logic/network/bag.h"
#include "tests/state/somebody.h"

TEST(BagOperations, useGoods) {
    somebody player;
    data_manager->PropData.addNewData(6001, 2);
    data_manager->PropData.addNewData(8001, 5);
    const auto won = player.call(onUseBagProp{6001}, R"({"Code":0,"Prop":[{"GoodsId":6001,"Number":3},{"GoodsId":1101,"Number":"1"}],"Experience":0})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.UsedProp&GoodsId=6001&Number=1&_View=Json");
    // One of the two is used up and three are won: 2 - 1 + 3 = 4.
    EXPECT_EQ(player.held(6001), 4) << "a bag that holds more of its kind";
    EXPECT_EQ(won->prop.size(), 2u);
    // An experience of 0 counts as none, so the field stays unset.
    EXPECT_FALSE(won->exp);

    player.call(onUseBagProp{8001, 5}, R"({"Code":2001})");
    EXPECT_EQ(player.held(8001), 5);
    player.call(onUseBagProp{8001, 5});
    EXPECT_EQ(player.held(8001), 0);
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 8);
    EXPECT_EQ(*player.call(onUseBagProp{6101}, R"({"Code":0,"Experience":30,"Level":0})")->exp, 30);
    EXPECT_EQ(player.record().userExp, 30);
}

TEST(BagOperations, forge) {
    somebody player;
    data_manager->PropData.addNewData(ChipGoodsId[COMMON_CHIP], 10);
    const auto strOffers = R"({"Code":0,"Equipment":[{"GoodsId":60503031,"ForgingLogId":900000000001,"AttrbuteData":"1:25","GodlyData":"","CommonChip":8}]})";
    const auto offers = player.call(onGetForging{}, strOffers);
    ASSERT_EQ(offers->size(), 1u);
    // The list leads from the offer's ForgingLogId to the id of the piece that was made. Both need
    // more than 32 bits. The 8 chips of the offer are paid, so 2 of 10 remain.
    const auto next = player.call(onForging{offers->front()}, R"({"Code":0,"List":{"900000000001":12345678901},"Equipment":[]})");
    EXPECT_TRUE(next->empty());
    const auto* pPiece = data_manager->EquipData.getDataWithId(equipId{12'345'678'901});
    ASSERT_TRUE(pPiece);
    EXPECT_EQ(pPiece->AttrbuteData, (std::vector<attrEntry>{{1, 25}}));
    EXPECT_EQ(player.held(ChipGoodsId[COMMON_CHIP]), 2);
    EXPECT_FALSE(player.call(onForging{offers->front()}, R"({"Code":0,"List":{"5":6},"Equipment":[]})")) << "his offer isn't named";
    EXPECT_TRUE(player.one.host.hasPrinted("error! equipmentId is Empty"));
    // An answer that doesn't name the offer makes no piece, so it must not cost chips either.
    EXPECT_EQ(player.held(ChipGoodsId[COMMON_CHIP]), 2);

    for (int i = 0; i < 5; ++i) player.call(onForgingRefresh{}, strOffers);
    EXPECT_EQ(player.record().userMoney, 1000);
    player.call(onForgingRefresh{}, strOffers);
    EXPECT_EQ(player.record().userMoney, 980) << "five a day are free";
    player.call(onForgingForceRefresh{}, strOffers);
    // The forced refresh costs 200 and has no free turn.
    EXPECT_EQ(player.record().userMoney, 780);
}

TEST(BagOperations, meltAndSell) {
    somebody player;
    auto& equips = data_manager->EquipData;
    for (const int nId : {1, 2}) equips.addData(pieceOf(nId, nRingId));
    equips.addData(pieceOf(3, nSwordId));
    equips.addData(pieceOf(4, nHelmetId));
    equips.addData(equipRecord{{pieceOf(5, nRingId)}, {}, EEAT_BODY});

    const auto won = player.call(onMelting{{equipId{1}, equipId{3}}}, R"({"Code":0,"BagEquipment":[{"GoodsId":60203010,"EquipmentId":6}],"CommonChip":3,"Elites":2})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.EquipMelting&MeltingId=1,3&_View=Json");
    EXPECT_EQ(won->equip.size(), 1u);
    EXPECT_EQ(player.held(ChipGoodsId[COMMON_CHIP]), 3);
    // Pieces 1 and 3 are melted and 6 is won, which leaves 2, 4 and 6. Piece 5 is worn and doesn't
    // count as in the bag.
    EXPECT_EQ(equips.getBagCount(), 3);

    const auto nGold = player.record().userGold;
    const auto sold = player.call(onAllSell{}, R"({"Code":0,"Elites":1,"Coin":70})");
    EXPECT_EQ(sold->nCount, 2);
    EXPECT_EQ(player.record().userGold, nGold + 70);
    // The 2 elites from melting and the 1 from selling are both held as goods 5001.
    EXPECT_EQ(player.held(5001), 3);
    ASSERT_EQ(equips.getBagCount(), 1) << "orange pieces are never sold this way";
    EXPECT_TRUE(equips.getDataWithId(equipId{5})) << "nor those that are worn";
    player.call(onBagExpand{});
    EXPECT_EQ(player.record().bagSize, 60);
    // The larger bag costs 100; melting and selling have left the money alone.
    EXPECT_EQ(player.record().userMoney, 900);
}
