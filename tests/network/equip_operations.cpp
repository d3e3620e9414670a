/*
 * Sends the requests that change equipment and checks what they write, what they cost, and how the
 * pieces and the partners' attributes stand afterwards. The equipped fixture puts three pieces
 * into the shared EquipData and listens for update events. Tests read a piece again through
 * heldPiece after a call, and work out prices before it, because a price can depend on the state
 * that the call changes. A worn piece is told of with one event more than a piece in the bag.
 */
#include "logic/data/item/costs.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/network/equip.h"
#include "tests/state/somebody.h"

namespace {

// The piece must be held: the pointer is followed without a check.
const equipRecord& heldPiece(int nId) { return *data_manager->EquipData.getDataWithId(equipId{nId}); }

// A worn sword (1), a helmet (2) and a sword (3) in the bag.
struct equipped : somebody {
    equipped() {
        auto& equips = data_manager->EquipData;
        equips.addData(equipRecord{{pieceOf(1, nSwordId)}, {}, EEAT_BODY});
        equips.addData(pieceOf(2, nHelmetId));
        equips.addData(pieceOf(3, nSwordId));
    }
    // Works on a copy and puts it back under the same id, as the store gives its pieces out as
    // const.
    void change(int nId, auto f) {
        auto piece = heldPiece(nId);
        f(piece);
        data_manager->EquipData.addData(piece);
    }
    // The row of the item table for this piece, from which the tests take prices instead of fixed
    // numbers.
    const equipRow& row(int nId) const { return *data_manager->ItemData.getEquipData(heldPiece(nId).GoodsId); }
    eventLog<UpdatePlayerInfoChange, UpdateEquipItemInfo, UpdateBodyEquip> heard;
};

} // namespace

