// What the client has worked out for itself after an operation must be what a fresh login tells.
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/events/battle.h"
#include "logic/network/activity.h"
#include "logic/network/arena.h"
#include "logic/network/bag.h"
#include "logic/network/battle.h"
#include "logic/network/career.h"
#include "logic/network/charge.h"
#include "logic/network/equip.h"
#include "logic/network/gift.h"
#include "logic/network/guild.h"
#include "logic/network/mail.h"
#include "logic/network/partner.h"
#include "logic/network/shop.h"
#include "logic/network/team_war.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "tests/kit/online_player.h"

#include <algorithm>

namespace {

// Everything that the player owns and has done, a line each.
std::vector<std::string> allThatHeHas() {
    // Reads the client's own data and asks the server nothing, so it can be called before and
    // after a login to compare the two. What has no line here can differ unnoticed, the partners'
    // own values among them.
    const auto& info = *data_manager->PlayerAttrData.getMainPlayerData();
    const auto* pHero = data_manager->PlayerInfoManager.getMainPlayerInfo();
    std::vector<std::string> tLines{
        text("gold ", info.userGold, " diamonds ", info.userMoney, " spent ", info.dayConsume, " honour ", info.honorVal), text("level ", info.userLevel, " experience ", info.userExp),
        text("careers ", joinJobData(info.jobDatas), " points ", info.jobPoint), text("bag size ", info.bagSize), text("guild ", info.gangId, " VIP ", info.vipLevel, " yuan ", info.chargeMoney, " today ", info.dayPayment), text("bosses ", joinDekaronData(info.dekaronData)),
        text("quick battles ", joinDayCounter(info.hangUpFastData), " gold bought ", joinDayCounter(info.buyCoinData), " forge ", joinDayCounter(info.refreshData)),
        text("arena ", joinDayCounter(info.raceData), " tears ", joinLotteryData(info.lotteryData), " tasks ", joinTaskData(info.doneTaskData)),
        text("map ", info.hangUpData.Cur_Map, " of ", info.hangUpData.Max_Map, " rule ", info.hangUpSettingData.value_or(0)), text("strength ", pHero->fightVal, " hp ", pHero->maxHP)};
    // Flag 0 is left out; the lists are numbered from 1.
    for (std::size_t nFlag = 1; nFlag < info.doneActivityData.size(); ++nFlag) tLines.push_back(text("claims ", nFlag, ": ", writeJoined(info.doneActivityData[nFlag], ",")));
    for (const auto& skill : info.skills) tLines.push_back(text("skill ", skill.SkillId, " ", skill.HangUp, skill.Attack, skill.Defense, skill.League, skill.Scuffle, " ", skill.Sort, " ", skill.ScuffleSort));
    for (const auto& stack : data_manager->PropData.getData()) tLines.push_back(text("goods ", stack.GoodsId, " x", stack.Number));
    // Worn pieces and those in the bag, told apart by "worn". A piece that belongs to a partner
    // has another actor than 0 and is skipped.
    for (const auto eType : {EEAT_BODY, EEAT_BAG})
        for (const auto* pPiece : data_manager->EquipData.getDataArray(eType))
            if (pPiece->nActorId == 0)
                tLines.push_back(text("piece ", static_cast<std::int64_t>(pPiece->EquipmentId), " ", pPiece->GoodsId, eType == EEAT_BODY ? " worn +" : " +", pPiece->StrengthLevel, " ", joinEquipAttrbuteData(pPiece->AttrbuteData),
                                      " ", joinGodlyData(pPiece->GodlyData), " ", pPiece->StoneHoleNum, " holes ", joinGemStoneData(pPiece->GemStoneData)));
    // A login may bring goods, skills and pieces in another order than the client kept them.
    // Sorted, the lines differ only when their contents do.
    std::ranges::sort(tLines);
    return tLines;
}

// A new fixture is made for each test, so all of them start from the same rich player and none
// sees what another has spent.
class Drift : public testing::Test {
protected:
    Drift() {
        // Each entry is kind, id and number, where 30000 stands for goods and 40000 for equipment:
        // the second piece listed is three of 60101060. Neighbouring literals are joined as they
        // stand, so the "|" at the end of a line is needed.
        he.one.server.grant("30000_5001_9000|30000_5601_500|30000_7001_3|30000_7501_99|30000_7601_5|30000_3001_9|30000_3002_9|30000_3003_9|30000_1101_99|30000_2001_9|30000_6001_5|30000_6101_5|"
                            "30000_6201_5|30000_8001_5|30000_5101_500|30000_5102_500|30000_5103_500|30000_5104_500|30000_4500_9|30000_4501_9|"
                            "40000_60501061_1|40000_60101060_3|40000_60101050_1|40000_60401020_2|40000_60701010_2|40000_60801030_2");
        he.change([](playerRecord& rich) {
            auto& info = rich.info;
            info.userLevel = 40, info.vipLevel = 12, info.userGold = 50'000'000, info.userMoney = 200'000, info.honorVal = 90'000, info.jobPoint = 39, info.bagSize = 60;
        });
    }

