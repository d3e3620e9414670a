/*
 * Takes a player through guild life: finding and joining, daily gifts, an officer's work, being
 * put out, and the boss. The gangSomebody fixture joins guild 7 and then loads its data, and the
 * tests follow the guild's gold, the player's money and his donations as these change. Guild state
 * is held in three places, the player's record, gGame->nTeamId and GangAttrData, which must agree
 * on whether he is in. Much depends on the day, so stamps are built from getTodayTimestamp and the
 * test clock.
 */
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/guild/gonghui_shop_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/guild.h"
#include "logic/game.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

namespace {

// The server's number stands above the lower 48 bits of a guild id. Guild 7 of server 3 is
// 844424930131975 in a reply, while the game keeps the short 7.
constexpr std::int64_t nServer3 = std::int64_t{3} << 48;
std::int64_t fullIdOf(std::int64_t nShortId) { return fullGangId(nShortId, data_manager->UserData.getLastServersId().value_or(0)); }

// A vice leader of guild 7, with one member above and one below him.
struct gangSomebody : somebody {
    gangSomebody() {
        call(onJoinGang{7});
        // He has signed for 6 days in a row, and the last time was yesterday, as one second before
        // today's start falls on that day. His next sign is therefore the seventh.
        call(onGetSelfGangData{}, text(R"({"Code":0,"AllianceInfo":{"AllianceId":)", nServer3 + 7, R"(,"Name":"晨星","Level":2,"Number":3,"Notice":"","Experience":500,"Coin":1000,"Build":10,"ForceLimit":0,
            "ArchitectureData":"2,1,1,3,0,0","UpgradeData":"","Upgrade":0,"MemberList":[{"UserId":1,"UserName":"会长","Flag":2},{"UserId":2,"UserName":"云中鹤","Flag":1},{"UserId":3,"UserName":"新人","Flag":0}]},
            "SelfInfo":{"Build":1,"Dedicate":100,"Flag":1,"SignDays":6,"SignTime":)", dayStampOf(getTodayTimestamp() - 1), R"(,"DonationData":"0,0,0"}})"));
    }
    // The pointer is followed without a check, so this may be called only while he is in a guild
    // whose data is loaded; after he is put out there is none.
    const AllianceInfo& gang() const { return *data_manager->GangAttrData.getGangData(); }
    const extraSelfData& own() const { return *data_manager->GangAttrData.getExtraSelfData(); }
};

} // namespace

TEST(GuildOperations, findAndJoin) {
    somebody player;
    const auto strRows = text(R"({"Code":0,"AllianceList":[{"AllianceId":)", nServer3 + 7, R"(,"Name":"晨星","Level":"2","Number":9},5]})");
    const auto found = player.call(onSearchGang{"7"}, strRows);
    EXPECT_EQ(player.server.takeRequest(), text("_Service=ZkAlliance.Search&AllianceId=", fullIdOf(7), "&_View=Json"));
    ASSERT_EQ((*found).size(), 1u) << "what is no record is no guild";
    EXPECT_EQ((*found)[0].gangId, 7);
    // A text that is no number, is empty, is negative or does not fit into 48 bits is still sent,
    // as guild 0.
    for (const auto* strTyped : {"abc", "", "-4", "9999999999999999"}) {
        player.call(onSearchGang{strTyped}, strRows);
        EXPECT_EQ(player.server.takeRequest(), "_Service=ZkAlliance.Search&AllianceId=0&_View=Json") << strTyped;
    }
    EXPECT_FALSE(player.call(onGetRecommendGangData{}));

    const auto ranks = player.call(onGetGangRankData{}, R"({"Code":0,"SelfInfo":12,"RankList":[{"Rank":1,"AllianceId":5,"Name":"龙","Level":9,"Main":"王"}]})");
    // The rank comes as a number and is kept as text.
    EXPECT_EQ(ranks->selfRank, "12");
    EXPECT_EQ(ranks->rankList->at(0).bossName, "王");

    eventLog<FinishCreateGang, ClearGangData> heard;
    EXPECT_FALSE(player.call(onJoinGang{7}, R"({"Code":5})"));
    EXPECT_EQ(player.record().gangId, 0);
    player.call(onJoinGang{7});
    EXPECT_EQ(player.record().gangId, 7);
    EXPECT_EQ(gGame->nTeamId, 7);
    player.call(onQuitGang{});
    EXPECT_EQ(player.record().gangId, 0);
    // The reply names the guild with its server bits, and the record gets the short 8. Founding
    // costs 300 of his 1000.
    player.call(onCreateGang{"晨星"}, text(R"({"Code":0,"AllianceId":)", nServer3 + 8, "}"));
    EXPECT_EQ(player.record().gangId, 8);
    EXPECT_EQ(player.record().userMoney, 700);
    // The refused join sent nothing: the events are those of the join, the leaving and the
    // founding.
    EXPECT_EQ(heard.take(), "FinishCreateGang ClearGangData FinishCreateGang");
}

