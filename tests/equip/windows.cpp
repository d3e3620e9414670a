// The equipment page, from the red dot to the godly pieces.
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/costs.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/equip.h"
#include "logic/events/ui.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "tests/kit/city_player.h"

namespace {

constexpr int nBlueSword = 60501021, nVioletSword = 60503031, nGodlySword = 60503051, nGodlyHat = 60103050;   // of blue, violet and orange

// Wears a sword, has better ones in the bag, and what it takes to work on them.
struct swordsman : cityPlayer {
    // The record is filled before the base class logs him in, and the caller's function runs last
    // in it, so a test can change anything set here.
    explicit swordsman(const std::function<void(playerRecord&)>& more = [](auto&) {}) : cityPlayer([&](playerRecord& his) {
        his.info.userLevel = 30, his.info.userGold = 3'000'000, his.info.userMoney = 1000, his.info.jobDatas = {{1, 3, 0}};
        // 1101 are gems, 3001 opens the second hole of a piece, 7501 is used up by fusing, and
        // 7601 is a lucky stone for it.
        his.goods = {{5001, 900}, {3001, 1}, {1101, 3}, {7501, 99}, {7601, 2}};
        const attrEntry strength{EPAI_STRENGTH, 12};
        // Only this piece has a place behind it, so it is worn; the other four lie in the bag. It
        // is also the only one with an attribute that can be rolled anew.
        his.equips = {{{.EquipmentId = equipId{1}, .GoodsId = nBlueSword, .AttrbuteData = {strength}}, 0},
                      {{.EquipmentId = equipId{2}, .GoodsId = nVioletSword}},
                      {{.EquipmentId = equipId{3}, .GoodsId = nGodlySword, .GodlyData = {{1, 2, 0}}}},
                      {{.EquipmentId = equipId{4}, .GoodsId = nGodlySword}},
                      {{.EquipmentId = equipId{5}, .GoodsId = nGodlyHat, .GodlyData = {{4, 3, 0}}}}};
        more(his);
    }) {
        tap("ui_zhucheng/ui_zhuangbei0001_Button_1_0");
        one.pass(0.6);                                       // the panels come in
    }
    // This is the client's idea of the gold, which follows the server's answers.
    std::int64_t gold() const { return data_manager->PlayerAttrData.getMainPlayerData()->userGold; }
    // The piece has to exist. Where a test expects it to be gone, it asks getDataWithId itself.
    const equipRecord& piece(int nId) const { return *data_manager->EquipData.getDataWithId(equipId{nId}); }
    void show(int nId) {
        // The kind sent along has to match where the piece is now, so it is looked up at each call
        // and not fixed per piece.
        gHostCalls->enter([&] { sendEvent(ShowItemInfo{piece(nId).nType == EEAT_BAG ? EIT_BAG_EQUIP : EIT_BODY_EQUIP, nId, 1}); });
        one.pass(0.3);
    }
    std::string detail(std::string_view strName) const { return text("ui_zhuangbei_xiangqing/", strName); }
    // The place of the main weapon. It is static because the newcomer's test uses it without a
    // swordsman.
    static constexpr auto strSlot = "ui_zhuangbei/ui_zhuangbei001_006/Image_3";
};

} // namespace

TEST(Equip, newcomerPutsHisSwordOn) {
    cityPlayer he;
    EXPECT_TRUE(he.one.sees("ui_zhucheng/ui_zhuangbei0001_Button_1_0/node_hongdian"));
    // Taken before the sword is on, to compare with at the end.
    const auto nFight = getAccountFight();
    he.tap("ui_zhucheng/ui_zhuangbei0001_Button_1_0");
    he.one.pass(0.6);
    EXPECT_TRUE(he.one.sees(text(swordsman::strSlot, "/node_hongdian")));
    he.tap(swordsman::strSlot);
    EXPECT_TRUE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/image_better"));
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_2") || he.one.sees("ui_zhuangbei_zhuangbeixuanze2/text_none"));
    // Empties the list of requests, so that only those of the two taps below are counted.
    he.takeAsked("");
    // one.tap doesn't wait for the server, unlike he.tap, so the second tap comes while the first
    // request is still open.
    for (int i = 0; i < 2; ++i) he.one.tap("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/bt_puton");
    he.one.waitForAnswers();
    // The search starts behind the first character and so passes over the first request; any hit
    // would be a second one.
    EXPECT_EQ(he.takeAsked("ZkMain.Equip").find("Equip&", 1), std::string::npos) << "once";
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2") || he.one.sees(text(swordsman::strSlot, "/node_hongdian")));
    EXPECT_EQ(he.one.text(text(swordsman::strSlot, "/text_qhdj")), "+0");
    EXPECT_GT(getAccountFight(), nFight);
    he.tap("ui_zhuangbei/ui_zhuangbei001_006/Image_1");
    EXPECT_TRUE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2/text_none")) << "he has no other piece";
}

