/*
 * Tests the endless round of battles: search, ask the server, replay the fight, pay, and begin
 * again. A battleWorld answers with fights that the test has written, and a battleListener notes
 * what the rest of the game is told. Battles are chosen by sending BattleNextData, and until lets
 * time pass to the moment of interest. The checks follow the requests sent, the events told and
 * the player's data, through refusals, skips and logouts too.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/activity.h"
#include "logic/events/equip.h"
#include "logic/events/player.h"
#include "logic/game.h"
#include "tests/battle/battle_world.h"

#include <algorithm>

namespace {

// What the rest of the game hears of the battles.
struct battleListener final : eventOwner {
    // The owner's name begins with test, as those of the wire and the log's reader do. The logout
    // test relies on it to tell these listeners from events that the game forgot to release.
    battleListener() : eventOwner("testListener") {
        onEvent<BattleShowNext>([this](const auto& next) { tBanners.push_back(next.bShow ? next.strText : "-"); });
        onEvent<RemoveRankCompeteNumber>([this](const auto&) {
            ++nChallenges;
            if (onChallenge) onChallenge();
        });
        onEvent<BattleDataHpChg>([this](const auto& changed) {
            if (onHurt) onHurt(changed.nOrder);
        });
        onEvent<BattlePlayFinish>([this](const auto&) { ++nFinished; });
        onEvent<UpdatePlayerGoldChange>([this](const auto& paid) { note("gold", paid.nGold); });
        onEvent<UpdatePlayerMoneyChange>([this](const auto& paid) { note("diamonds", paid.nMoney); });
        onEvent<UpdatePlayerExpChange>([this](const auto& paid) { note("experience", *paid.nExp), note("levels", *paid.nLevels); });
        onEvent<UpdatePropItemInfo>([this](const auto&) { note("goods", 0); });
        onEvent<EquipDataChg>([this](const auto&) { note("equipment", 0); });
        // Reads the map at the moment of the event, so the player's data must be updated before
        // the event is sent.
        onEvent<UpdateTaskState>([this](const auto&) { note("map", data_manager->PlayerAttrData.getMaxMapId()); });
        onEvent<BattlePickStart>([this](const auto&) { note("flights", 0); });
    }
    // Strings the payments together in the order of their events, so that one comparison proves
    // kind, amount and order.
    void note(std::string_view strWhat, std::int64_t n) { strPaid += text(strWhat, " ", n, "; "); }

    std::vector<std::string> tBanners;
    int nChallenges = 0, nFinished = 0;
    std::string strPaid;
    std::function<void()> onChallenge;
    std::function<void(int)> onHurt;
};

// The endEvent goes out when the battle has been fought. Thus nChallenges counts finished
// challenges, not requested ones.
const nextBattle challenge{.nType = BattleType::PVP, .nUserId = userId{77}, .nRank = 3, .bPlayOnce = true, .endEvent = later(RemoveRankCompeteNumber{})};
const nextBattle bossFight{.nType = BattleType::BOSS, .nMapId = 1001, .bPlayOnce = true};
std::int64_t gold() { return data_manager->PlayerAttrData.getMainPlayerData()->userGold; }

} // namespace

TEST(BattleLoop, searchesBeforeItAsks) {
    battleWorld world;
    battleListener listener;
    // In ticks of half a second the 5.3 s are over at the eleventh, at 5.5 s. The six search lines
    // are counted as they were told, although in the chat's log one replaces the other.
    EXPECT_EQ(world.until([&] { return !world.tRequests.empty(); }, 500ms), 11);   // the first after 5.3 s
    EXPECT_EQ(world.count("正在为您搜索...("), 6);
    EXPECT_EQ(listener.tBanners, std::vector<std::string>{"-"});
    EXPECT_EQ(world.tRequests, std::vector<std::string>{"_Service=ZkMain.HangUp&MapId=1001"});
}

// A battle that was chosen waits for its turn, whatever is played or asked for then.
TEST(BattleLoop, keepsEveryChoice) {
    battleWorld world;
    battleListener listener;
    // The comma makes the lambda set strMore and then return the fight itself.
    world.answer = [](auto) { auto fight = written({hero()}, {monster()}, {}); return fight.strMore = R"(,"Coin":120)", fight; };
    // Waits for a request beyond those already noted, so it must be called before the awaited one
    // is sent.
    const auto nextRequest = [&] {
        const auto n = world.tRequests.size();
        world.until([&] { return world.tRequests.size() > n; });
        return world.tRequests.back();
    };
    world.until([&] { return world.isPlaying(); });
    sendEvent(BattleNextData{bossFight});
    EXPECT_EQ(listener.tBanners.back(), "下一场即将进行BOSS挑战");
    const auto strBoss = nextRequest();
    EXPECT_EQ(strBoss, "_Service=ZkMain.HangUpBoss&MapId=1001");
    EXPECT_EQ(gold(), 120);                                      // the idle battle was paid
    // The boss fight is already on its way and must not be displaced. The challenge waits, its
    // request follows the boss, and its endEvent comes only after it has been played.
    sendEvent(BattleNextData{challenge});                        // while the boss is asked for
    world.until([&] { return world.isPlaying(); });
    EXPECT_EQ(getBattleLogic()->getBattleType(), BattleType::BOSS);
    EXPECT_EQ(nextRequest(), "_Service=ZkMain.RacePk&UserId=77&Rank=3");
    EXPECT_EQ(listener.nChallenges, 0);
    EXPECT_EQ(nextRequest(), "_Service=ZkMain.HangUp&MapId=1001");
    EXPECT_EQ(listener.nChallenges, 1);

    sendEvent(BattleNextData{bossFight});
    sendEvent(BattleNextData{});                                 // the player has thought better of it
    EXPECT_EQ(listener.tBanners.back(), "-");
    EXPECT_EQ(nextRequest(), "_Service=ZkMain.HangUp&MapId=1001");
}

// Whatever the server answers, the next battle comes.
TEST(BattleLoop, livesOnNonsense) {
    battleWorld world;
    battleListener listener;
    // In turn: a refusal, no enemy, nobody at all, dead fighters with steps for orders 99 and -3
    // that nobody has, and last a step without an actor and an empty one.
    const std::function<std::optional<writtenFight>()> answers[] = {
        [] { return std::nullopt; },
        [] { return written({hero()}, {}, {}); },
        [] { return written({}, {}, {}); },
        [] { return written({hero(0)}, {monster(-5)}, {{{}, {}}, {acts(99, 4711), suffers(-3, 10)}, {acts(11, 4711), suffers(21, 10)}}); },
        [] { return written({hero()}, {monster()}, {{acts(11)}, {suffers(21, 5), suffers(21, 5)}, {}}); },
    };
    for (const auto& answer : answers) {
        sendEvent(BattleNextData{challenge});
        world.answer = [&](auto) { return answer(); };
        const auto n = world.tRequests.size();
        // Two further requests within 5000 ticks of 10 ms, which is 50 s, show that the loop has
        // gone on past the bad answer.
        EXPECT_LT(world.until([&] { return world.tRequests.size() >= n + 2; }, 10ms, 5000), 5000);
    }
    // Five challenges were sent, but only the last two answers have fighters on both sides.
    EXPECT_EQ(listener.nChallenges, 2);                          // only those that were fought
}

TEST(BattleLoop, canBeSkippedAtAnyMoment) {
    // 11 is the hero and 21 the monster. The skip thus comes once in the first step and once in
    // the second.
    for (const int nOrder : {11, 21}) {
        battleWorld world;
        battleListener listener;
        world.answer = [](auto) { return written({hero()}, {monster()}, {{acts(11, 801), suffers(21, 100)}, {acts(21), suffers(11, 100)}}); };
        world.watch();
        sendEvent(BattleNextData{{.nType = BattleType::TEAM, .nMailId = mailId{5}, .bPlayOnce = true}});
        sendEvent(BattlePlaySkip{});                             // nothing is played yet
        world.until([&] { return world.isPlaying(); });
        EXPECT_EQ(world.tRequests, std::vector<std::string>{"_Service=ZkOther.MailWarData&MailId=5"});
        sendEvent(BattleNextData{bossFight});
        // Skips from inside the hurt event, while the step is still being carried out. Without the
        // question whether it plays, a later hurt would skip again.
        listener.onHurt = [&](int nHurt) {
            if (nHurt == nOrder && world.isPlaying()) sendEvent(BattlePlaySkip{});
        };
        world.until([&] { return !world.isPlaying(); });
        EXPECT_EQ(listener.nFinished, 0);
        EXPECT_LE(world.one.host.scene.objects.size(), 2u);      // the battlefield, and an arrow that still flies
        // The boss fight has the same steps and would be skipped too.
        listener.onHurt = {};
        world.until([&] { return world.isPlaying(); });
        EXPECT_EQ(world.tRequests.back(), "_Service=ZkMain.HangUpBoss&MapId=1001");
    }
}

// A logout out of the director's own tick, and one while an answer is on its way.
TEST(BattleLoop, endsWithTheScene) {
    battleWorld world;
    battleListener listener;
    world.watch();
    sendEvent(BattleNextData{challenge});
    // The event comes out of the loop's own tick, so the logout takes the battle logic away while
    // that tick is still running.
    listener.onChallenge = [] { showLogin(); };
    world.until([] { return !getBattleLogic(); });
    for (const auto& [nId, object] : world.one.host.scene.objects) EXPECT_TRUE(!object.strFile.starts_with("gw") && !object.strFile.starts_with("yuanye")) << object.strFile;
    EXPECT_TRUE(world.one.host.scene.budgets.empty());
    for (const auto& strLine : world.one.host.printed) EXPECT_TRUE(!strLine.starts_with("Error: Not release event") || strLine.find("className:test") != strLine.npos) << strLine;

    world.enter();
    const auto n = world.tRequests.size();
    // Stops just after the request is sent. The wire answers some ticks later, when the player has
    // logged out, and that late answer must not bring the battle logic back.
    world.until([&] { return world.tRequests.size() > n; });
    showLogin();
    world.one.pass(1);
    EXPECT_FALSE(getBattleLogic());
}

TEST(BattleLoop, movesOnAfterABoss) {
    battleWorld world;
    world.watch();
    const auto field = [&] {
        // The battlefield is recognised as the object of scale 1 at the origin. There is one only
        // while the battle is watched, so watch must come first.
        const auto isField = [](const auto& item) { return item.second.scale == 1 && item.second.pos == point3{}; };
        return std::ranges::find_if(world.one.host.scene.objects, isField)->second.strFile;
    };
    data_manager->PlayerAttrData.setHangMapId(1005);
    getBattleLogic()->setNextMapId(1005);
    world.toNextBattle();
    // The server's Type makes it a won boss fight, and that moves the player from map 1005 to
    // 1006. Only the next request and the next battlefield follow it.
    world.answer = [](auto) { auto fight = written({hero()}, {monster()}, {}); return fight.log.result.Type = EBT_BOSS, fight; };
    sendEvent(BattleNextData{{.nType = BattleType::BOSS, .nMapId = 1005, .bPlayOnce = true}});
    world.toNextBattle();
    EXPECT_EQ(data_manager->PlayerAttrData.getHangMapId(), 1006);
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 2);
    EXPECT_EQ(field(), "yuanye.sklxml");                         // until the next battle begins there
    world.toNextBattle();
    EXPECT_EQ(world.tRequests.back(), "_Service=ZkMain.HangUp&MapId=1006");
    EXPECT_EQ(field(), "senlin.sklxml");
}

TEST(BattleLoop, paysWhatTheServerGave) {
    // Coins and opened chests are told as one sum: 120 + 300 = 420, while the 900 of the chest
    // with Flag 0 are left out. A loser gets no gold or experience but keeps goods and pieces. A
    // list that is there but empty still sends its event, and a key that is missing sends none.
    // HangUpData counts after a defeat too.
    struct { const char* strWhat; int nWin; std::string strMore, strPaid; } const cases[] = {
        {"gold, and chests that were opened", 1, R"(,"Coin":120,"Box":[{"BoxId":4001,"Flag":1,"Type":1,"Number":300},{"BoxId":4002,"Flag":1,"Type":2,"Number":5},{"BoxId":4003,"Flag":0,"Type":1,"Number":900}])", "gold 420; diamonds 5; "},
        {"no experience tells nothing", 1, R"(,"Experience":0)", ""},
        {"experience without a new level", 1, R"(,"Experience":50,"Level":0)", "experience 50; levels 0; "},
        {"who loses keeps what was found", 0, R"(,"Coin":120,"Experience":50,"Prop":[{"GoodsId":5001,"Number":3}],"EquipmentList":[{"EquipmentId":9,"GoodsId":60000001}])", "goods 0; equipment 0; "},
        {"an empty list is a list", 1, R"(,"Prop":[],"EquipmentList":[])", "goods 0; equipment 0; "},
        {"a higher map", 0, R"(,"HangUpData":"1007:0.5:0:0:0:1001")", "map 1007; "},
    };
    for (const auto& [strWhat, nWin, strMore, strPaid] : cases) {
        SCOPED_TRACE(strWhat);
        battleWorld world;
        battleListener listener;
        world.answer = [&](auto) { auto fight = written({hero()}, {monster()}, {}, nWin); return fight.strMore = strMore, fight; };
        world.until([&] { return world.isPlaying(); });
        world.until([&] { return !world.isPlaying(); });
        EXPECT_EQ(listener.strPaid, strPaid);
    }
}

// The server has settled the fight before it is replayed: the key is used up, and what it sells meanwhile is gone.
TEST(BattleLoop, leavesWhatIsGoneAtTheServer) {
    battleWorld world;
    world.answer = [](auto) {
        auto fight = written({hero()}, {monster()}, {});
        fight.strMore = R"(,"Box":[{"BoxId":4002,"Flag":1,"Type":1,"Number":3}],"EquipmentList":[{"EquipmentId":8,"GoodsId":60103030,"Quality":3},{"EquipmentId":9,"GoodsId":60103050,"Quality":5}])";
        return fight;
    };
    // Two keys; the chest that was opened takes one.
    data_manager->PropData.addNewData(4501, 2);
    world.until([&] { return world.isPlaying(); });
    // Sold during the replay, before the pieces of this fight are handed out. Piece 8 has quality
    // 3, within WHITE to VIOLET, so it must not turn up afterwards; piece 9 with quality 5 must.
    sendEvent(EquipSold{WHITE, VIOLET});
    world.until([&] { return !world.isPlaying(); });
    EXPECT_EQ(data_manager->PropData.getProp(4501)->Number, 1);
    EXPECT_FALSE(data_manager->EquipData.getDataWithId(equipId{8}));
    EXPECT_TRUE(data_manager->EquipData.getDataWithId(equipId{9}));
}

TEST(BattleLoop, tellsWhatWasFound) {
    const battleWorld world;
    battleInfo log;
    log.result = {.Win = 1, .Coin = 120, .Exp = 50};
    log.props = std::vector<propEntry>{};
    // Three fates of a piece: kept, sold for 30 gold, and sold for 0 with the remark that the bag
    // is full. The chest has no Flag and so stays closed for want of a key.
    log.equips = {{.GoodsId = 60500011}, {.GoodsId = 60500013, .SellGold = 30, .Delete = 1}, {.GoodsId = 60500014, .Delete = 1}};
    log.boxs = {{.BoxId = 4001}};
    const auto told = [&](bool bMail) {
        std::string strAll;
        for (const auto& strLine : getEndLines(log, bMail)) strAll += withoutMarkup(strLine) + "\n";
        return strAll;
    };
    EXPECT_EQ(told(false), "战斗胜利！\n掉落经验:50\n掉落金币:120\n掉落装备:\n\t旅人长剑:1\n\t旅人长弓:1  \n出售:获得金币30\n\t旅人法杖:1  (背包已满，自动卖出！获得金币0)\n"
                           "掉落宝箱:\n发现：铜宝箱*1 没有：铜钥匙 , 铜宝箱 未开启\n");
    // A mail's log and a lost battle end with the result alone, although the finds are still in
    // the log.
    EXPECT_EQ(told(true), "战斗胜利！\n");
    log.result.Win = 0;
    EXPECT_EQ(told(false), "战斗失败！\n");
}