TEST(EquipOperations, saysWhoWearsIt) {
    equipped player;
    // The calls give different result types, so each is wrapped to return bool. The ids 5 to 8 and
    // the long one, which exceeds 32 bits, are not held by the player. Partner and GoodsId are
    // written only in the cases where they are given, but GodlyId is written as 0.
    const struct {
        std::function<bool()> call;
        std::string_view strRequest;
    } tCases[] = {
        {[&] { return bool(player.call(onWearEquip{equipId{20'000'000'005}})); }, "_Service=ZkMain.Equip&EquipmentId=20000000005&_View=Json"},
        {[&] { return bool(player.call(onWearEquip{equipId{5}, 3})); }, "_Service=ZkMain.Equip&EquipmentId=5&Partner=3&_View=Json"},
        {[&] { return bool(player.call(onUnloadEquip{equipId{5}, 3})); }, "_Service=ZkMain.UnEquip&EquipmentId=5&Partner=3&_View=Json"},
        {[&] { return bool(player.call(onEquipChange{equipId{5}, equipId{6}})); }, "_Service=ZkMain.EquipChange&ChangedId=5&EquipmentId=6&_View=Json"},
        {[&] { return bool(player.call(onEquipMix{equipId{5}})); }, "_Service=ZkMain.Fusion&EquipmentId=5&_View=Json"},
        {[&] { return bool(player.call(onEquipMix{equipId{5}, 7601})); }, "_Service=ZkMain.Fusion&EquipmentId=5&GoodsId=7601&_View=Json"},
        {[&] { return bool(player.call(onEquipSwallow{equipId{5}, {equipId{7}, equipId{8}}})); }, "_Service=ZkMain.Devour&EquipmentId=5&GodlyId=0&SwallowedId=7,8&_View=Json"},
    };
    for (const auto& [call, strRequest] : tCases) {
        EXPECT_TRUE(call()) << "a piece that is gone when the answer comes is no failure";
        EXPECT_EQ(player.server.takeRequest(), strRequest);
    }
}

TEST(EquipOperations, movePieces) {
    equipped player;
    const auto& equips = data_manager->EquipData;
    // The first id comes off and the second goes on. The partner's HP arrives as a text and must
    // still be read as 70.
    player.call(onEquipChange{equipId{1}, equipId{3}}, R"({"Code":0,"UserAttrbute":{"AttackForce":900},"PartnerAttrbute":{"Partner":2,"HP":"70"}})");
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN)->EquipmentId, equipId{3});
    // The piece that was taken off goes to the end of the bag.
    EXPECT_EQ(equips.getDataArray(EEAT_BAG).back()->EquipmentId, equipId{1});
    EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->fightVal, 900);
    EXPECT_EQ(data_manager->PlayerInfoManager.getPlayerInfoByRoleId(2)->maxHP, 70);
    // One change for the player, one for partner 2, and one for the body.
    EXPECT_EQ(player.heard.take(), "UpdatePlayerInfoChange UpdatePlayerInfoChange UpdateBodyEquip");

    player.call(onUnloadEquip{equipId{3}});
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN), nullptr);
    player.call(onWearEquip{equipId{2}, 4});
    // Without a second argument getWorn looks at the player himself; the 4 asks for that partner's
    // hat.
    EXPECT_EQ(equips.getWorn(ESPT_HAT, 4)->EquipmentId, equipId{2});
    EXPECT_EQ(player.heard.take(), "UpdateBodyEquip UpdateBodyEquip");

    player.call(onWearEquip{equipId{3}}, R"({"Code":2001})");
    EXPECT_EQ(equips.getWorn(ESPT_HAND_MAIN), nullptr) << "what is refused changes nothing";
}

// Whoever let it fail.
TEST(EquipOperations, aFailedChangeTellsWhatIsHeld) {
    // A refusal by code and a failed HTTP request must leave the same trace.
    for (const auto& reply : {cannedReply(R"({"Code":1001})"), cannedReply::status(500)}) {
        equipped player;
        player.server.setAnswer([=](const std::string&) { return reply; });
        gNetwork->call(onEquipChange{equipId{1}, equipId{3}});
        // Both pieces are printed with the place they are in, 1 for the worn one and 2 for the one
        // in the bag, which shows that the change was not made.
        EXPECT_TRUE(player.one.host.hasPrinted("old EquipmentId:1,nType:1"));
        EXPECT_TRUE(player.one.host.hasPrinted("new EquipmentId:3,nType:2"));
    }
}

TEST(EquipOperations, strengthenForEssenceAndGold) {
    equipped player;
    data_manager->PropData.addNewData(5001, 1000);
    const auto nScore = heldPiece(1).equipScore;
    for (int nLevel = 0; nLevel < 2; ++nLevel) {
        // The price depends on the level before the step, 0 and then 1, so it is asked anew in
        // each round and before the call.
        const auto price = getStrengthenCost(player.row(1), nLevel);
        const auto nGold = player.record().userGold, nEssence = player.held(5001);
        player.call(onEquipStrengthen{equipId{1}});
        EXPECT_EQ(player.record().userGold, nGold - price.nGold);
        EXPECT_EQ(player.held(5001), nEssence - price.nGoodsNum);
    }
    EXPECT_EQ(heldPiece(1).StrengthLevel, 2);
    EXPECT_GT(heldPiece(1).equipScore, nScore);
    // Piece 1 is worn, so both of its upgrades tell of the item and of the body.
    EXPECT_EQ(player.heard.take(), "UpdateEquipItemInfo UpdateBodyEquip UpdateEquipItemInfo UpdateBodyEquip");
    player.call(onEquipStrengthen{equipId{2}});
    EXPECT_EQ(player.heard.take(), "UpdateEquipItemInfo") << "nobody wears that one";
}

TEST(EquipOperations, setGemsIntoHoles) {
    equipped player;
    data_manager->PropData.addNewData(3001, 1);
    data_manager->PropData.addNewData(1101, 5);
    const auto nGold = player.record().userGold;
    player.call(onEquipPunching{equipId{1}});
    EXPECT_EQ(player.record().userGold, nGold - player.row(1).punchCost);
    player.call(onEquipPunching{equipId{1}});
    EXPECT_EQ(heldPiece(1).StoneHoleNum, 2);
    // Two holes were made: the first took gold, and after the second the single 3001 is gone.
    EXPECT_EQ(player.held(3001), 0);
    EXPECT_EQ(player.record().userGold, nGold - player.row(1).punchCost) << "only the first hole costs gold";

    player.call(onEquipStoneInsert{equipId{1}, 1101});
    player.call(onEquipStoneInsert{equipId{1}, 1101});
    EXPECT_EQ(heldPiece(1).GemStoneData, (std::vector<int>{1101, 1101}));
    // Two of the five gems are in the piece, leaving 3.
    EXPECT_EQ(player.held(1101), 3);
    player.call(onEquipStoneUnMount{equipId{1}, 1101});
    // Both gems are alike, and taking one out must leave the other.
    EXPECT_EQ(heldPiece(1).GemStoneData, (std::vector<int>{1101}));
    // No such gem is in the piece, so nothing comes back: the count is 4 from the removal before.
    player.call(onEquipStoneUnMount{equipId{1}, 1202});
    EXPECT_EQ(player.held(1101), 4);
    player.call(onEquipUnMountAll{equipId{1}});
    EXPECT_TRUE(heldPiece(1).GemStoneData.empty());
    EXPECT_EQ(player.held(1101), 5);

    player.call(onStoneUplevel{1101, 1});
    // Three gems of 1101 make one 1102, so 5 become 2.
    EXPECT_EQ(player.held(1101), 2);
    EXPECT_EQ(player.held(1102), 1);
}

TEST(EquipOperations, changeTheGodlyAttributes) {
    equipped player;
    data_manager->PropData.addNewData(7501, 100);
    data_manager->PropData.addNewData(7602, 1);
    player.change(1, [](auto& piece) { piece.GodlyData = {{1, 2, 40}}; });
    player.change(3, [](auto& piece) { piece.GodlyData = {{2, 1, 0}}; });

    // Taken before the call, since the price is worked out from the GodlyData that the answer may
    // replace.
    const auto price = getMixCost(data_manager->ItemData, heldPiece(1).GodlyData);
    auto nGold = player.record().userGold;
    const auto answer = player.call(onEquipMix{equipId{1}, 7602}, R"({"Code":0,"GodlyData":"1:2:40","Win":0})");
    // The call was accepted, and the false inside it is Win 0. Gold, 7501 and the single 7602 are
    // spent all the same.
    EXPECT_FALSE(*answer);
    EXPECT_EQ(player.record().userGold, nGold - price.nGold) << "a miss costs the same";
    EXPECT_EQ(player.held(7501), 100 - price.nGoodsNum);
    EXPECT_EQ(player.held(7602), 0);

    nGold = player.record().userGold;
    // The answer turns 1:2:40 into 1:3:5, so the price has to be read from the old values.
    const auto nFeeding = getSwallowCost(player.row(1), heldPiece(1).GodlyData).nGold;
    player.server.takeRequests();
    player.call(onEquipSwallow{equipId{1}, {equipId{3}}}, R"({"Code":0,"GodlyData":"1:3:5","Elites":4})");
    // GodlyId is now 1, the first number of the entry on piece 1; for a piece that was not held it
    // was 0.
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Devour&EquipmentId=1&GodlyId=1&SwallowedId=3&_View=Json");
    EXPECT_EQ(heldPiece(1).GodlyData, (std::vector<godlyEntry>{{1, 3, 5}}));
    EXPECT_EQ(data_manager->EquipData.getDataWithId(equipId{3}), nullptr);
    // He had none of 5001 before, so the 4 are the Elites of the reply.
    EXPECT_EQ(player.held(5001), 4);
    EXPECT_EQ(player.record().userGold, nGold - nFeeding);

    player.heard.take();
    player.call(onEquipInherit{equipId{2}, equipId{1}});
    EXPECT_TRUE(heldPiece(2).IsGodlyEquip());
    EXPECT_FALSE(heldPiece(1).IsGodlyEquip());
    // The first id receives the attributes and the second loses them, so both items are told of.
    // The body event comes from piece 1, which is worn.
    EXPECT_EQ(player.heard.take(), "UpdateEquipItemInfo UpdateEquipItemInfo UpdateBodyEquip");

    player.call(onEquipResetAttr{equipId{2}}, R"({"Code":0,"AttrbuteData":"1:12,4:7"})");
    EXPECT_EQ(heldPiece(2).AttrbuteData, (std::vector<attrEntry>{{1, 12}, {4, 7}}));
}