TEST(Equip, betterPieceTakesThePlace) {
    swordsman he;
    he.tap(he.strSlot);
    // The 12 is the strength given to piece 1 in the record.
    EXPECT_EQ(he.one.text(he.detail("card/text_attr_1")), "12");
    EXPECT_TRUE(he.one.sees(he.detail("bt_change/node_hongdian")));
    he.tap(he.detail("bt_change"));
    EXPECT_EQ(he.one.text("ui_zhuangbei_zhuangbeixuanze/ProjectNode_1/text_place"), "当前装备");
    // Row 1 of the window is the worn piece, so the best of the bag is in row 2. Its id has to be
    // kept before the tap: once worn, it is no longer at the front of the bag.
    const auto idBest = data_manager->EquipData.getBagDatasWithPos(ESPT_HAND_MAIN).front()->EquipmentId;
    he.tap("ui_zhuangbei_zhuangbeixuanze/ProjectNode_2/bt_puton");
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_zhuangbeixuanze") || he.one.sees("ui_zhuangbei_xiangqing"));
    EXPECT_EQ(data_manager->EquipData.getWorn(ESPT_HAND_MAIN)->EquipmentId, idBest);

    he.tap(he.strSlot);
    // The fault has to be in place before the tap that sends the request.
    he.one.server.addFault({.eKind = serverFault::refuse, .nCode = 1, .strOperation = "ZkMain.UnEquip"});
    he.tap(he.detail("bt_unload"));
    // The window closes without regard to the outcome, but the sword leaves its place only if the
    // server agrees.
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_xiangqing"));
    EXPECT_TRUE(data_manager->EquipData.getWorn(ESPT_HAND_MAIN)) << "the server refused";
}

// One piece off and another on, faster than the server answers.
TEST(Equip, eachPieceIsMeant) {
    swordsman he;
    he.one.tap(he.strSlot);
    he.one.tap(he.detail("bt_unload"));
    // The place for the hat. The sword's removal is still unanswered while the next window opens,
    // so each answer has to find its own piece and not the one shown last.
    he.one.tap("ui_zhuangbei/ui_zhuangbei001_001/Image_2");
    he.one.tap("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/bt_puton");
    EXPECT_TRUE(gNetwork->isAnyUnderWay<wornPiece>());
    he.one.waitForAnswers();
    EXPECT_FALSE(gNetwork->isAnyUnderWay<wornPiece>());
    EXPECT_FALSE(data_manager->EquipData.getWorn(ESPT_HAND_MAIN));
    EXPECT_TRUE(data_manager->EquipData.getWorn(ESPT_HAT));
}

// He taps the place of a sword that is on its way off: "take off" and "change" would do nothing any more.
TEST(Equip, windowClosesWithThePieceTakenOff) {
    swordsman he;
    he.one.tap(he.strSlot);
    he.one.tap(he.detail("bt_unload"));
    // Without an answer the sword still counts as worn, so its place opens the detail window
    // again.
    he.one.tap(he.strSlot);
    ASSERT_TRUE(he.one.sees(he.detail("bt_unload")));
    he.one.waitForAnswers();
    // Makes sure that the piece did come off; otherwise the closed window would prove nothing.
    ASSERT_EQ(he.piece(1).nType, EEAT_BAG);
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_xiangqing"));
}