    // Does it, and compares with a fresh login.
    template <class Request> void expectSame(const Request& request) {
        // Names the request in every failure below, since many requests share these checks.
        SCOPED_TRACE(std::string(request.service));
        const auto tBefore = allThatHeHas();
        const auto answer = he.ask(request);
        EXPECT_EQ(answer.nCode, CODE_OK);
        // Must be read before the new login, which replaces the client's data with the server's.
        const auto tHere = allThatHeHas();
        // Without this an operation that does nothing would pass. For the same reason a request
        // that changes none of the listed lines can't be tested with this method.
        EXPECT_NE(tHere, tBefore) << "it should have changed something";
        he.loginAgain();
        EXPECT_EQ(tHere, allThatHeHas());
    }
    // The same for something that can't be done or paid.
    template <class Request> void expectRefused(const Request& request) {
        SCOPED_TRACE(std::string(request.service));
        const auto tBefore = allThatHeHas();
        // Any code but success will do. The state is compared twice: at once, for what the client
        // may have taken off too early, and after a login, for what the server may have kept.
        EXPECT_NE(he.ask(request).nCode, CODE_OK);
        EXPECT_EQ(allThatHeHas(), tBefore);
        he.loginAgain();
        EXPECT_EQ(allThatHeHas(), tBefore);
    }

    // Finds a piece by its goods id, worn or in the bag, and gives the one with the nWhich-th
    // lowest id, counted from 0. With too few of them the result is equipId::none.
    static equipId pieceOf(int nGoodsId, std::size_t nWhich = 0) {
        std::vector<equipId> tIds;
        for (const auto eType : {EEAT_BODY, EEAT_BAG})
            for (const auto* pPiece : data_manager->EquipData.getDataArray(eType))
                if (pPiece->GoodsId == nGoodsId) tIds.push_back(pPiece->EquipmentId);
        // Sorted by id, so the choice doesn't change when a piece moves between body and bag.
        std::ranges::sort(tIds);
        return nWhich < tIds.size() ? tIds[nWhich] : equipId::none;
    }

    onlinePlayer he;
};

// Goods ids of pieces granted in the constructor: one sword, three helmets, one plain helmet and
// two pieces of clothes.
constexpr int nSword = 60501061, nHelmet = 60101060, nPlainHelmet = 60101050, nClothes = 60401020;

} // namespace

TEST_F(Drift, equipment) {
    expectSame(onWearEquip{pieceOf(nSword)});
    expectSame(onWearEquip{pieceOf(nPlainHelmet)});
    // Needs the plain helmet worn by the step before; the better one takes its place and is taken
    // off again in the next step.
    expectSame(onEquipChange{pieceOf(nPlainHelmet), pieceOf(nHelmet)});
    expectSame(onUnloadEquip{pieceOf(nHelmet)});
    for (int i = 0; i < 3; ++i) expectSame(onEquipStrengthen{pieceOf(nSword)});
    for (int i = 0; i < 4; ++i) expectSame(onEquipPunching{pieceOf(nSword)});
    // Four holes have been made by now, and a fifth is refused.
    expectRefused(onEquipPunching{pieceOf(nSword)});
    expectSame(onEquipStoneInsert{pieceOf(nSword), 1101});
    // Makes the stone 1102, which the constructor doesn't grant, for the next insertion.
    expectSame(onStoneUplevel{1101, 5});
    expectSame(onEquipStoneInsert{pieceOf(nSword), 1102});
    expectSame(onEquipUnMountAll{pieceOf(nSword)});
    expectSame(onEquipResetAttr{pieceOf(nSword)});
    // The first mix uses goods 7601, the other two pass 0 and do without.
    for (int i = 0; i < 3; ++i) expectSame(onEquipMix{pieceOf(nSword), i == 0 ? 7601 : 0});
    // The helmet with the lowest id takes in the second one. That uses up one of three, so the
    // next line still finds a helmet.
    expectSame(onEquipSwallow{pieceOf(nHelmet), {pieceOf(nHelmet, 1)}});
    expectSame(onEquipInherit{pieceOf(nPlainHelmet), pieceOf(nHelmet)});
    // An id that belongs to none of his pieces.
    expectRefused(onEquipStrengthen{equipId{12345}});
}

