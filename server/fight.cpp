/*
 * Plays a fight between two sides to its end in one call and logs each turn as a step for the
 * replay. The sides' data become fighters with health and buffs of their own, who act slot by
 * slot, the first side ahead in each slot. A turn settles the buffs, then may set off triggers,
 * chooses a skill and its targets, and helps or strikes; each stage changes the fighters and
 * writes its numbers into the same step. Rising tiredness and the last round push long fights to a
 * decision. Chance comes only from the caller's generator, so the same state and sides give the
 * same fight.
 */
#include "server/fight.h"

#include "logic/data/battle/buff_data.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

// A fighter has one of these for each buff id; a repeated buff renews it. The turns count down on
// the carrier's own turns.
struct carriedBuff {
    int nBuffId = 0, nTurns = 0, nLayers = 1;
};

struct fighter {
    // The order holds side and slot in one number: 23 is the third fighter of side 2.
    fighter(const fighterData& data, int nSide, int nSlot) : data(&data), order{nSide * 10 + nSlot}, nHp(data.look.HP), nMax(data.look.HP) {}

    // Points into the sides given to fight(), which must outlive the run.
    const fighterData* data;
    actorOrder order;
    // gain and lose keep nHp between 0 and nMax. triggerBefore may raise nMax during the fight.
    std::int64_t nHp, nMax;
    // What counter-attacks and reflection may still take in the running step. Nobody dies of his own attack, nor lives by what
    // the same step gives him: the replay adds it up in another order.
    std::int64_t nRisk = 0;
    std::vector<carriedBuff> buffs{};
    // The round in which the main skill is due; 0 until the first draw.
    int nMainRound = 0;

    bool lives() const { return nHp > 0; }
    bool has(int nBuffId) const { return std::ranges::count(buffs, nBuffId, &carriedBuff::nBuffId) > 0; }
    int level() const { return data->look.Level; }
    const player_attribute& attributes() const { return data->attributes; }

    // Both give what has really changed.
    std::int64_t gain(std::int64_t n) { return n = std::clamp<std::int64_t>(n, 0, nMax - nHp), nHp += n, n; }
    std::int64_t lose(std::int64_t n) { return n = std::clamp<std::int64_t>(n, 0, nHp), nHp -= n, n; }
    // Limited by nRisk as well as by health, and used up across all hits of the step.
    std::int64_t risk(std::int64_t n) { return n = std::clamp<std::int64_t>(n, 0, nRisk), nRisk -= n, lose(n); }
};

constexpr int nTiredAfter = 8;     // rounds; from then on blows land harder and nothing heals as before
constexpr int nLastRound = 40;     // whoever is hit then, falls
constexpr int nMainSkillRounds = 5;
constexpr int nMostLayers = 3;

class fightField {
public:
    fightField(const serverTables& tables, const fightSides& sides, std::mt19937& random) : tables(tables), random(random) {
        for (int nSide : {1, 2})
            for (const auto& data : sides[nSide - 1]) {
                result.log.actors[nSide - 1].push_back(data.look);
                // Slots count from 1. The teams don't grow after this, which keeps the fighter
                // pointers of a turn valid.
                teams[nSide - 1].emplace_back(data, nSide, static_cast<int>(teams[nSide - 1].size()) + 1);
            }
    }

    fightResult run() {
        while (isUndecided()) {
            ++result.nRounds;
            // Each round asks again before every turn, as a turn may end the fight. If a side is
            // empty from the start, no round is played.
            for (std::size_t nSlot = 0; nSlot < 5; ++nSlot)
                for (auto& team : teams)
                    if (nSlot < team.size() && team[nSlot].lives() && isUndecided()) turn(team[nSlot]);
        }
        result.log.result.Win = std::ranges::any_of(teams[0], &fighter::lives);
        for (int i : {0, 1})
            for (const auto& one : teams[i]) result.hp[i].push_back(one.nHp);
        // The result is moved out, so a field can run only once.
        return std::move(result);
    }

private:
    bool isUndecided() const { return std::ranges::all_of(teams, [](const auto& team) { return std::ranges::any_of(team, &fighter::lives); }); }
    double draw(double fFrom, double fTo) { return std::uniform_real_distribution(fFrom, fTo)(random); }
    bool happens(double fChance) { return draw(0, 1) < fChance; }
    // 1 up to round 8, 1.25 in round 9, 1.5 in round 10 and 9 in round 40.
    double tiredness() const { return 1 + 0.25 * std::max(result.nRounds - nTiredAfter, 0); }

