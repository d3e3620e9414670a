/*
 * Changes the hero's careers and skill loadouts in the player's record when the server has agreed.
 * The loadout methods share forEachActiveSkill(), which edits a copy, writes it back and sends one
 * event. A skill's state for a kind of fight is 0 when out, 1 when in and 2 when it is the main
 * one.
 */
#include "logic/network/career.h"

#include "logic/data/career/job_tree.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/player.h"
#include "logic/network/read_player.h"

#include <algorithm>

namespace {

// Changes the learned skills that the player may choose from.
template <class F> void forEachActiveSkill(F change) {
    auto tSkills = data_manager->PlayerAttrData.getSkill(false);
    for (auto& skill : tSkills)
        if (skill.Type == 1) change(skill);
    data_manager->PlayerAttrData.setSkill(tSkills);
    sendEvent(SkillChange{});
}

} // namespace

void onWash::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    auto& player = data_manager->PlayerAttrData;
    const auto* pRecord = player.getMainPlayerData();
    if (!pRecord) return;
    // Points are gathered from the jobs before emptyJob() clears them: jobs with 10 and 5 give
    // back 15.
    for (const auto& job : pRecord->jobDatas) player.addJobPoint(job.maxJobPoints);
    player.emptyJob();
    player.setSkill({});
    // removeData() tells whether the potion was there to take; diamonds are charged when it
    // wasn't.
    if (data_manager->PropData.removeData(washWaterId, washWaterNumber)) sendEvent(UpdatePropItemInfo{});
    else pay({.nMoney = washPointNeedMoney});
}

std::vector<skillEntry> onJobUpgrade::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    auto tLearned = parseNewSkill(reply["Skill"]);
    auto& player = data_manager->PlayerAttrData;
    player.removeJobPoint();
    player.setJob(splitJobData(reply.text("Occupation")));
    player.addSkill(tLearned);
    return tLearned;
}

void onLoadSkill::read(const replyView&) const {
    const auto& use = skillLoadouts[eUse];
    int nLast = 0;
    // The highest place among loaded skills is needed before the change, which sees one skill at a
    // time. Places 1 and 3 make the new one 4; gaps aren't filled. Kinds of fight without an order
    // have a null pOrder.
    for (const auto& skill : data_manager->PlayerAttrData.getSkill(false))
        if (use.pOrder && skill.Type == 1 && skill.*use.pState > 0) nLast = std::max(nLast, skill.*use.pOrder);
    forEachActiveSkill([&](skillEntry& skill) {
        if (skill.SkillId != nSkillId) return;
        skill.*use.pState = 1;
        if (use.pOrder) skill.*use.pOrder = nLast + 1;
    });
}

void onUnLoadSkill::read(const replyView&) const {
    forEachActiveSkill([&](skillEntry& skill) {
        // The old place may stay, as onLoadSkill ignores skills whose state is 0.
        if (skill.SkillId == nSkillId) skill.*skillLoadouts[eUse].pState = 0;
    });
}

void onSetMainSkill::read(const replyView&) const {
    forEachActiveSkill([&](skillEntry& skill) {
        auto& nState = skill.*skillLoadouts[eUse].pState;
        // One pass moves the mark: states 2, 1, 0 become 1, 2, 0 when the second is chosen. A
        // skill that is out stays out, so it must be loaded first.
        if (nState > 0) nState = skill.SkillId == nSkillId ? 2 : 1;
    });
}