TEST_F(Drift, bag) {
    for (const int nGoodsId : {6001, 6101, 6201, 8001}) expectSame(onUseBagProp{nGoodsId, 2});
    // Of the five granted two are used above, so 99 is more than he has.
    expectRefused(onUseBagProp{6001, 99});
    // Uses up the free refreshes; the results don't matter here.
    for (int i = 0; i < 6; ++i) he.ask(onForgingRefresh());
    expectSame(onForgingRefresh());                       // no longer free
    expectSame(onForgingForceRefresh());
    const auto tOffers = he.ask(onGetForging());
    ASSERT_TRUE(tOffers && !tOffers->empty());
    expectSame(onForging{tOffers->front()});
    // Both ids are looked up before the request goes out, while both pieces still exist.
    expectSame(onMelting{{pieceOf(nClothes), pieceOf(nClothes, 1)}});
    // Stands before the sale of everything, and both must find something to sell, or expectSame
    // would miss a change.
    expectSame(onBatchSell{WHITE});
    expectSame(onAllSell());
    expectSame(onBagExpand());
}

TEST_F(Drift, careersAndPartners) {
    // One level at a time, each compared with a login of its own, so a difference shows at the
    // level where it arises.
    for (int nLevel = 1; nLevel <= 10; ++nLevel) expectSame(onJobUpgrade{1, nLevel});
    expectRefused(onJobUpgrade{5, 1});
    expectSame(onJobUpgrade{2, 1});
    expectSame(onLoadSkill{101, ESU_HANGUP});
    expectSame(onLoadSkill{102, ESU_LEAGUE});
    // Skill 101 is already in use for another purpose. Loading it here must leave that one alone,
    // since the two steps below still need it.
    expectSame(onLoadSkill{101, ESU_LEAGUE});
    expectSame(onSetMainSkill{101, ESU_HANGUP});
    expectSame(onUnLoadSkill{101, ESU_HANGUP});
    expectSame(onWash());

    // The partners have no line of their own in the comparison, so these steps check what the
    // training, the hearts and the tasks cost or bring the player.
    for (const int nTier : {1, 2, 3, 4}) expectSame(getPartnerFoster{1, nTier});
    expectSame(getPartnerUpgrade{1, 25});
    const auto task = he.ask(getPartnerTask());
    ASSERT_TRUE(task);
    for (const auto& one : task->tSubTasks) expectSame(getPartnerSubmit{one, task->nKuId});
    // Comes after the loop because a group can be completed only when its parts are handed in.
    expectSame(getPartnerComplete{task->nTaskId});
}

TEST_F(Drift, market) {
    auto store = he.ask(onGetStore());
    ASSERT_TRUE(store && store->marketData.size() == 6);
    expectSame(onMarketBuy{store->marketData.front()});
    expectRefused(onMarketBuy{store->marketData.front()});
    // Fetches the offers again, so that the first one is known as sold before all of them are
    // bought.
    store = he.ask(onGetStore());
    expectSame(onMarketBuyAll{store->marketData});
    expectSame(onMarketRefresh{*store});
    // The request carries the store as the client knows it, so the second refresh has to start
    // from the refreshed one.
    store = he.ask(onGetStore());
    expectSame(onMarketRefresh{*store});
    for (int i = 0; i < 2; ++i) expectSame(onBuyGold());
    expectSame(onGetFreeLottery());
    // The free draw is used up; the paid ones below still work.
    expectRefused(onGetFreeLottery());
    for (int i = 0; i < 2; ++i) expectSame(onBuyLottery());
    expectSame(onExchangeTribute());
}