    // ---- One fighter's turn, in the order in which the replay plays it

    void turn(fighter& me) {
        battleStep step;
        step.reserve(6);                     // the entries are referred to while more are added
        auto& own = step.emplace_back(stepEntry{.round = result.nRounds, .order = me.order});
        // Read before the buffs are settled, which may remove the dizziness: its last turn still
        // costs him this one.
        const bool bDizzy = me.has(BUFF_DIZZY_ID);
        settleBuffs(me, own);
        if (me.lives() && !bDizzy) {
            // With 500 health, counter-attacks and reflection can take 499 in this step, however
            // much he heals meanwhile.
            me.nRisk = me.nHp - 1;
            triggerBefore(me, own);
            act(me, step);
        }
        // Logged even when he is dizzy or has just died of a buff; the step then has only his own
        // entry.
        result.log.detail.push_back(std::move(step));
    }

    // What helps comes first, then what harms.
    void settleBuffs(fighter& me, stepEntry& own) {
        for (const int nType : {0, 1})
            for (const auto& buff : me.buffs) {
                const auto* pRule = tables.buffs.get_data(buff.nBuffId);
                if (!pRule || pRule->nType != nType) continue;
                std::int64_t nValue = pRule->nValue;
                if (pRule->nAttrId == EPAI_HEALTH) {
                    // A percentage of the maximum for each layer: 3 percent of 2000 with 2 layers
                    // is 120. In round 9 tiredness cuts a healing of 120 to 96, while harm stays
                    // whole.
                    nValue = std::max<std::int64_t>(me.nMax * nValue * buff.nLayers / 100, 1);
                    nValue = nType == 0 ? me.gain(static_cast<std::int64_t>(static_cast<double>(nValue) / tiredness())) : me.lose(nValue);
                }
                // Buffs on other attributes are only reported here; they work through buffShare
                // when a value is needed.
                own.buffers1.push_back({buff.nBuffId, pRule->nAttrId, nValue, nType, buff.nLayers});
            }
        // Counted down after they have worked, so a health buff of 2 turns works twice.
        for (auto& buff : me.buffs) --buff.nTurns;
        std::erase_if(me.buffs, [](const auto& buff) { return buff.nTurns <= 0; });
    }

    void triggerBefore(fighter& me, stepEntry& own) {
        forTriggers(me, 1, [&](int nSkillId, const triggerRule& rule) {
            std::int64_t nValue = 0;
            if (rule.nAttrId == EPAI_HEALTH) {
                nValue = me.gain(share(me.nMax, rule.nPercent));
            } else if (rule.nAttrId == EPAI_HPMAX && me.nMax < me.data->look.HP * 3 / 2) {
                // Logs the new maximum, not the increase. It grows by shares of the starting
                // health until one and a half times that is reached: 1000 with 20 percent goes to
                // 1200, 1400 and 1600, then stops.
                nValue = me.nMax += share(me.data->look.HP, rule.nPercent);
            }
            if (nValue > 0) own.windows1.push_back({nSkillId, rule.nAttrId, nValue});
        });
    }