TEST(Equip, tellsAllAttributesBesideTheHero) {
    swordsman he;
    // Sets the hero's values directly in the client, without the server, so the texts below have
    // known numbers.
    auto& hero = data_manager->PlayerInfoManager.addPlayerInfo(0);
    hero.attackDown = 100, hero.attackUp = 150, hero.dmgAddRate = 0.1, hero.critRate = 0.29, hero.recoveryHPRate = 0.025;
    he.tap("ui_zhuangbei/ui_zhuangbei0003_Button_1");
    he.one.pass(0.7);
    const auto row = [&](int n) { return withoutMarkup(he.one.text(text("ui_zhuangbei/ScrollView_1/Text_", n))); };
    EXPECT_EQ(row(3), "职业: 见习者");
    // Both ends of the attack are shown with the damage bonus of 0.1: 100 becomes 110 and 150
    // becomes 165.
    EXPECT_EQ(row(8), " 110-165");
    // Scrolls down in four pulls, each with a second for the list to come to rest.
    for (int i = 0; i < 4; ++i) he.one.drag("ui_zhuangbei/ui_zhuangbei0005_001/ScrollView_1", 0, -400, 0.05), he.one.pass(1);
    std::string strLast;
    // The rows are joined, so the check depends on the texts and not on the row each one stands
    // in. The rates appear as percentages: 0.29 as 29% and 0.025 as 2.5%.
    for (int n = 1; n <= 12; ++n) strLast += row(n) + "\n";
    for (const auto* strLine : {"暴击率: 29%", "回合恢复率: 2.5%", "装备掉率: "}) EXPECT_NE(strLast.find(strLine), std::string::npos) << strLine << strLast;

    he.one.tap("ui_zhuangbei/ui_zhuangbei001_004/Button_1");  // nothing but the hero
    for (const auto* strPart : {"ScrollView_1", "ui_zhuangbei001_006", "ProjectNode_1", "ui_zhuangbei0001_002"}) EXPECT_FALSE(he.one.sees(text("ui_zhuangbei/", strPart))) << strPart;
    // A tap on the background brings the hidden parts back.
    he.one.tap("ui_zhuangbei/Panel_1");
    EXPECT_TRUE(he.one.sees("ui_zhuangbei/ScrollView_1") && he.one.sees(he.strSlot));
}

// Each press counts, also those before the first answer.
TEST(Equip, isStrengthenedUntilTheGoldIsGone) {
    swordsman he;
    he.tap(he.strSlot);
    auto nGold = he.gold();
    for (int i = 0; i < 3; ++i) {
        // The expected cost rises with the level: the presses are charged for levels 0, 1 and 2,
        // although the client still shows level 0 at each of them.
        nGold -= getStrengthenCost(*data_manager->ItemData.getEquipData(nBlueSword), i).nGold;
        he.one.tap(he.detail("bt_strengthen"));
    }
    he.one.waitForAnswers();
    EXPECT_EQ(he.piece(1).StrengthLevel, 3);
    EXPECT_EQ(he.gold(), nGold);
    EXPECT_EQ(he.one.text(he.detail("card/text_qhdj")), "+3");
    EXPECT_EQ(he.one.text(text(he.strSlot, "/text_qhdj")), "+3");

    he.one.server.change([](playerRecord& his) { his.info.userGold = 0; });
    // Read after the gold is gone and before the press, so that only the refusal could make a
    // difference.
    const auto strShown = he.one.text(he.detail("text_gold"));
    he.tap(he.detail("bt_strengthen"));
    EXPECT_EQ(he.one.text(he.detail("text_gold")), strShown) << "what is refused changes nothing";
    he.one.server.change([](playerRecord& his) { his.info.userGold = 3'000'000; });
}