TEST_F(Drift, battles) {
    expectSame(onBuyBoss());
    expectSame(onBattleSetting{3});
    expectSame(onHangUpFast());
    expectRefused(onSweep{1001});                         // its boss still lives
    // With the furthest map at 1005, map 1001 lies behind him and can be swept.
    he.change([](playerRecord& far) { far.info.hangUpData.Max_Map = 1005; });
    expectSame(onSweep{1001});
}

// He drinks while a fight is replayed that the server has counted already.
TEST_F(Drift, levelsFromAPotionInAFight) {
    he.change([](playerRecord& young) { young.info.userLevel = 5, young.info.userExp = 184; });
    const auto fight = he.ask(onHangUp{{1001}});
    ASSERT_TRUE(fight);
    // Drunk between the server's count and the client's. The experience of the fight then meets a
    // player whose level has risen meanwhile.
    ASSERT_TRUE(he.ask(onUseBagProp{6101, 4}));
    // Pays the client what the fight brought, as the end of a replay would. Neither the potion's
    // levels nor the fight's gain may be lost or counted twice.
    payOut(**fight);
    const auto tHere = allThatHeHas();
    // Makes sure that several levels were passed from 5 on; a single one would prove little.
    EXPECT_GT(data_manager->PlayerAttrData.getMainPlayerData()->userLevel, 6);
    he.loginAgain();
    EXPECT_EQ(tHere, allThatHeHas());
}

TEST_F(Drift, hoursAway) {
    const auto tBefore = allThatHeHas();
    he.one.host.clock.pass(3 * 3600);
    he.loginAgain();
    const auto tHere = allThatHeHas();
    EXPECT_NE(tHere, tBefore);
    // No time has passed since the login before, so the three hours must not be paid a second
    // time.
    he.loginAgain();
    EXPECT_EQ(tHere, allThatHeHas());
}

TEST_F(Drift, guild) {
    expectSame(onJoinGang{2});
    expectSame(onQuitGang());
    expectSame(onCreateGang{"晨风"});
    // He has just founded a guild and can't found another.
    expectRefused(onCreateGang{"晚风"});
    // The guild is no part of a login.
    const auto atHome = [&](const auto& request) {
        he.ask(onGetSelfGangData());
        expectSame(request);
    };
    atHome(onGangSign());
    atHome(onGangDonate{3});
    // After the first donation another is refused, though of a different kind.
    expectRefused(onGangDonate{1});
    atHome(onStoreBuy{1});
    expectRefused(onStoreBuy{19});
    EXPECT_TRUE(he.ask(onUpgradeGangBuilding{ETF_SHOP}));
    atHome(onBuildAddSpeedUplevel());
    // The step above ended in a login, so the guild's data is fetched before its building level
    // can be read.
    he.ask(onGetSelfGangData());
    EXPECT_EQ(data_manager->GangAttrData.getGangData()->getBuildLevel(ETF_SHOP), 2) << "half an hour was left";
    EXPECT_TRUE(he.ask(onOpenBoss()));
    EXPECT_EQ(he.ask(onBoss())->attend, 1);
    atHome(onInspire());
    expectSame(onQuitGang());
    expectRefused(onJoinGang{1});                         // not on the same day
    EXPECT_GE(he.ask(onGetRecommendGangData())->size(), 3u);
}

TEST_F(Drift, gifts) {
    for (const auto eType : {ETT_UP_LEVEL, ETT_OPEN_SERVER, ETT_SIGN_LOGIN}) expectSame(onReceiveGift{eType});
    // Taken a moment ago; a gift is given once. The next one is refused because its condition
    // isn't met.
    expectRefused(onReceiveGift{ETT_SIGN_LOGIN});
    expectRefused(onReceiveGift{ETT_FIGHT_BOSS});
    expectSame(onGetFreshmanGift{1});
    expectRefused(onGetFreshmanGift{1});
    expectRefused(onGetFreshmanGift{2});
    expectSame(onCDkeyChange{"CHENXI888"});
    expectRefused(onCDkeyChange{"CHENXI888"});
    expectRefused(onCDkeyChange{"chenxi"});
    expectRefused(onlineTask());
    // The gift for time online is refused at first and due after a minute; 61 seconds are just
    // past it.
    he.one.host.clock.pass(61);
    expectSame(onlineTask());
}