    void act(fighter& me, battleStep& step) {
        static constexpr skillRule plainAttack;
        auto& own = step.front();
        const int nSkillId = chooseSkill(me);
        // chooseSkill gives 0 or a skill that has a rule, so the row can be used unchecked.
        const auto& rule = nSkillId ? *tables.skills.get_data(nSkillId) : plainAttack;
        own.skills.nSkillId = nSkillId;
        own.bMainSkill = nSkillId != 0 && nSkillId == me.data->nMainSkill;

        const auto targets = chooseTargets(me, rule);
        const bool bFriends = rule.eTarget != skillRule::oneEnemy && rule.eTarget != skillRule::allEnemies;
        if (bFriends)
            for (auto* pFriend : targets) help(me, *pFriend, rule, step);
        // Comes after helping and before striking, and the log must keep to that order.
        own.recover = me.gain(static_cast<std::int64_t>(static_cast<double>(me.nMax) * me.attributes().recoveryHPRate / tiredness()));
        if (!bFriends)
            for (auto* pEnemy : targets) strike(me, *pEnemy, rule, step);
        // help() has already given the buff when he was a target himself, which bTarget shows.
        if (rule.nBuffTarget == 1 && !own.bTarget) giveBuff(me, own, rule.nBuffId);
        // This also holds for a skill against all enemies when one is left; step[1] is then his
        // entry.
        if (!bFriends && targets.size() == 1 && step[1].bHit) triggerAfter(me, *targets.front(), step);
    }

    // Counter-attacks and extra damage: both need a fight of two, and leave the other alive.
    void triggerAfter(fighter& me, fighter& enemy, battleStep& step) {
        if (!enemy.lives()) return;
        forTriggers(me, 2, [&](int nSkillId, const triggerRule& rule) {
            if (rule.nAttrId != EPAI_ADD_HURT_VAL || enemy.nHp < 2) return;
            // Leaves at least 1: against 30 health, a share of 50 takes 29.
            step[0].windows2.push_back({nSkillId, rule.nAttrId, enemy.lose(std::min(share(attackOf(me), rule.nPercent), enemy.nHp - 1))});
        });
        // Also true when this very blow has made him dizzy, so he doesn't strike back.
        if (enemy.has(BUFF_DIZZY_ID)) return;
        forTriggers(enemy, 2, [&](int nSkillId, const triggerRule& rule) {
            if (rule.nAttrId != EPAI_FIGHT_BACK_VAL) return;
            if (const auto nValue = me.risk(share(attackOf(enemy), rule.nPercent)); nValue > 0) step[1].windows2.push_back({nSkillId, rule.nAttrId, nValue});
        });
    }

    // Each trigger of the window is drawn for on its own, so several may go off in one turn.
    template <class F> void forTriggers(const fighter& one, int nWindow, F f) {
        for (const int nSkillId : one.data->triggers)
            if (const auto* pRule = tables.triggers.get_data(nSkillId); pRule && pRule->nWindow == nWindow && happens(pRule->nChance / 100.0)) f(nSkillId, *pRule);
    }

    // ---- What to do, and to whom

    int chooseSkill(fighter& me) {
        const auto& tSkills = me.data->skills;
        if (tSkills.empty()) return 0;
        // With three skills, round 4 begins again with the first. One that isn't needed gives way
        // to a plain attack, not to the next skill.
        if (me.data->bInOrder) return usable(me, tSkills[static_cast<std::size_t>(result.nRounds - 1) % tSkills.size()]);
        // Rounds go in blocks of five: in round 7 the block starts at 6 and the draw gives 6 to
        // 10. If he was dizzy before, the drawn round may already be past, and the main skill is
        // left out of this block.
        if (const int nFirst = (result.nRounds - 1) / nMainSkillRounds * nMainSkillRounds + 1; me.nMainRound < nFirst)
            me.nMainRound = nFirst + static_cast<int>(random() % nMainSkillRounds);
        if (me.nMainRound == result.nRounds && usable(me, me.data->nMainSkill)) return me.data->nMainSkill;
        return usable(me, tSkills[random() % tSkills.size()]);
    }

