// What a player notices in a fight.
#include "host/desktop/figures.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "tests/battle/battle_world.h"
#include "tests/kit/online_player.h"

#include <algorithm>

namespace {

constexpr const char *strLeave = "mainscene/Button_1", *strFigures = "mainscene/Button_5";

struct watchedWorld : battleWorld {
    watchedWorld() { watch(); }
    void fight(std::vector<battleStep> tSteps, std::vector<battleActor> tLeft = {hero()}) {
        // Copies the steps and fighters, because the answer is asked for long after this call has
        // returned. Every fight that follows gets the same record.
        answer = [=](auto) { return written(tLeft, {monster()}, tSteps); };
    }
    const object* figure(std::string_view strFile) const {
        const auto& tObjects = one.host.scene.objects;
        const auto it = std::ranges::find_if(tObjects, [&](const auto& item) { return item.second.strFile == strFile; });
        return it == tObjects.end() ? nullptr : &it->second;
    }
    // Only for times when the hero's figure stands in the scene, as the pointer isn't checked.
    // Comparing just the beginning also accepts longer names of the same animation.
    bool heroPlays(std::string_view strAnimation) const { return figure("js_tiewei.sklxml")->strAnimation.starts_with(strAnimation); }
};

// How far a monster's picture reaches to the right of its feet, more than to the left.
double leanOf(double x) {
    // Paints the stage twice, without and with the monster; the pixels that differ are the
    // monster. Each adds its distance in columns from the feet: with the feet at column 400, a
    // pixel at 410 adds 10 and one at 395 takes off 5. A positive sum therefore leans to the
    // right.
    stage scene(640, 960);
    scene.eye = {0, -0.746, -9.507}, scene.target = {0, -3.19, 5.085};
    canvas before(640, 960), after(640, 960);
    paintStage(before, scene);
    scene.objects[1] = {.strFile = "gw002.sklxml", .pos = {x, -1.8, 0}};
    paintStage(after, scene);
    const auto *a = static_cast<const std::uint32_t*>(before.pixels()), *b = static_cast<const std::uint32_t*>(after.pixels());
    double fLean = 0, fFeet = scene.project({x, -1.8, 0}).x;
    for (int i = 0; i < 640 * 960; ++i) fLean += a[i] != b[i] ? i % 640 - fFeet : 0;
    return fLean;
}

} // namespace

TEST(FightView, monstersLookAtWhomTheyBite) {
    // The product is positive only if both sums have the same sign, that is, if the monster faces
    // the same way in both places.
    EXPECT_GT(leanOf(1.5) * leanOf(-0.85), 0) << "at home and in front of the hero";
}

TEST(FightView, onlyARunningReplayCanBeLeft) {
    watchedWorld world;
    world.fight({{acts(11), suffers(21, 10)}});
    for (const bool bSkip : {false, true}) {
        SCOPED_TRACE(bSkip);
        sendEvent(BattleNextData{{.nType = BattleType::TEAM, .nMailId = mailId{7}, .bPlayOnce = true}});
        // An ordinary fight may be playing already, so the type is asked for as well.
        world.until([&] { return world.isPlaying() && getBattleLogic()->getBattleType() == BattleType::TEAM; });
        EXPECT_TRUE(world.one.sees(strLeave));
        // After leaving, the page is closed and opened again, which must not bring the button
        // back.
        if (bSkip) world.one.tap(strLeave), world.watch(false), world.watch();
        world.until([&] { return !world.isPlaying(); });
        EXPECT_FALSE(world.one.sees(strLeave));
    }
}

TEST(FightView, theMapsFiguresAreToldWhileSearching) {
    watchedWorld world;
    world.toNextBattle();
    world.until([&] { return !world.isPlaying(); });
    // With the fight over and the next not yet begun, the tap falls into the search between them.
    world.one.pass(1);
    world.one.tap(strFigures);
    EXPECT_TRUE(world.one.sees("ui_tips_small"));
}