TEST_F(Drift, topUps) {
    // The fixture starts at VIP level 12, which would hide the level that the purchases bring.
    he.change([](playerRecord& poor) { poor.info.vipLevel = 0; });
    // Orders and then confirms, so two purchases of the same charge are two orders. A failed
    // ASSERT in here ends only the lambda.
    const auto buy = [&](int nChargeId) {
        const auto order = he.ask(onGetOrderId{*data_manager->ChargeInfoData.getChargeData(nChargeId)});
        ASSERT_TRUE(order);
        expectSame(checkChargeOrderReq{{*order}});
    };
    buy(7);
    buy(7);
    buy(MONTH_CARD_CHARGE);
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->vipLevel, 7);
    expectSame(onGetMonthCardAward());
    expectRefused(onGetMonthCardAward());
    expectSame(onGetVipBenefit());
    expectRefused(onGetVipBenefit());
    expectSame(onBuyVipGrowth{7});
    // The purchases have led to VIP level 7, so the offer for 8 is still out of reach.
    expectRefused(onBuyVipGrowth{8});
    expectSame(onGetChargeRepay{3});
    expectSame(onReceiveGift{ETT_RECHARGE});
    expectSame(onWeekReward{RECHARGE});
    const auto* pFestival = data_manager->ActivityDataManager.getOpenFestivalData();
    // The festival steps need one that is open on the day at which the test's clock starts.
    ASSERT_TRUE(pFestival);
    const auto& award = *data_manager->PartActivityAwardData.getFestivalAward(pFestival->activityType, 4);
    expectSame(onGetFestivalGift{pFestival->activityType, award.getFestivalId()});
    expectRefused(onGetFestivalGift{pFestival->activityType, award.getFestivalId()});
    expectRefused(onWeekReward{RECHARGE});
}

TEST_F(Drift, activities) {
    expectSame(onActivityUp{4});
    expectRefused(onActivityUp{4});
    // Refused before the plan is bought, granted after it.
    expectRefused(onGetGrowthPlan{1});
    expectSame(onBuyGrowthPlan());
    expectRefused(onBuyGrowthPlan());
    expectSame(onGetGrowthPlan{1});
    expectSame(onWeekReward{CONSUME});
    // One day is claimed in the line above, which isn't enough for the whole week.
    expectRefused(onWeekReward{CONSUME, true});

    while (!isTurntableOpen(now())) he.one.host.clock.pass(nDaySeconds / 2);
    he.loginAgain();                                      // his hero has filled the bag
    he.change([](playerRecord& rich) { rich.info.bagSize = 200; });
    for (const int nTen : {0, 0, 10}) expectSame(onTurntable{nTen});
    // Two single turns and one of ten make 12, at 10 points each.
    EXPECT_EQ(he.ask(onTurntableRank())->self.Number, 120);
}

TEST_F(Drift, trials) {
    expectSame(onTrainingPromote());
    // One step first and then as many as the pool allows, in this order because the second leaves
    // nothing over.
    for (const bool bOnekey : {false, true}) expectSame(onTrainingUpgrade{ETT_STRENGTH, bOnekey});
    expectRefused(onTrainingUpgrade{ETT_VITALITY});      // the pool is empty

    expectRefused(onLeagueFinsh());
    const auto fought = he.ask(onLeague());
    ASSERT_TRUE(fought && *fought);
    // A victory leads on to 1002, a defeat leaves him at 1001. Either is right, as the outcome
    // isn't fixed.
    EXPECT_EQ(data_manager->TrailData.getLeagueData()->id, (*fought)->result.Win ? 1002 : 1001);
    he.loginAgain();                                     // the replay would have paid it
    he.change([](playerRecord& climber) { climber.trials.league.maxId = 1009; });
    // Asked without a comparison; the payment compared is that of the finish, which was refused
    // above before he had fought.
    EXPECT_TRUE(he.ask(onLeagueSweep()));
    expectSame(onLeagueFinsh());
    he.ask(onLeagueInfo());
    EXPECT_EQ(data_manager->TrailData.getLeagueData()->id, 1009);

    expectSame(onMirrorActive{{1, 6, 11}});
    // Two instead of three are refused.
    expectRefused(onMirrorActive{{1, 2}});
    // The first mirror isn't won yet. The same request succeeds in the last line, after the
    // mirrors have been marked as won.
    expectRefused(onMirrorStrength{1});
    // A fight may be lost, so he tries up to 20 times and stops at the first victory, which the
    // line below demands.
    for (int i = 0; i < 20 && !he.ask(onGetMirrorInfo())->at(0).status; ++i) EXPECT_TRUE(he.ask(onMirrorPk{userId{1}}));
    EXPECT_TRUE(he.ask(onGetMirrorInfo())->at(0).status) << "he is stronger than a likeness without partners, sooner or later";
    he.change([](playerRecord& winner) { winner.trials.mirrors.fill(true); });
    expectSame(onMirrorStrength{1});
}

