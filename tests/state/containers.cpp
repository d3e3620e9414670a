/*
 * Checks how held equipment and goods are filed, listed and taken away again. The tests log a
 * player in through somebody, hand records to the containers of data_manager and compare the
 * resulting lists. Equipment is compared by id and in order, so a changed sorting fails here just
 * as a lost piece does.
 */
#include "logic/network/battle.h"
#include "tests/state/somebody.h"

#include <set>

namespace {

std::vector<int> idsOf(const equipList& tPieces) {
    std::vector<int> tIds;
    for (const auto* pPiece : tPieces) tIds.push_back(static_cast<int>(pPiece->EquipmentId));
    return tIds;
}
using ids = std::vector<int>;

} // namespace

TEST(Equipment, isHeldOnceAndFiledUnderItsWearer) {
    somebody player;
    auto& equips = data_manager->EquipData;
    equips.addData(pieceOf(1, nSwordId));
    equips.addData(pieceOf(2, nSwordId));
    equips.addData(pieceOf(3, nHelmetId));
    // Files a changed copy under the same id, so addData has to move the piece instead of adding a
    // second one. The id must already be held, because its record is read first.
    const auto wear = [&](int nId, int nActorId) {
        auto piece = *equips.getDataWithId(equipId{nId});
        piece.nType = EEAT_BODY, piece.nActorId = nActorId;
        equips.addData(piece);
    };
    wear(1, 2);
    EXPECT_EQ(idsOf(equips.getDataArray(EEAT_BAG)), (ids{2, 3}));
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN), nullptr);
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN, 2)->EquipmentId, equipId{1});

    wear(2, 2);                          // takes the place of the first
    // A displaced piece doesn't fall back into the bag: its id is forgotten altogether.
    EXPECT_EQ(equips.getDataWithId(equipId{1}), nullptr);
    EXPECT_EQ(idsOf(equips.getDataArray(EEAT_BODY)), (ids{2}));
    equips.addData(pieceOf(2, nSwordId)); // the server says that it is in the bag
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN, 2), nullptr);
    // Piece 2 was filed anew, so it now comes after 3.
    EXPECT_EQ(idsOf(equips.getDataArray(EEAT_BAG)), (ids{3, 2}));
}

TEST(Equipment, showsOnlyTheSuitPiecesThatAreWorn) {
    somebody player;
    auto& equips = data_manager->EquipData;
    const auto tSuit = data_manager->ItemData.getAllSuitEquipDatas(31);
    ASSERT_EQ(tSuit.size(), 10u);
    equips.addData(equipRecord{{pieceOf(1, tSuit[0]->equipId)}, {}, EEAT_BODY});
    EXPECT_NE(equips.getBodySuitData(0, 31, 1), nullptr);
    EXPECT_EQ(equips.getBodySuitData(0, 31, 2), nullptr);
    // The suit's first piece is a main hand weapon too, so this sword pushes it out and nothing of
    // the suit stays worn.
    equips.addData(equipRecord{{pieceOf(2, nSwordId)}, {}, EEAT_BODY});
    EXPECT_EQ(equips.getBodySuitData(0, 31, 1), nullptr);
}