// A blow before it must not launch the next arrow.
TEST(FightView, arrowsLeaveAtTheirFrame) {
    watchedWorld world;
    // The plain attack comes first so that its blow lies before the arrow's animation.
    world.fight({{acts(11), suffers(21, 10)}, {acts(11, 802), suffers(21, 10)}});
    world.until([&] { return world.isPlaying(); });
    world.until([&] { return world.heroPlays("skill_arrow"); });
    // Counted from the first step in which the bow is drawn; an arrow launched by the earlier blow
    // would appear at once or much too soon.
    EXPECT_GE(world.until([&] { return world.figure("eft_arrow"); }), 29);
}

// Neither one that flies when he leaves the page, nor one for which the bow is still drawn then.
TEST(FightView, arrowsDontFlyThroughTheCity) {
    for (const bool bDrawn : {false, true}) {
        SCOPED_TRACE(bDrawn);
        watchedWorld world;
        world.fight({{acts(11, 802), suffers(21, 10)}});
        world.until([&] { return world.isPlaying(); });
        // Either leaves while the animation already plays but the arrow isn't there yet, or waits
        // until it flies.
        world.until([&] { return bDrawn ? world.heroPlays("skill_arrow") : world.figure("eft_arrow") != nullptr; });
        world.watch(false);
        world.until([&] {
            EXPECT_FALSE(world.figure("eft_arrow"));
            // The hit of 10 brings 1000 down to 990 and ends the wait. A failure ends it too, or
            // the same message would come at each step.
            return world.hp(21) == 990 || testing::Test::HasFailure();
        });
        EXPECT_TRUE(world.isPlaying()) << "it lands all the same";
    }
}

// Whether he dies before his blow or of what it brings back.
TEST(FightView, theDeadDontLeap) {
    auto poisoned = acts(11);
    // Poison of 1000 takes all his hit points before the blow; in the other step the same amount
    // comes back from the target as reflection.
    poisoned.buffers1 = {{2, EPAI_HEALTH, 1000, 1, 1}};
    auto thorny = suffers(21, 10);
    thorny.reflects = {1000};
    for (const auto& step : {battleStep{poisoned, suffers(21, 10)}, battleStep{acts(11), thorny}}) {
        watchedWorld world;
        world.fight({step});
        world.until([&] { return world.isPlaying(); });
        world.until([&] { return world.hp(11) == 0; });
        world.until([&] {
            // Asked at each step until the fight ends, so that no way there or back may replace
            // the animation of death even for a moment.
            EXPECT_TRUE(world.heroPlays("dead"));
            return !world.isPlaying() || testing::Test::HasFailure();
        });
    }
}

// A friend who only receives a buff is missed by the blow.
TEST(FightView, aBuffAloneShowsTheMissWord) {
    watchedWorld world;
    // The entry has no hits at all, only a buff in its second group, so it goes through the step
    // without any damage.
    stepEntry friendly{.order = {12}, .bTarget = true};
    friendly.buffers2 = {2};
    world.fight({{acts(11, 801), friendly}}, {hero(), hero()});
    world.until([&] { return world.isPlaying(); });
    world.until([&] { return world.one.sees("wz_d") || !world.isPlaying(); });
    // The wait also ends with the fight; that it still plays shows that the word was seen.
    EXPECT_TRUE(world.isPlaying());
}

// The plate over the fight and the map's figures.
TEST(FightView, tellsOneWinRate) {
    // Rates that are easily spoilt by rounding: as doubles, 0.29 * 100, 0.57 * 100 and 0.58 * 100
    // lie just below the whole number, so cutting off the fraction would show 28, 56 and 57. With
    // 70 it comes out even.
    for (const int nRate : {29, 57, 58, 70}) {
        watchedWorld world;
        data_manager->PlayerAttrData.addPlayerData({});
        // Fifty blows of 1 leave the monster 950, so the fight is long enough to read the plate
        // and tap while it runs.
        auto fight = written({hero()}, {monster()}, std::vector<battleStep>(50, {acts(11), suffers(21, 1)}));
        fight.strMore = text(R"(,"HangUpData":"1001:0.)", nRate, R"(:0:0:0:1001")");
        world.answer = [&](auto) { return fight; };
        world.toNextBattle();
        world.toNextBattle();
        const auto strRate = text(nRate, "%");
        // The plate and the notice must show the same percent; each is compared with the rate that
        // was sent, not just with the other.
        EXPECT_NE(world.one.text("mainscene/gkname_0").find(strRate), std::string::npos) << strRate << " " << world.one.text("mainscene/gkname_0");
        world.one.tap(strFigures);
        const auto strNotice = world.one.takeNotice();
        EXPECT_NE(strNotice.find(strRate), std::string::npos) << strNotice;
    }
}

