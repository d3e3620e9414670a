// Fights as the game server makes them, with all that it knows: whoever watches, and whoever doesn't, sees them end as it says.
#include "tests/battle/battle_world.h"
#include "tests/server/fight_maker.h"

TEST(RealFights, endAsTheServerSays) {
    battleWorld world;
    fightMaker maker;
    fightResult made;
    world.answer = [&](auto) { return made = maker.make(), writtenFight{made.log}; };
    for (int nFight = 0; nFight < 30 && !testing::Test::HasFailure(); ++nFight) {
        SCOPED_TRACE(nFight);
        world.watch(nFight % 3 != 0);
        world.until([&] { return world.isPlaying(); });
        int n = 0;                                               // every third is watched now and then
        world.until([&] {
            if (nFight % 3 == 2 && ++n % 137 == 0) world.watch(!getBattleLogic()->isVisible());
            return !world.isPlaying();
        });
        for (int i : {0, 1})
            for (std::size_t k = 0; k < made.hp[i].size(); ++k) {
                const int nOrder = static_cast<int>((i + 1) * 10 + k + 1);
                EXPECT_EQ(world.hp(nOrder), made.hp[i][k]) << nOrder;
                EXPECT_EQ(world.isAlive(nOrder), made.hp[i][k] > 0) << nOrder;
            }
    }
}
