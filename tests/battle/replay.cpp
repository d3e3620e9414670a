/*
 * Plays written fights through a battleWorld and checks hit points, figures and timing. Except for
 * the text that runs across the field, the tests set world.answer to a record built from acts and
 * suffers entries, wait until it plays, and then wait for a hit or the end. The wait returns the
 * steps it took, which is how durations are measured. Fighters are named by side and place: 11 is
 * the first on the left, 22 the second on the right. They start with 1000 hit points unless told
 * otherwise.
 */
#include "logic/data/battle/buff_data.h"
#include "logic/enum.h"
#include "tests/battle/battle_world.h"

#include <algorithm>

namespace {

// How long things take, in ticks of a quarter of a second after the one in which a step is handed over.
struct timing { const char* strWhat; stepEntry attacker, target; int nHit, nEnd; };

// Works on its own copy of the entry, so the caller's stays as it was. The dizzy buff stands in
// the first group of buffs, which comes before the blow and so delays it.
stepEntry stunned(stepEntry entry) {
    entry.buffers1 = {{BUFF_DIZZY_ID, 0, 0, 1, 1}};
    return entry;
}

} // namespace

TEST(BattleReplay, takesItsTime) {
    // Both numbers count from the first step. The plain attack hits after 6 ticks and is over
    // after 14, so 8 ticks pass between hit and end; for the arrow, which needs no way there or
    // back, it is 5 and 12.
    const timing cases[] = {
        {"a plain attack: two empty groups, the way there, 0.6 s", acts(11), suffers(21, 100), 6, 14},
        {"who stands in front of the attacker feels it a tick later", acts(21), suffers(11, 100), 7, 14},
        {"an arrow flies from its place", acts(11, 802), suffers(21, 100), 5, 12},
        {"a stunned fighter's target waits for three seconds", stunned(acts(11)), suffers(21, 100), 14, 21},
    };
    for (const auto& [strWhat, attacker, target, nHit, nEnd] : cases) {
        SCOPED_TRACE(strWhat);
        battleWorld world;
        world.answer = [&](auto) { return written({hero()}, {monster()}, {{attacker, target}}); };
        world.toFirstStep();
        // The target begins with 1000 and loses 100, so 900 marks the tick of the hit. The limit
        // of 40 ticks keeps a fight that never hits from running on.
        const int n = world.until([&] { return world.hp(target.order.nOrder) == 900; }, 250ms, 40);
        EXPECT_EQ(n, nHit);
        // The second wait starts at the hit, so n is added to get the time since the first step.
        EXPECT_EQ(n + world.until([&] { return !world.isPlaying(); }, 250ms, 40), nEnd);
    }
}

// What the groups of a step do to the hit points.
TEST(BattleReplay, countsHitPoints) {
    // The attacker starts at 900, the target at 1000. A drain is taken from the target on top of
    // the hit: 1000 - 100 - 30 = 870, while the attacker gets 900 + 30 - 20 = 910. The cap comes
    // before the reflection: 900 + 150 is cut to 1000, then 20 off makes 980. Healing comes before
    // poison although the poison is listed first: 900 + 200 is cut to 1000, less 50 is 950; the
    // other way round it would be 1000.
    struct { const char* strWhat; std::function<void(stepEntry&, stepEntry&)> change; std::int64_t nAttacker, nTarget; bool bTargetLives; } const cases[] = {
        {"two hits, the second deadly", [](auto&, auto& t) { t.hutrs = {600, 500}, t.bloods = t.reflects = {0, 0}; }, 900, 0, false},
        {"what is drained heals, what is reflected hurts", [](auto&, auto& t) { t.bloods = {30}, t.reflects = {20}; }, 910, 870, true},
        {"drained hit points don't go above the maximum", [](auto&, auto& t) { t.bloods = {150}, t.reflects = {20}; }, 980, 750, true},
        {"buffs before poison", [](auto& a, auto&) { a.buffers1 = {{2, EPAI_HEALTH, 50, 1, 1}, {5, EPAI_HEALTH, 200, 0, 1}}; }, 950, 900, true},
        {"a higher maximum has room for the recovery", [](auto& a, auto&) { a.buffers1 = {{10, EPAI_HPMAX, 1200, 0, 1}}, a.recover = 250; }, 1150, 900, true},
        {"recovery", [](auto& a, auto&) { a.recover = 40; }, 940, 900, true},
        {"a first window heals", [](auto& a, auto&) { a.windows1 = {{404, EPAI_HEALTH, 60}}; }, 960, 900, true},
        {"a second one sets the hit points", [](auto& a, auto&) { a.windows2 = {{404, EPAI_HEALTH, 333}}; }, 333, 900, true},
        {"a counter-attack", [](auto&, auto& t) { t.windows2 = {{204, EPAI_FIGHT_BACK_VAL, 70}}; }, 830, 900, true},
        {"extra damage", [](auto& a, auto&) { a.windows2 = {{304, EPAI_ADD_HURT_VAL, 70}}; }, 900, 830, true},
        {"hits without a drain for each of them", [](auto&, auto& t) { t.hutrs = {50, 50}; }, 900, 900, true},
        {"a target that nobody knows", [](auto&, auto& t) { t.order = {77}; }, 900, 1000, true},
    };
    for (const auto& [strWhat, change, nAttacker, nTarget, bTargetLives] : cases) {
        SCOPED_TRACE(strWhat);
        battleWorld world;
        auto attacker = acts(11), target = suffers(21, 100);
        change(attacker, target);
        // The hero has lost a hundred before.
        world.answer = [&](auto) { return written({hero()}, {monster()}, {{acts(21), suffers(11, 100)}, {attacker, target}}); };
        // Without this wait the next one would end at once, as nothing plays yet.
        world.until([&] { return world.isPlaying(); });
        world.until([&] { return !world.isPlaying(); });
        EXPECT_EQ(world.hp(11), nAttacker);
        EXPECT_EQ(world.hp(21), nTarget);
        EXPECT_EQ(world.isAlive(21), bTargetLives);
    }
}