TEST(GuildOperations, everyDay) {
    gangSomebody player;
    // The level is the fourth number of ArchitectureData, the only 3 in it.
    EXPECT_EQ(player.gang().getBuildLevel(ETF_TRAIN), 3);
    EXPECT_EQ(player.gang().memberDatas.size(), 3u);

    const auto& sign = *data_manager->GangData.getSignDataByCount(7);
    const auto won = player.call(onGangSign{});
    EXPECT_EQ(won->coin, sign.goldAward);
    EXPECT_EQ(player.record().userGold, 1'000'000 + sign.goldAward);
    EXPECT_EQ(player.own().donateVal, 100 + sign.donationAward);
    EXPECT_TRUE(player.own().isSignedToday());
    // Compares addresses, so day 30 must give the very same row as day 7.
    EXPECT_EQ(data_manager->GangData.getNextSign(30), &sign) << "later days are like the seventh";

    const auto nGold = player.record().userGold, nDonated = player.own().donateVal;
    EXPECT_FALSE(player.own().isDonatedToday());
    player.call(onGangDonate{1});
    player.call(onGangDonate{3});
    EXPECT_TRUE(player.own().isDonatedToday());
    // The two donations together cost 100,000 gold and 500 money, and bring 200 + 1200 to the
    // guild and to his own donations alike.
    EXPECT_EQ(player.record().userGold, nGold - 100'000);
    EXPECT_EQ(player.record().userMoney, 500);
    EXPECT_EQ(player.gang().gangGold, 1000 + 200 + 1200);
    EXPECT_EQ(player.own().donateVal, nDonated + 200 + 1200);
    player.one.host.clock.pass(nDaySeconds);
    // Nothing is sent here: the flags follow from the stored day and the clock, and lapse when the
    // day is over.
    EXPECT_FALSE(player.own().isDonatedToday() || player.own().isSignedToday());

    const auto& item = *data_manager->gonghuiShopItemData.get_data(data_manager->gonghuiShopData.get_data(1)->items.front());
    player.call(onStoreBuy{1});
    EXPECT_EQ(player.held(item.itemId), 1);
    // The shop is paid with his donations, not with money. The 1400 are the two donations above.
    EXPECT_EQ(player.own().donateVal, nDonated + 1400 - item.conversion);
}

TEST(GuildOperations, officers) {
    gangSomebody player;
    const auto& hall = *data_manager->GangData.getBuildDataByTypeIdAndLevel(EBF_HALL, 2);
    player.call(onUpgradeGangBuilding{EBF_HALL});
    // The guild's gold stops at 0 if the hall costs more than the 1000 it has.
    EXPECT_EQ(player.gang().gangGold, std::max<std::int64_t>(1000 - hall.uplevelCost, 0));
    EXPECT_EQ(player.gang().buildingUpgrade, (buildingUpgrade{now(), 0, EBF_HALL, 2}));
    player.call(onBuildAddSpeedUplevel{});
    // Speeding up moves the start of the work back by an hour, so it ends sooner, and costs 100.
    EXPECT_EQ(player.gang().buildingUpgrade.upgradeTime, now() - 3600);
    EXPECT_EQ(player.record().userMoney, 900);
    sendEvent(BuildLevelChange{EBF_HALL, 3});
    // The hall is the first number and rises from 2 to 3; the other levels stay.
    EXPECT_EQ(player.gang().buildingData, (buildingLevels{3, 1, 1, 3, 0, 0}));

    player.call(onGonghuiNotice{"周六打BOSS"});
    EXPECT_EQ(player.gang().gangNotice, "周六打BOSS");
    player.server.takeRequests();
    // The & and = would split the request into other fields, so such a notice is refused before
    // anything is sent.
    EXPECT_FALSE(player.call(onGonghuiNotice{"a&b=c"}));
    EXPECT_TRUE(player.server.takeRequests().empty());
    player.call(setGangFightValLimit{5000});
    EXPECT_EQ(player.gang().fightValLimit, 5000);

    player.call(onSetManager{userId{3}});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkAlliance.Position&MemberId=3&TypeId=1&_View=Json");
    EXPECT_EQ(player.gang().memberDatas[2].memberTitle, EMT_VICE_LEADER);
    player.call(onGonghuiReject{userId{1}});
    EXPECT_EQ(player.gang().memberNumber, 2);
    // Putting a member out costs the guild 150 of its 500 experience.
    EXPECT_EQ(player.gang().gangExp, 350);
    player.call(onGonghuiTransfer{userId{3}});
    // Member 3 has moved from index 2 to 1 because user 1 was removed. A guild has one leader, so
    // the player himself falls back to a plain member.
    EXPECT_EQ(player.gang().memberDatas[1].memberTitle, EMT_LEADER);
    EXPECT_EQ(player.own().memberTitle, EMT_MEMBER);
}

// Only these four tell that the player was put out.
TEST(GuildOperations, refusalMayMeanOut) {
    // Sends a request with this refusal code from a new guild member and tells whether he is still
    // in. The log is made after the player, so events from his joining are not in it. Being in
    // means that all three places say so, and the events must agree with that.
    const auto isIn = [](const auto& request, int nCode) {
        gangSomebody player;
        eventLog<UpdateKikoutEvent, ClearGangData> heard;
        EXPECT_FALSE(player.call(request, text(R"({"Code":)", nCode, "}")));
        const bool bIn = player.record().gangId == 7 && gGame->nTeamId == 7 && data_manager->GangAttrData.getGangData();
        EXPECT_EQ(heard.take(), bIn ? "" : "UpdateKikoutEvent ClearGangData");
        return bIn;
    };
    EXPECT_FALSE(isIn(onGetSelfGangData{}, 7001));
    EXPECT_FALSE(isIn(onGangSign{}, 7001));
    EXPECT_FALSE(isIn(onGangDonate{1}, 7001));
    EXPECT_FALSE(isIn(onBoss{}, 7001));
    // The code matters as well as the request: -1 puts nobody out, and neither does 7001 in answer
    // to onOpenBoss.
    EXPECT_TRUE(isIn(onGangSign{}, -1));
    EXPECT_TRUE(isIn(onOpenBoss{}, 7001));
}

// That nobody answered says nothing about his guild.
TEST(GuildOperations, silenceKeepsHimIn) {
    gangSomebody player;
    // Short limits, in seconds, so that the stalled reply ends soon.
    gNetwork->fIdleLimit = gNetwork->fConnectLimit = 0.15;
    eventLog<UpdateKikoutEvent, ClearGangData> heard;
    // A server error, a broken connection and a reply that never ends all come out as -1, the code
    // that leaves him in his guild.
    for (const auto& fault : {cannedReply::status(500), cannedReply::reset(), cannedReply::stall()}) {
        player.server.setAnswer([=](const std::string&) { return fault; });
        EXPECT_EQ(gNetwork->call(onBoss{}).nCode, -1);
        EXPECT_EQ(gNetwork->call(onGetSelfGangData{}).nCode, -1);
    }
    EXPECT_EQ(player.record().gangId, 7);
    EXPECT_EQ(heard.take(), "");
}

TEST(GuildOperations, boss) {
    gangSomebody player;
    const auto nToday = getTodayTimestamp();
    const auto bossOf = [&](std::int64_t nDay) { return *player.call(onBoss{}, text(R"({"Code":0,"Boss":1,"Attend":1,"Inspire":2,"BossData":")", nDay, ":1:3:4000:", nDay + 60, "\"}")); };
    // The first and the last second of today; both count as today, so the reply is taken as it is.
    for (const auto nDay : {nToday, nToday + nDaySeconds - 1}) {
        const auto state = bossOf(nDay);
        EXPECT_EQ(std::tuple(state.boss, state.attend, state.inspire), std::tuple(1, 1, 2));
        EXPECT_EQ(state.bossData, (gangBossText{nDay, 1, 3, 4000, nDay + 60}));
    }
    const auto nFirstHp = data_manager->gonghuiBossData.get_data(1)->hp;
    // One second before today and one after it. The state is then reset: no boss is open, he has
    // not attended, and the times are now.
    for (const auto nDay : {nToday - 1, nToday + nDaySeconds}) {
        const auto state = bossOf(nDay);
        EXPECT_EQ(std::tuple(state.boss, state.attend, state.inspire), std::tuple(0, 0, 0));
        EXPECT_EQ(state.bossData, (gangBossText{now(), 0, 3, nFirstHp, now()})) << "the boss that was reached stays";
    }
    // Without any BossData there is no boss to keep, so it starts with the first.
    EXPECT_EQ(player.call(onBoss{})->bossData.bossId, 1);

    player.call(onOpenBoss{{.time = getTodayTimestamp(), .openCount = 2}});
    // Opening the boss costs the guild 600 of its 1000 gold.
    EXPECT_EQ(player.gang().gangGold, 400);
    player.call(onInspire{});
    EXPECT_EQ(player.record().userMoney, 980);
    const auto hurts = player.call(onBossHurtRank{}, R"({"Code":0,"RankList":[{"UserName":"会长","Hurt":9},{"Hurt":-1}]})");
    // The second entry has neither rank nor name. Its rank comes from its place in the list, the
    // name stays empty, and a hurt of -1 is raised to 0.
    EXPECT_EQ(std::tuple((*hurts)[1].rank, (*hurts)[1].userName, (*hurts)[1].hurt), std::tuple(2, "", 0));
    EXPECT_EQ(player.call(onBossHurtRank{})->size(), 1u);

    const auto& bands = data_manager->BossHurt;
    // Rewards go by bands of ranks: 6 and 10 share one, while 1 and 2 do not. A rank of 0 is
    // treated as 1, and 999 gets the same band as 50.
    EXPECT_EQ(bands.getData(0), bands.getData(1));
    EXPECT_EQ(bands.getData(6), bands.getData(10));
    EXPECT_EQ(bands.getData(999), bands.getData(50));
    EXPECT_NE(bands.getData(1), bands.getData(2));
}
