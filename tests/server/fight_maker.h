/*
 * Draws random parties of one to five fighters for two sides and lets them fight by the game's own
 * tables. The generator starts from a fixed seed and runs on from fight to fight, so with
 * unchanged tables a new maker yields the same series on each run. Adding, removing or reordering
 * a draw changes the fights that come after it.
 */
#pragma once
#include "server/attributes.h"
#include "server/fight.h"
#include "tests/kit/source_folder.h"

// Makes fights as the game server does, between anybody: up to five a side, with any skills of the game, so that all of them meet.
class fightMaker {
public:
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
        one.attributes.suckBloodRate = draw(3) * 0.1;
        one.attributes.dmgReverseRate = draw(3) * 0.1;
        one.attributes.recoveryHPRate = draw(3) * 0.04;
        one.look.HP = one.attributes.maxHP;
        std::vector<int> tSkills;
        // Skills that have a trigger entry are left out here; triggers are drawn further down,
        // each with a chance of one in four.
        for (const auto& [nId, rule] : tables.skills.all())
            if (!tables.triggers.get_data(nId)) tSkills.push_back(nId);
        for (int i = 0; i < 5; ++i) one.skills.push_back(tSkills[draw(static_cast<int>(tSkills.size()))]);
        one.nMainSkill = one.skills[draw(5)];
        one.bInOrder = draw(4) == 0;
        for (const auto& [nId, rule] : tables.triggers.all())
            if (draw(4) == 0) one.triggers.push_back(nId);
        return one;
    }

    const serverTables& tables = serverTables::of(sourceFolder());
    std::mt19937 random{7};
};