// Who watches sees a missile; who doesn't feels its hit at the same hit points.
TEST(BattleReplay, bringsEachHitOnce) {
    // A hit that came twice, or not at all, would show in the numbers. The hero falls to 500 and
    // drains 10 from each of two targets, which makes 520. The second target loses 100 and the
    // drained 10, which leaves 890.
    for (const bool bShown : {false, true}) {
        SCOPED_TRACE(bShown);
        battleWorld world;
        world.watch(bShown);
        auto first = suffers(21, 100), second = suffers(22, 100);
        first.bloods = second.bloods = {10};
        world.answer = [&](auto) { return written({hero()}, {monster(), monster()}, {{acts(21), suffers(11, 500)}, {acts(11, 802), first, second}}); };
        world.until([&] { return world.isPlaying(); });
        bool bArrow = false;
        world.until([&] {
            // The arrow exists for only part of the fight, so it is looked for at each step and
            // remembered once seen.
            bArrow |= std::ranges::any_of(world.one.host.scene.objects, [](const auto& item) { return item.second.strFile == "eft_arrow"; });
            return !world.isPlaying();
        });
        EXPECT_EQ(bArrow, bShown);
        EXPECT_EQ(world.hp(11), 520);
        EXPECT_EQ(world.hp(22), 890);
        EXPECT_EQ(world.count("使用 #{&C{1 133 14}C&箭雨}#"), 1);
    }
}

// A skill on friends only has nobody to fly to; the step ends all the same.
TEST(BattleReplay, endsWithoutAFlight) {
    battleWorld world;
    world.watch();
    auto friendly = suffers(12, 100);
    world.answer = [&](auto) { return written({hero(), hero()}, {monster()}, {{acts(21), suffers(12, 300)}, {acts(11, 801), friendly}}); };
    world.until([&] { return world.isPlaying(); });
    // The limit is 3000 steps of 10 ms, thirty seconds. A wait that uses them all up means that
    // the step hangs.
    EXPECT_LT(world.until([&] { return !world.isPlaying(); }, 10ms, 3000), 3000);
    // On a friend the same entry heals: the monster's blow leaves 700 of 1000, and the skill adds
    // 100.
    EXPECT_EQ(world.hp(12), 800);
}

TEST(BattleReplay, standsStillUnderABanner) {
    for (const bool bShown : {false, true}) {
        battleWorld world;
        world.watch(bShown);
        world.answer = [&](auto) { return written({hero()}, {monster()}, {{acts(11, 602), suffers(21, 100)}}); };
        world.toFirstStep();
        // The banner costs two ticks, half a second, and only those who watch pay for it: without
        // it the hit comes after 7 ticks.
        EXPECT_EQ(world.until([&] { return world.hp(21) == 900; }, 250ms, 40), bShown ? 9 : 7) << bShown;
        EXPECT_EQ(world.one.sees("ui_dazhao/Text_2"), bShown);
    }
}