    // The skill, or a plain attack when nobody needs it.
    int usable(const fighter& me, int nSkillId) const {
        const auto* pRule = tables.skills.get_data(nSkillId);
        if (!pRule) return 0;
        // Healing is needed by someone who has lost health, a mere buff by someone who doesn't
        // carry it.
        const auto isNeeded = [&](const fighter& one) {
            return one.lives() && (pRule->nPower > 0 ? one.nHp < one.nMax : !one.has(pRule->nBuffId));
        };
        switch (pRule->eTarget) {
        case skillRule::self: return isNeeded(me) ? nSkillId : 0;
        case skillRule::weakestFriend:
        case skillRule::allFriends: return std::ranges::any_of(team(me), isNeeded) ? nSkillId : 0;
        default: return nSkillId;
        }
    }

    std::vector<fighter*> chooseTargets(fighter& me, const skillRule& rule) {
        if (rule.eTarget == skillRule::self) return {&me};
        const bool bEnemies = rule.eTarget == skillRule::oneEnemy || rule.eTarget == skillRule::allEnemies;
        std::vector<fighter*> targets;
        // Equal truth values pick the second team: side 1 against enemies, or side 2 among
        // friends.
        for (auto& one : teams[bEnemies == (me.order.side() == 1)])
            if (one.lives()) targets.push_back(&one);
        // The list isn't empty: a turn begins only while both sides live, and until now only the
        // fighter himself could have lost health.
        if (rule.eTarget == skillRule::oneEnemy) return {targets[random() % targets.size()]};
        // Weakest by share, not by amount: 300 of 1000 comes before 200 of 400.
        if (rule.eTarget == skillRule::weakestFriend) return {*std::ranges::min_element(targets, {}, [](const auto* p) { return static_cast<double>(p->nHp) / static_cast<double>(p->nMax); })};
        return targets;
    }

    // ---- What comes of it

    void help(fighter& me, fighter& one, const skillRule& rule, battleStep& step) {
        // With attack 400 and power 150 this heals 600, in round 10 only 400, and no more than is
        // missing.
        const auto nHealed = rule.nPower > 0 ? one.gain(share(attackOf(me), rule.nPower / tiredness())) : 0;
        // Helping himself adds no entry; the numbers go into his own, which stands first.
        if (&one == &me) {
            step[0].bTarget = true;
            step[0].skills.nValue = nHealed;
            giveBuff(me, step[0], rule.nBuffId);
            return;
        }
        auto& entry = step.emplace_back(stepEntry{.order = one.order, .bTarget = nHealed > 0, .bHit = nHealed > 0});
        if (nHealed > 0) entry.hutrs = {nHealed}, entry.bloods = {0}, entry.reflects = {0};
        if (rule.nBuffTarget == 2) giveBuff(one, entry, rule.nBuffId);
    }

