// Fights as the game server makes them, with all that it knows: whoever watches, and whoever doesn't, sees them end as it says.
#include "server/attributes.h"
#include "server/fight.h"
#include "tests/battle/battle_world.h"
#include "tests/kit/source_folder.h"

namespace {

struct fightMaker {
    // Five against five, or fewer, with any skills of the game.
    fightResult make() {
        fightSides sides;
        for (int i : {0, 1})
            for (int n = 1 + draw(5); n > 0; --n) sides[i].push_back(anybody(i));
        return fight(tables, sides, random);
    }

private:
    int draw(int n) { return static_cast<int>(random() % n); }
    fighterData anybody(int nSide) {
        fighterData one{.look = {.nType = nSide == 0 ? 1 : 2, .nActorId = 1 + draw(6), .nRaceId = 1 + draw(6), .Name = "某人", .Level = 1 + draw(60)}};
        one.attributes = monsterAttributes(tables, 2001 + draw(4), one.look.Level);
        one.attributes.suckBloodRate = draw(3) * 0.1, one.attributes.dmgReverseRate = draw(3) * 0.1, one.attributes.recoveryHPRate = draw(3) * 0.04;
        one.look.HP = one.attributes.maxHP;
        std::vector<int> tSkills;
        for (const auto& [nId, rule] : tables.skills.all())
            if (!tables.triggers.get_data(nId)) tSkills.push_back(nId);
        for (int i = 0; i < 5; ++i) one.skills.push_back(tSkills[draw(static_cast<int>(tSkills.size()))]);
        one.nMainSkill = one.skills[draw(5)];
        for (const auto& [nId, rule] : tables.triggers.all())
            if (draw(4) == 0) one.triggers.push_back(nId);
        return one;
    }

    const serverTables tables{sourceFolder()};
    std::mt19937 random{7};
};

} // namespace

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