TEST(Equip, gemsGoIntoTheirHoles) {
    swordsman he;
    he.show(1);
    he.tap(he.detail("Button_5_1"));
    he.tap(he.detail("ui_zbxq_xq_be_gemslot2"));             // not yet
    EXPECT_FALSE(he.one.sees("ui_ty_tishikuang"));
    const auto nGold = he.gold();
    // The first hole is paid in gold, the second with one tool, and the question has to name the
    // right price.
    for (const auto* strPrice : {"金币", "一个"}) {
        // The next closed hole: with none open this is slot 1, with one open slot 2.
        he.tap(he.detail(text("ui_zbxq_xq_be_gemslot", he.piece(1).StoneHoleNum + 1)));
        EXPECT_NE(he.one.text("ui_ty_tishikuang/kszd/Text_3").find(strPrice), std::string::npos);
        he.tap("ui_ty_tishikuang/kszd/bt_confirm");
    }
    EXPECT_EQ(he.piece(1).StoneHoleNum, 2);
    // Two holes, but a single gold price: the second hole took the tool, whose count falls from 1
    // to 0.
    EXPECT_EQ(he.gold(), nGold - data_manager->ItemData.getEquipData(nBlueSword)->punchCost);
    EXPECT_EQ(getItemCount(3001), 0);

    for (int i = 0; i < 2; ++i) {
        // Sends what the gem window would send after a choice, so that window needn't be opened.
        gHostCalls->enter([] { sendEvent(FinishStoneChoose{1101, EIT_STONE_CHOOSE}); });
        he.one.waitForAnswers();
    }
    const auto* gem = data_manager->StoneData.getStoneDataById(1101);
    // Two gems of the same attribute share one line with twice the value of one.
    EXPECT_EQ(he.one.text(he.detail(text("card/text_gems_", gem->attrId))), text("( + ", 2 * gem->attrVal, " )")) << "gems of a kind add up";
    he.tap(he.detail("ui_zbxq_bt_qbxx"));
    // Two of the three gems were in the holes; taking them out brings the bag back to 3.
    EXPECT_EQ(getItemCount(1101), 3);
}

// He chooses the second before the first is answered.
TEST(Equip, eachOfTwoGemsIsSet) {
    // Index 0 of the record is piece 1. With both holes open from the start, no question about a
    // price comes in between.
    swordsman he([](playerRecord& his) { his.equips[0].StoneHoleNum = 2; });
    he.show(1);
    he.tap(he.detail("Button_5_1"));
    for (int i = 1; i <= 2; ++i) {
        he.one.tap(he.detail(text("ui_zbxq_xq_be_gemslot", i)));
        // Row 1 both times, since the bag holds gems of one kind only.
        he.one.tap("ui_xuanzebaoshi/ProjectNode_1/Panel_1");
    }
    he.one.waitForAnswers();
    // The second choice must neither replace the first nor be lost while the first is under way.
    EXPECT_EQ(he.piece(1).GemStoneData, (std::vector{1101, 1101}));
}

// He taps "yes" once more, since nothing seems to happen. Under it no other button may lie.
TEST(Equip, anImpatientYesLeavesTheGemsIn) {
    swordsman he([](playerRecord& his) { his.equips[0].StoneHoleNum = 1, his.equips[0].GemStoneData = {1101}; });
    he.show(1);
    he.tap(he.detail("Button_5_1"));
    he.tap(he.detail("ui_zbxq_xq_be_gemslot2"));
    auto& tree = he.one.host.widgets;
    // The place is remembered while the question is open. After the first press the button may be
    // gone and couldn't be found by its path any more.
    const auto yes = tree.onScreen(tree.findPath("ui_ty_tishikuang/kszd/bt_confirm"));
    for (int i = 0; i < 2; ++i) {
        // Presses the bare spot on the screen, so the second press hits whatever lies there by
        // then.
        tree.press(yes.x + yes.w / 2, yes.y + yes.h / 2), tree.lift(yes.x + yes.w / 2, yes.y + yes.h / 2);
        he.one.waitForAnswers();
    }
    // One more hole and the gem still in: the second press neither opened nor removed anything.
    EXPECT_EQ(he.piece(1).StoneHoleNum, 2);
    EXPECT_EQ(he.piece(1).GemStoneData.size(), 1u);
}

// He would be asked for gold, and the next hole takes a tool.
TEST(Equip, eachHoleIsAskedForByItself) {
    swordsman he;
    he.show(1);
    he.tap(he.detail("Button_5_1"));
    he.one.tap(he.detail("ui_zbxq_xq_be_gemslot1"));
    he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
    he.one.tap(he.detail("ui_zbxq_xq_be_gemslot1"));
    // The request for hole 1 is still open, so its slot asks no second question. Only after the
    // answer is it known which hole is next and what it costs.
    EXPECT_FALSE(he.one.sees("ui_ty_tishikuang/kszd"));
    he.one.waitForAnswers();
    EXPECT_EQ(he.piece(1).StoneHoleNum, 1);
}

TEST(Equip, newAttributesAreRolledForGold) {
    swordsman he;
    he.show(2);
    // Here the result of the tap counts: the button for rolling must not take it, since piece 2
    // came without attributes.
    EXPECT_FALSE(he.one.host.widgets.tap(he.one.host.widgets.findPath(he.detail("Button_5_0")))) << "it has none";
    he.show(1);
    he.tap(he.detail("Button_5_0"));
    const auto nGold = he.gold();
    he.tap(he.detail("bt_reset"));
    EXPECT_EQ(he.gold(), nGold - data_manager->ItemData.getEquipData(nBlueSword)->washCoinCost);
}