    void strike(fighter& me, fighter& enemy, const skillRule& rule, battleStep& step) {
        auto& entry = step.emplace_back(stepEntry{.order = enemy.order, .bTarget = true});
        const auto &mine = me.attributes(), &its = enemy.attributes();
        const double fScale = 100 + 12 * me.level();              // what a point of a value is worth fades with the level
        const bool bLast = result.nRounds >= nLastRound;
        // At level 25 the scale is 400, so 40 points of hit above dodge add 0.1. From the last
        // round on, every blow lands.
        entry.bHit = bLast || happens(std::clamp(0.92 + mine.hitRate + (static_cast<double>(mine.hitVal) - changed(enemy, EPAI_DODGEVAL, its.dodgeVal)) / fScale, 0.4, 1.0));
        if (!entry.bHit) return;
        entry.bStrike = happens(std::clamp(0.05 + mine.critRate + static_cast<double>(mine.critVal - its.toughVal) / fScale / 2, 0.0, 0.6));
        entry.bBlock = happens(std::clamp(its.blockRate + static_cast<double>(its.blockVal) / fScale / 2, 0.0, 0.5));

        const double fArmor = std::max(changed(enemy, EPAI_ARMORVAL, its.armorVal) - static_cast<double>(mine.sunderVal), 0.0);
        // Armour equal to the scale halves the damage. Avoidance can take off 80 percent at most,
        // however many buffs add to it.
        double fFactor = rule.nPower / 100.0 * fScale / (fScale + fArmor) * (1 + mine.dmgAddRate) * std::max(1 - its.dmgAvoidRate - buffShare(enemy, EPAI_DMGAVOID_RATE), 0.2) * tiredness();
        if (entry.bStrike) fFactor *= 1.5 + mine.critStrength;
        if (entry.bBlock) fFactor *= std::max(0.6 - its.blockStrength, 0.2);
        // Critical and block are drawn once for all hits, but the attack is drawn anew for each.
        // It stops when the enemy falls.
        for (int nHit = 0; nHit < rule.nHits && enemy.lives(); ++nHit) {
            const auto nDamage = bLast ? enemy.nHp : std::max<std::int64_t>(std::llround(static_cast<double>(attackOf(me)) * fFactor), 1);
            const auto nDrained = me.gain(std::min(share(nDamage, mine.suckBloodRate * 100), nDamage));
            enemy.lose(nDamage);
            // The damage is logged in two parts: of 500 with 80 drained, 420 stand here and 80 in
            // bloods. At full health nothing is drained.
            entry.hutrs.push_back(nDamage - nDrained);
            entry.bloods.push_back(nDrained);
            entry.reflects.push_back(me.risk(share(nDamage, its.dmgReverseRate * 100)));
        }
        if (rule.nBuffTarget == 2 && enemy.lives() && happens(0.8 - its.combatRate)) giveBuff(enemy, entry, rule.nBuffId);
    }

    void giveBuff(fighter& one, stepEntry& entry, int nBuffId) {
        const auto* pRule = tables.buffs.get_data(nBuffId);
        if (!pRule) return;
        entry.buffers2.push_back(nBuffId);
        auto it = std::ranges::find(one.buffs, nBuffId, &carriedBuff::nBuffId);
        // Begins with 0 layers, as the line for the layers below adds the first.
        if (it == one.buffs.end()) it = one.buffs.insert(it, {nBuffId, 0, 0});
        // A repeated buff starts its turns again rather than adding to them.
        it->nTurns = pRule->nTurns;
        // Health buffs go 1, 2, 3 and stay at 3; others keep a single layer.
        it->nLayers = std::min(it->nLayers + 1, pRule->nAttrId == EPAI_HEALTH ? nMostLayers : 1);
    }

    // What the fighter's buffs add to an attribute, or take from it.
    double buffShare(const fighter& one, int nAttrId) const {
        // Helpful and harmful buffs are summed: 20 and -30 give -0.1. Layers don't count here.
        double fPercent = 0;
        for (const auto& buff : one.buffs)
            if (const auto* pRule = tables.buffs.get_data(buff.nBuffId); pRule && pRule->nAttrId == nAttrId) fPercent += pRule->nType == 0 ? pRule->nValue : -pRule->nValue;
        return fPercent / 100;
    }
    double changed(const fighter& one, int nAttrId, auto nValue) const { return static_cast<double>(nValue) * (1 + buffShare(one, nAttrId)); }
    std::int64_t attackOf(const fighter& one) {
        const auto& its = one.attributes();
        // Drawn at each call. The inner max keeps the range valid when attackUp is below
        // attackDown, and the result is at least 1.
        return std::max<std::int64_t>(std::llround(changed(one, EPAI_ATTACKVAL_ADD_PERCENT, draw(static_cast<double>(its.attackDown), static_cast<double>(std::max(its.attackDown, its.attackUp))))), 1);
    }
    static std::int64_t share(std::int64_t n, double fPercent) { return std::llround(static_cast<double>(n) * fPercent / 100); }
    const std::vector<fighter>& team(const fighter& one) const { return teams[one.order.side() - 1]; }

    const serverTables& tables;
    std::mt19937& random;
    std::array<std::vector<fighter>, 2> teams;
    fightResult result;
};

} // namespace

fightResult fight(const serverTables& tables, const fightSides& sides, std::mt19937& random) { return fightField(tables, sides, random).run(); }