TEST_F(Drift, arena) {
    const auto arena = he.ask(onGetCompeteData());
    ASSERT_TRUE(arena && arena->other.size() == 3);
    expectSame(onBuyRankCompeteNumber());
    const auto& rival = arena->other.front();
    // Not compared by expectSame: the server takes off the attempt at once, the client only when
    // the event below tells it that the replay is over.
    ASSERT_TRUE(he.ask(onGetPvpData{rival.userId, rival.rank}));
    sendEvent(RemoveRankCompeteNumber());                 // as at the end of the replay
    const auto tHere = allThatHeHas();
    he.loginAgain();
    EXPECT_EQ(tHere, allThatHeHas());
    expectRefused(onGetPvpData{rival.userId, rival.rank});        // too soon

    // Pieces sold for honour at level 40, the level that the fixture gives him.
    const auto tSold = data_manager->ItemData.getSuitEquipDataByLevel(40);
    ASSERT_FALSE(tSold.empty());
    expectSame(onHonor{tSold.front()->equipId});

    he.change([](playerRecord& strong) { strong.info.userLevel = 60; });
    const auto melee = he.ask(onScuffle());
    ASSERT_TRUE(melee && melee->scuffleList.size() == 9);
    expectRefused(onScuffleReward{4});
    for (const auto& one : melee->scuffleList) EXPECT_TRUE(he.ask(onScuffleSkip{one.userId}));
    // Marks all nine as beaten whatever the fights brought, so that the reward doesn't hang on
    // luck.
    he.change([](playerRecord& victor) { for (auto& one : victor.melee.opponents) one.eWin = 1; });
    expectSame(onScuffleReward{4});
    expectRefused(onScuffleReward{4});
}

TEST_F(Drift, mails) {
    he.ask(onMailInfo());
    // A copy, because expectSame logs in again and the list may be replaced while its first entry
    // is still needed.
    const auto tMails = data_manager->mailData.getData();
    ASSERT_EQ(tMails.size(), 1u) << "he was welcomed";
    expectSame(onMailReward{tMails.front().mailId});
    expectRefused(onMailReward{tMails.front().mailId});

    // Somebody of his guild needs goods, every day.
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    // Waits day by day, at most nine days, until a call for help has come. getData(false) is the
    // list in which such calls appear.
    for (int i = 0; i < 9 && data_manager->mailData.getData(false).empty(); ++i) {
        he.one.host.clock.pass(nDaySeconds);
        he.loginAgain();
        he.ask(onMailInfo());
    }
    const auto tCalls = data_manager->mailData.getData(false);
    ASSERT_FALSE(tCalls.empty());
    // Needed after the login in the loop, since the help concerns a guild of which the client
    // knows nothing yet.
    he.ask(onGetSelfGangData());
    expectSame(onMailHelp{tCalls.front().mailId});
}

TEST_F(Drift, teamWar) {
    const auto team = he.ask(onWarTeam());
    ASSERT_TRUE(team && team->captainData);
    EXPECT_EQ(team->captainData->userName, "云中鹤");
    // Fills the team to four members; one is sent away below, and the three left must still be
    // there after the login that expectSame ends with.
    const auto full = he.ask(onWarTeamAppend());
    ASSERT_EQ(full->memberData.size(), 4u);
    expectSame(onWarTeamReject{full->memberData.front().userId});
    EXPECT_EQ(he.ask(onWarTeamShow())->memberData.size(), 3u);
}