// Feeding, inheriting and fusing: the pieces are picked in the window that all of them share.
TEST(Equip, godlyPowerMovesOn) {
    // The steps build on each other: piece 3 eats piece 5, is fused, and then hands its power to
    // piece 4.
    swordsman he;
    const std::string strPicker = "ui_zhuangbei_zhuangbeixuanze3/";
    he.show(3);
    he.tap(he.detail("Button_5_2"));
    he.tap(he.detail("ui_zbxq_bt_zbslot1"));
    // The score identifies row 1 as piece 5. The swords 2 and 4 have no godly attributes and are
    // not offered.
    EXPECT_EQ(he.one.text(strPicker + "ProjectNode_1/text_score"), text(he.piece(5).equipScore));
    EXPECT_FALSE(he.one.sees(strPicker + "ProjectNode_2")) << "only godly pieces are eaten";
    he.tap(strPicker + "ProjectNode_1");
    he.tap(strPicker + "Button_2");
    const auto nGold = he.gold();
    // Two presses without waiting must lead to one meal.
    for (int i = 0; i < 2; ++i) he.one.tap(he.detail("ui_zbxq_bt_tunshi"));
    he.one.waitForAnswers();
    EXPECT_FALSE(data_manager->EquipData.getDataWithId(equipId{5}));
    // One meal costs 6000 gold; a second would have made it 12000.
    EXPECT_EQ(he.gold(), nGold - 100 * 2 * 30) << "once";

    he.tap(he.detail("Button_5_4"));
    const auto nCrystals = getItemCount(7501);
    gHostCalls->enter([] { sendEvent(FinishStoneChoose{7601, EIT_LUCKY_STONE_CHOOSE}); });
    he.tap(he.detail("node_rh/Button_4"));
    EXPECT_TRUE(he.one.takeNotice().starts_with("附魔"));
    EXPECT_LT(getItemCount(7501), nCrystals);
    // One of the two lucky stones was used, and the choice is cleared with it.
    EXPECT_EQ(getItemCount(7601), 1);
    EXPECT_FALSE(he.one.sees(he.detail("Button_3_1/Image_4"))) << "the lucky stone is used up";

    // A copy, taken after the feeding and fusing, because the inheritance takes the power away
    // from piece 3.
    const auto tGodly = he.piece(3).GodlyData;
    he.tap(he.detail("Button_5_3"));
    he.tap(he.detail("ui_zbxq_bt_zbright"));
    EXPECT_EQ(he.one.text(strPicker + "ProjectNode_1/text_place"), "背包装备");
    he.tap(strPicker + "ProjectNode_1");
    he.tap(strPicker + "Button_2");
    he.tap(he.detail("ui_zbxq_bt_chuancheng"));
    // The receiver gets exactly what the giver had.
    EXPECT_EQ(he.piece(4).GodlyData, tGodly);
    EXPECT_TRUE(he.one.sees(he.detail("node_qh")) && !he.one.sees(he.detail("Button_5_4"))) << "it is an ordinary piece now";
}

TEST(Equip, inheritanceIsToldInALineForEach) {
    swordsman he([](playerRecord& his) { his.equips.push_back({{.EquipmentId = equipId{6}, .GoodsId = nGodlyHat, .GodlyData = {{4, 3, 0}, {3, 2, 0}}}}); });
    he.show(6);
    he.tap(he.detail("Button_5_3"));
    // Each attribute gets a line of its own: {4, 3, 0} reads as armour + 3%, {3, 2, 0} as
    // toughness + 2%. The line ends are again a backslash and an n, for the widget to break.
    EXPECT_EQ(he.one.text(he.detail("text_ccsm")), "传承属性：护甲加成 + 3%\\n韧性加成 + 2%\\n");
}

