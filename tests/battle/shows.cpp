// What flies and floats over the battlefield.
#include "tests/battle/battle_world.h"

#include <algorithm>

namespace {

struct shownField : battleWorld {
    shownField() { watch(); }
    // The layouts of that name that are shown now.
    std::vector<int> shown(std::string_view strLayout) const {
        // Only the direct children of the root are looked at, so a layout of the same name inside
        // a window isn't counted.
        std::vector<int> tShown;
        for (const int w : one.host.widgets.family(-1).children)
            if (one.host.widgets.at(w).strName == strLayout && one.host.widgets.at(w).bVisible) tShown.push_back(w);
        return tShown;
    }
    rect place(int w) const { return one.host.widgets.onScreen(w); }
};

battleRecord lootOf(std::vector<std::int64_t> tSold) {
    battleInfo log;
    // The list is optional: it must exist before anything is pushed, and with no finds it is there
    // but empty.
    log.equips.emplace();
    for (const auto nGold : tSold) log.equips->push_back({.SellGold = nGold});
    return std::make_shared<const battleInfo>(log);
}

} // namespace

TEST(BattleShows, coinsFlyToThePurse) {
    shownField field;
    // The upper bounds belong to the smaller heap: 100 gold still gives 5 coins, 101 gives 10, and
    // 3000 gives 40 where 3001 gives 80.
    struct { std::int64_t nGold; std::size_t nCoins; } const cases[] = {{100, 5}, {101, 10}, {500, 10}, {1000, 20}, {3000, 40}, {3001, 80}};
    for (const auto& [nGold, nCoins] : cases) {
        sendEvent(BattlePickStart{nGold, lootOf({})});
        EXPECT_EQ(field.shown("wz_jb").size(), nCoins);
        // Just before the full second the coins are close to the purse, and 0.01 s later they are
        // gone. That also clears the field for the next case, whose count would otherwise include
        // them.
        field.one.pass(0.99);
        for (const int w : field.shown("wz_jb")) {
            const auto at = field.place(w);
            EXPECT_NEAR(at.x + at.w / 2, 125, 20);
            EXPECT_NEAR(at.y + at.h / 2, 314, 20);
        }
        field.one.pass(0.01);
        EXPECT_TRUE(field.shown("wz_jb").empty());
    }
}

TEST(BattleShows, findsFollowTheCoinsIntoTheBag) {
    shownField field;
    // Of the three finds, the one with a selling price of 50 is left out, so two are shown.
    sendEvent(BattlePickStart{10, lootOf({0, 50, 0})});
    EXPECT_EQ(field.shown("wz_wp").size(), 2u);                  // what was sold stays behind
    field.one.pass(1);
    // The first find reaches the bag about 1.59 s after the start, has vanished by 1.9 s, and the
    // second by 2.06 s. So they fly one after the other.
    field.one.pass(0.59);
    const auto first = field.place(field.shown("wz_wp").front());
    EXPECT_NEAR(first.x + first.w / 2, 320, 3);
    EXPECT_NEAR(first.y + first.h / 2, 480, 3);
    field.one.pass(0.31);
    EXPECT_EQ(field.shown("wz_wp").size(), 1u);
    field.one.pass(0.16);
    EXPECT_TRUE(field.shown("wz_wp").empty());

    sendEvent(BattlePickStart{10, lootOf({0})});
    // Leaving the page takes away what is still in the air, not only what would come later.
    field.watch(false);
    EXPECT_TRUE(field.shown("wz_jb").empty() && field.shown("wz_wp").empty());
    sendEvent(BattlePickStart{10, lootOf({0})});                 // nobody is looking
    EXPECT_TRUE(field.shown("wz_jb").empty() && field.shown("wz_wp").empty());
}

TEST(BattleShows, numbersFollowEachOther) {
    shownField field;
    field.until([&] { return field.isPlaying(); });
    auto& body = getBattleLogic()->getActorWithOrder({21})->helper;
    // All three are handed over at the same moment; the body has to space them out itself.
    for (int i = 1; i <= 3; ++i) body.onAddText(EAPTT_HP_NORMAL, -i);
    std::string strSeen;                                         // at each tenth of a second
    for (int i = 0; i < 22; ++i) {
        // The first step is half as long, so the looks fall at 0.05 s, 0.15 s and so on, between
        // the tenths where numbers come and go.
        field.one.pass(i == 0 ? 0.05 : 0.1);
        strSeen += std::to_string(field.shown("wz_a").size());
    }
    // Fits numbers that start half a second apart and last one second each: one up to 0.5 s, two
    // up to 1.5 s, one up to 2 s, then none.
    EXPECT_EQ(strSeen, "1111122222222221111100");
}