// The target gets buff 2 while no figure stands for it, so its effect has to be put on when the
// page opens and the figure is made. The second blow keeps the fight running meanwhile.
TEST(BattleReplay, keepsFiguresAcrossPages) {
    battleWorld world;
    auto target = suffers(21, 100);
    target.buffers2 = {2};
    world.answer = [&](auto) { return written({hero()}, {monster()}, {{acts(11), target}, {acts(11), suffers(21, 100)}}); };
    world.until([&] { return world.isPlaying(); });
    // Looks the figure up anew on each call, because opening and leaving the page adds and removes
    // objects; null means that there is none.
    const auto figure = [&](std::string_view strFile) {
        const auto& tObjects = world.one.host.scene.objects;
        const auto it = std::ranges::find_if(tObjects, [&](const auto& item) { return item.second.strFile == strFile; });
        return it == tObjects.end() ? nullptr : &it->second;
    };
    EXPECT_FALSE(figure("gw002.sklxml"));
    world.until([&] { return world.hp(21) == 900; });
    world.watch();
    ASSERT_TRUE(figure("gw002.sklxml"));
    EXPECT_TRUE(figure("gw002.sklxml")->effects.contains("eft_venom"));
    EXPECT_EQ(figure("gw002.sklxml")->yaw, 0);
    ASSERT_TRUE(figure("js_tiewei.sklxml"));
    EXPECT_FALSE(figure("js_tiewei.sklxml")->units.empty());
    world.watch(false);
    EXPECT_FALSE(figure("gw002.sklxml"));
}

TEST(BattleReplay, announcesAcrossTheField) {
    battleWorld world;
    world.watch();
    getBattleLogic()->popText("来了", 2);
    // A function, since the text moves and each call must read the place it has now. A smaller x
    // later means that it runs to the left.
    const auto x = [&] { return world.one.host.widgets.onScreen(world.one.host.widgets.findPath("ui1_1_xiaotianbian2")).x; };
    const double nStart = x();
    world.one.pass(0.5);
    EXPECT_LT(x(), nStart);
    EXPECT_TRUE(world.one.sees("ui1_1_xiaotianbian2"));
    // At 0.5 s the text is still on its way; 1.1 s after the start it has to be gone.
    world.one.pass(0.6);
    EXPECT_FALSE(world.one.sees("ui1_1_xiaotianbian2"));
}

TEST(BattleReplay, goesAsFastAsItIsTold) {
    battleWorld world;
    // The scale stretches time, so a smaller one is faster. It is held at 0.125 or more, and 0
    // doesn't stop the fight or make it endless.
    setTimeScale(0);
    EXPECT_EQ(getTimeScale(), 0.125) << "the fastest";
    setTimeScale(0.5);
    world.answer = [&](auto) { return written({hero()}, {monster()}, {{acts(11), suffers(21, 1000)}}); };
    world.toFirstStep();
    // At the normal pace such an attack takes 14 ticks, as takesItsTime shows; half the scale must
    // need fewer. The blow of 1000 kills the monster.
    EXPECT_LT(world.until([&] { return !world.isPlaying(); }, 250ms, 40), 14);
    EXPECT_FALSE(world.isAlive(21));
}

TEST(BattleReplay, changesASingleFigure) {
    battleWorld world;
    world.watch();
    world.answer = [&](auto) { return written({hero()}, {monster()}, {{acts(11), suffers(21, 1000)}}); };
    world.until([&] { return world.isPlaying(); });
    auto& body = getBattleLogic()->getActorWithOrder({21})->helper;
    // Asks the scene by the body's present id each time instead of keeping a reference, so it also
    // holds if a new actor id brings a new object.
    const auto figure = [&]() -> const object& { return world.one.host.scene.at(body.getObject().id()); };
    body.setActorId(2001);
    EXPECT_EQ(body.getActorId(), 2001);
    EXPECT_EQ(figure().strFile, "gw001.sklxml");
    // The new unit takes the place of those the figure had; it isn't added to them.
    body.replaceAvatarUnit("gw_head_1");
    EXPECT_EQ(figure().units, std::vector<std::string>{"gw_head_1"});

    world.until([&] { return !world.isAlive(21); });
    // The body doesn't fade at the moment of death but must have begun to within half a second.
    EXPECT_FALSE(body.isFadeout());
    world.one.pass(0.5);
    EXPECT_TRUE(body.isFadeout());
}