// What he chooses while an answer is on its way is for the next time.
TEST(Equip, whatIsChosenMeanwhileStaysChosen) {
    swordsman he([](playerRecord& his) {
        his.goods[7603] = 3;
        his.equips.push_back({{.EquipmentId = equipId{6}, .GoodsId = nGodlyHat, .GodlyData = {{4, 1, 0}}}});
    });
    // Stands in for the window where the stone is picked; the value is captured because each call
    // names another stone.
    const auto pickStone = [](int nGoodsId) { gHostCalls->enter([=] { sendEvent(FinishStoneChoose{nGoodsId, EIT_LUCKY_STONE_CHOOSE}); }); };
    he.show(3);
    he.tap(he.detail("Button_5_4"));
    pickStone(7601);
    he.one.tap(he.detail("node_rh/Button_4"));
    // The first request, with 7601, is still open. Its answer must clear only the stone it used,
    // not this newer choice.
    pickStone(7603);
    he.one.tap(he.detail("node_rh/Button_4"));           // too early: nothing is asked, and the stone stays chosen
    he.one.waitForAnswers();
    he.one.takeNotice();
    // Drops the requests so far, so that the text below can hold only the last one.
    he.takeAsked("");
    he.tap(he.detail("node_rh/Button_4"));
    he.one.takeNotice();
    // The whole text is compared, so a second request or another stone would show.
    EXPECT_EQ(he.takeAsked("Fusion"), "Fusion&EquipmentId=3&GoodsId=7603 ");

    he.tap(he.detail("Button_5_2"));
    const auto choose = [&](int nRow) {
        he.one.tap(he.detail("ui_zbxq_bt_zbslot1"));
        he.one.tap(text("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_", nRow));
        he.one.tap("ui_zhuangbei_zhuangbeixuanze3/Button_2");
    };
    choose(1);
    he.one.tap(he.detail("ui_zbxq_bt_tunshi"));
    // The piece being eaten is still in the list until the answer comes, so the other one is in
    // row 2.
    choose(2);
    he.one.waitForAnswers();
    // When the answer removes the eaten piece, the remaining choice moves up to the first slot.
    EXPECT_TRUE(he.one.sees(he.detail("ui_zbxq_bt_zbslot1/Image_7_0")) && !he.one.sees(he.detail("ui_zbxq_bt_zbslot2/Image_7_0")));
    he.tap(he.detail("ui_zbxq_bt_tunshi"));
    EXPECT_FALSE(data_manager->EquipData.getDataWithId(equipId{5}) || data_manager->EquipData.getDataWithId(equipId{6}));
}

// He ticked his second sword for feeding, and wears it now. The list no longer has it, so nobody could untick it.
TEST(EquipPicker, ticksOnlyWhatCanBeChosen) {
    swordsman he([](playerRecord& his) {
        // Replaces the usual equipment altogether: nothing is worn, and piece 1 is the one to be
        // fed.
        his.equips = {{{.EquipmentId = equipId{1}, .GoodsId = nGodlyHat, .GodlyData = {{4, 3, 0}}}},
                      {{.EquipmentId = equipId{2}, .GoodsId = nGodlySword, .GodlyData = {{1, 1, 0}}}},
                      {{.EquipmentId = equipId{3}, .GoodsId = nGodlyHat, .GodlyData = {{4, 1, 0}}}}};
    });
    const auto tickTheFirst = [&] {
        he.show(1);
        he.tap(he.detail("Button_5_2"));
        he.tap(he.detail("ui_zbxq_bt_zbslot1"));
        he.tap("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_1");
        he.tap("ui_zhuangbei_zhuangbeixuanze3/Button_2");
    };
    // Row 1 is the sword, piece 2, at this moment. Ticking it without feeding leaves the choice
    // standing.
    tickTheFirst();
    he.tap(he.detail("bt_close"));
    he.tap(he.strSlot);
    he.tap("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/bt_puton");
    ASSERT_EQ(he.piece(2).nType, EEAT_BODY);
    // The worn sword has left the list, so the same taps now tick piece 3.
    tickTheFirst();
    // A second filled slot would mean that the sword's old tick still counts.
    EXPECT_FALSE(he.one.sees(he.detail("ui_zbxq_bt_zbslot2/Image_7_0")));
    he.tap(he.detail("ui_zbxq_bt_tunshi"));
    // Only the hat is eaten; the sword on his body survives.
    EXPECT_TRUE(data_manager->EquipData.getDataWithId(equipId{2}) && !data_manager->EquipData.getDataWithId(equipId{3}));
}