// The answer to a boss challenge comes a second late. Meanwhile he chooses another map, or the same once more.
TEST(FightView, aNewerMapIsKept) {
    // The challenge is for 1005, so 2 stands for another map and 5 for the same one again.
    for (const int nMap : {2, 5}) {
        SCOPED_TRACE(nMap);
        watchedWorld world;
        UserInfo record;
        record.hangUpData.Max_Map = record.hangUpData.Cur_Map = 1005;
        data_manager->PlayerAttrData.addPlayerData(record);
        getBattleLogic()->setNextMapId(1005);
        world.answer = [](auto) { auto fight = written({hero()}, {monster()}, {}); return fight.log.result.Type = EBT_BOSS, fight; };
        world.wire.nLatency = 100;
        sendEvent(BattleNextData{{.nType = BattleType::BOSS, .nMapId = 1005, .bPlayOnce = true}});
        // The choice must come after the challenge has been sent but before its answer, so he
        // waits for the request and not for the fight.
        world.until([&] { return !world.tRequests.empty(); });
        world.one.tap("mainscene/ui_zc_Button_7");
        world.one.tap(text("ui_ditu/guanqia_", nMap, "/CheckBox_1"));
        world.one.tap("ui_ditu/Button_2_0");
        // The second request is the one for the chosen map; only then is there a last request to
        // compare.
        world.until([&] { return world.tRequests.size() > 1; });
        EXPECT_EQ(world.tRequests.back(), text("_Service=ZkMain.HangUp&MapId=", 1000 + nMap));
        EXPECT_EQ(data_manager->PlayerAttrData.getHangMapId(), 1000 + nMap) << "where the map's mark stands, and whose boss the button means";
        // The boss's answer still counts for what it opens, 1006 after 1005, but it must not move
        // him away from the map he chose.
        EXPECT_EQ(data_manager->PlayerAttrData.getMaxMapId(), 1006);
    }
}

TEST(FightView, aSkillsNameStandsOverItsCaster) {
    watchedWorld world;
    world.fight({{acts(11, 602), suffers(21, 10)}});
    world.until([&] { return world.isPlaying(); });
    world.until([&] { return world.one.sees("ui_dazhao/Text_2"); });
    world.one.pass(0.5);
    const auto label = world.one.host.widgets.onScreen(world.one.host.widgets.findPath("ui_dazhao/Text_2"));
    const auto& caster = *world.figure("js_tiewei.sklxml");
    // Screen coordinates grow downwards, so the label's lower edge must not be greater than the
    // point where the top of the caster's head is projected.
    EXPECT_LE(label.y + label.h, world.one.host.scene.project({caster.pos.x, caster.pos.y + caster.height(), caster.pos.z}).y);
}

// The percent of the bar must not overflow.
TEST(FightView, hugeHitPoints) {
    watchedWorld world;
    world.one.tExpected = {"does not hold its text"};            // no real fighter has so many
    // The largest 64-bit number times 100 doesn't fit into 64 bits, so multiplying before dividing
    // would give a wrong percent for a full bar.
    world.fight({{acts(11), suffers(21, 10)}}, {hero(std::numeric_limits<std::int64_t>::max())});
    world.until([&] { return world.isPlaying(); });
    EXPECT_EQ(world.one.host.widgets.at(world.one.host.widgets.findPath("mainscene/liaotianbase/xuetiao1")).nPercent, 100);
}

// The numbers over the fighters end with the scene.
TEST(FightView, aFightLeavesNothingBehind) {
    onlinePlayer he;
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); });
    // Up to 60 seconds for the first number to float; a path that isn't there gives a negative
    // index.
    for (int i = 0; i < 6000 && he.one.host.widgets.findPath("wz_a") < 0; ++i) he.one.pass(0.01);
    // Logging in again proves something only while a number is on the screen, so the test stops
    // here without one.
    ASSERT_GE(he.one.host.widgets.findPath("wz_a"), 0);
    app_Relogin(false);
    EXPECT_FALSE(he.one.host.hasPrinted("error releaseAllWindow"));
}
