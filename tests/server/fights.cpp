/*
 * Plays up to 600 random fights and checks that the log alone leads to the hit points that the
 * fight itself reported. A replay starts both sides at the hit points in the log, then takes the
 * steps in order: it plans changes, shows them and marks the dead at the end of the step. Planned
 * and shown values are kept apart because a bound can move between the two.
 */
#include "tests/server/fight_maker.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

// One fighter's hit points as a replay moves them: all changes of a step are planned when it begins, each within the bounds of
// that moment, and then shown one by one.
struct replayedFighter {
    std::int64_t nHp = 0, nMax = 0, nPlanned = 0, nPlannedMax = 0;
    bool bDead = false;

    void begin() { nPlanned = std::min(nHp, nMax), nPlannedMax = nMax; }
    // Returns the part of the change that fits between zero and the planned maximum. With 90 of
    // 100 planned, plan(30) returns 10, and a plan(-30) after it counts from 100.
    std::int64_t plan(std::int64_t n) {
        const auto nBefore = nPlanned;
        nPlanned = std::clamp<std::int64_t>(nPlanned + n, 0, nPlannedMax);
        return nPlanned - nBefore;
    }
    void show(std::int64_t n) { nHp = std::clamp<std::int64_t>(nHp + n, 0, nMax); }
};

class replayedFight {
public:
    explicit replayedFight(const battleInfo& log) {
        for (int i : {0, 1})
            for (const auto& actor : log.actors[i]) {
                EXPECT_GT(actor.HP, 0);
                sides[i].push_back({actor.HP, actor.HP});
            }
        for (const auto& step : log.detail) play(step);
    }
    std::array<std::vector<replayedFighter>, 2> sides;

private:
    replayedFighter& at(actorOrder order) { return sides.at(order.side() - 1).at(order.slot() - 1); }

    void play(const battleStep& step) {
        std::vector<actorOrder> orders;
        for (const auto& entry : step) {
            EXPECT_EQ(std::ranges::count(orders, entry.order), 0) << "twice in a step";
            EXPECT_FALSE(at(entry.order).bDead) << "the dead take no part";
            orders.push_back(entry.order);
            at(entry.order).begin();
        }
        const auto& own = step.front();
        auto& me = at(own.order);

        std::vector<std::int64_t> buffs, hurts;
        for (int nType : {0, 1})
            for (const auto& buff : own.buffers1)
                if (buff.nBufferType == nType && buff.nAttriId == EPAI_HEALTH) buffs.push_back(me.plan(nType == 0 ? buff.nValue : -buff.nValue));
        // A new maximum sets the bounds for the skill and the recovery planned next, while the
        // buffs above were planned under the old one.
        for (const auto& window : own.windows1)
            if (window.nAttriId == EPAI_HPMAX) me.nPlannedMax = window.nValue;
        const auto nSkill = me.plan(own.skills.nValue), nRecover = me.plan(own.recover);
        for (const auto n : buffs) me.show(n);
        for (const auto& window : own.windows1) {
            if (window.nAttriId == EPAI_HPMAX) me.nMax = window.nValue;
            else me.show(window.nValue);
        }
        me.show(nSkill);

        // What comes back to the one who acts is summed up and shown after the last target. A hit
        // of 30 with 5 in bloods and 2 in reflects costs an enemy 35 and turns 3, if no bound cuts
        // it.
        std::int64_t nTurned = 0;
        for (std::size_t i = 1; i < step.size(); ++i) {
            const auto& entry = step[i];
            const bool bFriend = entry.order.side() == own.order.side();
            ASSERT_TRUE(entry.hutrs.size() == entry.bloods.size() && entry.hutrs.size() == entry.reflects.size());
            auto& one = at(entry.order);
            for (std::size_t n = 0; n < entry.hutrs.size(); ++n) one.show(one.plan(bFriend ? entry.hutrs[n] : -entry.hutrs[n] - entry.bloods[n]));
            for (std::size_t n = 0; n < entry.hutrs.size() && !bFriend; ++n) nTurned += me.plan(entry.bloods[n]) + me.plan(-entry.reflects[n]);
        }
        me.show(nTurned);
        if (!own.windows2.empty() || (step.size() > 1 && !step[1].windows2.empty())) {
            ASSERT_EQ(step.size(), 2u) << "only a fight of two has these";
            for (const auto& window : own.windows2) at(step[1].order).show(-window.nValue);
            for (const auto& window : step[1].windows2) me.show(-window.nValue);
            EXPECT_GT(me.nHp, 0) << "a counter-attack never kills";
            // If the one who acts has no windows2, the other may already be dead from the hit. Hit
            // points never fall below zero, so -1 lets that pass.
            EXPECT_GT(at(step[1].order).nHp, own.windows2.empty() ? -1 : 0);
        }
        for (const auto& entry : step) at(entry.order).bDead = at(entry.order).nHp <= 0;
        // The recovery was planned before the hits but is shown last, and one who died in this
        // step gets none.
        if (!me.bDead) me.show(nRecover);
    }
};

} // namespace

TEST(Fight, isReplayedToTheSameEnd) {
    fightMaker maker;
    for (int n = 0; n < 600 && !testing::Test::HasFailure(); ++n) {
        const auto result = maker.make();
        const replayedFight replay(result.log);
        for (int i : {0, 1}) {
            // When Win equals a side's index, that side has lost and all its fighters must be
            // dead.
            const bool bLost = result.log.result.Win == i;
            for (std::size_t k = 0; k < result.hp[i].size(); ++k) {
                EXPECT_EQ(replay.sides[i][k].nHp, result.hp[i][k]) << "fight " << n;
                EXPECT_TRUE(!bLost || replay.sides[i][k].bDead);
            }
        }
    }
}