TEST(EquipPicker, answersByEvent) {
    cityPlayer he([](playerRecord& his) {
        his.equips.clear();
        // Ids run from 1 to 8, with the four better pieces first, so a choice in plain list order
        // would fail the check for quality.
        for (int i = 0; i < 8; ++i) his.equips.push_back({{.EquipmentId = equipId{i + 1}, .GoodsId = i < 4 ? 60101020 : 60101010}});
    });
    struct listener : eventOwner {
        // Keeps the size of each answer and the whole of the last one, so both the number of
        // answers and their content can be checked.
        listener() : eventOwner("listener") { onEvent<FinishEquipCheckBoxChoose>([this](const auto& event) { tAnswers.push_back(event.tChosen.size()), last = event; }); }
        std::vector<std::size_t> tAnswers;
        FinishEquipCheckBoxChoose last;
    } asker;
    const auto send = [](auto event) { gHostCalls->enter([event] { sendEvent(event); }); };
    const auto qualityOf = [](equipId id) { return data_manager->EquipData.getDataWithId(id)->Quality; };
    send(AutoChooseEquipCheckData{EECT_MELTING});
    ASSERT_EQ(asker.last.tChosen.size(), nMostMelted);
    // The choice goes from low quality to high. With the fourth piece still white, all four white
    // ones come before any better one.
    EXPECT_TRUE(std::ranges::is_sorted(asker.last.tChosen, {}, qualityOf) && qualityOf(asker.last.tChosen[3]) == WHITE);
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_zhuangbeixuanze3"));

    send(OpenEquipCheckBoxChoose{EECT_MELTING});             // the ticks are still there
    he.tap("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_1");
    // Taking a tick away is answered at once, without the button.
    EXPECT_EQ(asker.last.tChosen.size(), nMostMelted - 1);
    // Setting the tick again sends nothing until the button is pressed; the three sizes below
    // leave no room for a further answer.
    he.tap("ui_zhuangbei_zhuangbeixuanze3/ProjectNode_1");
    // Takes a ticked piece out of the client's data behind the window's back. All are ticked again
    // by now, so the button names one less than the most.
    data_manager->EquipData.removeData(asker.last.tChosen.back());
    he.tap("ui_zhuangbei_zhuangbeixuanze3/Button_2");
    EXPECT_EQ(asker.tAnswers, (std::vector{nMostMelted, nMostMelted - 1, nMostMelted - 1})) << "a piece that is gone isn't named";
    // Each use has ticks of its own. Nothing is ticked for feeding, so the button sends no answer
    // and the count stays at 3.
    send(OpenEquipCheckBoxChoose{EECT_SWALLOW, equipId{1}});
    he.tap("ui_zhuangbei_zhuangbeixuanze3/Button_2");
    EXPECT_EQ(asker.tAnswers.size(), 3U) << "nothing was chosen for another use";
}

// The guide of a new account: its hand's steps put the sword on and strengthen it, whatever the fingers do.
TEST(Equip, guideArmsTheHero) {
    onlinePlayer he(1, settingsFor(GPLATFORM_WINDOW));
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    he.one.waitForAnswers();
    std::string strPointed;
    // More rounds than the ten steps of the hand, since the guide's spoken parts need taps too.
    for (int i = 0; i < 15; ++i) {
        // Only the steps with a hand are noted, by the name of the widget it points at.
        if (he.one.sees("ui_yingdao01")) strPointed += he.one.pointedAt() + " ";
        // The taps go to the guide's own panel and not to the widget under the hand, so the guide
        // itself has to carry out each step.
        he.one.tap(he.one.sees("ui_yingdao02") ? "ui_yingdao02/Panel_2" : "ui_yingdao01/Panel_2");
        he.one.waitForAnswers();
    }
    EXPECT_EQ(strPointed, "ui_zhuangbei0001_Button_1_0 Image_3 bt_puton Image_3 bt_strengthen bt_strengthen bt_strengthen bt_strengthen bt_strengthen bt_close ");
    const auto* weapon = data_manager->EquipData.getWorn(ESPT_HAND_MAIN);
    ASSERT_TRUE(weapon);
    // One level for each of the five times the hand pointed at the strengthen button.
    EXPECT_EQ(weapon->StrengthLevel, 5);
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_xiangqing"));
    EXPECT_TRUE(he.one.sees("ui_zhuangbei"));
}