TEST(Equipment, isOfferedForWhatItIsGoodFor) {
    somebody player({.userLevel = 25});
    auto& equips = data_manager->EquipData;
    const auto add = [&](int nId, int nGoodsId, auto change) {
        auto piece = pieceOf(nId, nGoodsId);
        change(piece);
        equips.addData(piece);
    };
    const int nSuitSword = data_manager->ItemData.getAllSuitEquipDatas(31).front()->equipId;
    add(1, nRingId, [](auto&) {});
    add(2, nHelmetId, [](auto& piece) { piece.GodlyData = {{1, 1, 0}}; });
    add(3, nHelmetId, [](auto& piece) { piece.Bind = 1; });
    add(4, nSuitSword, [](auto&) {});
    add(5, nHelmetId, [](auto& piece) { piece.GemStoneData = {1101}; });
    add(6, nSwordId, [](auto&) {});
    add(7, nSwordId + 2'000,  [](auto&) {});     // tier 50: too high for this player
    add(8, 1, [](auto&) {});                     // a kind that no table knows

    EXPECT_EQ(idsOf(equips.getBagDatasWithPos(ESPT_HAND_MAIN)), (ids{4, 6}));
    // Left out are 2 for its godly attribute, 3 because it is bound, 4 as part of a suit, 5 for
    // its gem and 8, which has no row. Being too high for the player doesn't keep 7 from melting.
    EXPECT_EQ(idsOf(equips.getAllMeltingData()), (ids{1, 6, 7}));
    EXPECT_EQ(idsOf(equips.getAutoMeltingData()), (ids{1, 6, 7, 4}));
    EXPECT_EQ(idsOf(equips.getBagData()), (ids{2, 3, 4, 5, 6, 7, 1, 8}));
    // Pieces 2, 3 and 5 share one goods id, so the piece's own GodlyData makes it godly, not its
    // table row.
    EXPECT_EQ(idsOf(equips.getBagData(equip_data::filterQuality, GODLY)), (ids{2}));
    EXPECT_EQ(idsOf(equips.getBagData(equip_data::filterPosition, ESPT_RING)), (ids{1}));
    EXPECT_EQ(idsOf(equips.getSwallowEquipDataWithPosAndType(equipId{9}, true, ORANGE)), (ids{2}));
    EXPECT_EQ(equips.getBagCount(), 8);
}

TEST(Goods, lieInStacksUntilTheyAreUsedUp) {
    somebody player;
    auto& props = data_manager->PropData;
    props.addData({5001, 5000, 5});
    props.addData({5001, 6000, 9});
    props.addData({8001, 1});
    props.addData({1101, 1});
    props.addData({1102, 1});
    props.addData({77, 2});
    std::multiset<std::int64_t> tStacks;
    for (const auto& stack : props.getData())
        if (stack.GoodsId == 5001) tStacks.insert(stack.Number);
    // 5000 + 6000 = 11000 makes one full stack of 9999 and a rest of 1001. A multiset leaves the
    // order of the stacks open.
    EXPECT_EQ(tStacks, (std::multiset<std::int64_t>{1001, 9999}));
    EXPECT_EQ(*props.getProp(5001), (propStack{5001, 11000, 5, 11})) << "goods keep the lucky value that they came with first";
    const auto tGems = props.getDataWithType(EGT_STONE);
    EXPECT_EQ(tGems.front().GoodsId, 1102) << "the better gem comes first";
    EXPECT_EQ(props.getProp(77)->GoodsType, -1);

    // Asking for more than is held takes nothing at all, while taking exactly what is held removes
    // the entry instead of leaving a zero.
    EXPECT_FALSE(props.removeData(77, 3));
    EXPECT_EQ(player.held(77), 2);
    EXPECT_TRUE(props.removeData(5001, 11000));
    EXPECT_EQ(props.getProp(5001), std::nullopt);
}

// A server may name any number; the bag lists a stack for each 9,999.
TEST(Goods, anyNumberOfThemCanBeListed) {
    somebody player;
    // At 9,999 each this would be over five million stacks; the list stops at 1,000.
    data_manager->PropData.addNewData(5001, 50'000'000'000);
    EXPECT_EQ(data_manager->PropData.getData().size(), 1000u);
}

// A chest opens with a key that only the running replay will bring: the server has used it, the player never holds it.
TEST(Goods, mayBeUsedBeforeTheyCome) {
    constexpr int nKeyId = 4500;
    somebody player;
    auto& props = data_manager->PropData;
    player.call(onHangUpFast{}, R"({"Code":0,"Time":7200,"Box":[{"BoxId":4001,"Flag":1,"Type":1,"Number":50}]})");
    EXPECT_EQ(props.getProp(nKeyId), std::nullopt);
    EXPECT_TRUE(props.getData().empty());
    // The first key only settles the one that the chest has used up, so just the second is held.
    props.addNewData(nKeyId, 1);
    EXPECT_EQ(props.getProp(nKeyId), std::nullopt);
    props.addNewData(nKeyId, 1);
    EXPECT_EQ(player.held(nKeyId), 1);
}
