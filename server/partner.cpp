// The tavern: partners, their training and closeness, and the tasks that bring hearts for them.
#include "server/partner.h"

#include "logic/data/item/goods_ids.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/text/text.h"
#include "server/attributes.h"
#include "server/gains.h"
#include "server/mail.h"

#include <algorithm>

namespace {

constexpr int nGroupsADay = 2, nMostInBattle = 4;

// The level alone decides who is available; nobody has to be hired first. An unknown id gets the
// same refusal as a level that is too low.
const buddyRow& partnerOf(const gameWorld& world, const playerRecord& player, const serverCall& call) {
    const auto* pRow = world.tables.buddies.getBuddyData(static_cast<int>(call.number("Partner")));
    if (!pRow || pRow->nLevLimit > player.info.userLevel) throw refusal{CODE_NOT_YET};
    return *pRow;
}

json partnerJson(const gameWorld& world, const playerRecord& player, const buddyRow& row) {
    // Looks up without creating: a partner whom the player has never used is shown with default
    // values, and looking at him leaves the record as it was.
    const auto it = player.partners.find(row.nId);
    const auto partner = it == player.partners.end() ? ownedPartner() : it->second;
    const auto itClose = player.info.buddyRelations.find(row.nId);
    std::vector<ownedEquip> tWorn;
    for (const auto& piece : player.equips)
        if (piece.nActorId == row.nId) tWorn.push_back(piece);
    auto all = attributesJson(partnerAttributes(world.tables, player, row.nId));
    // update writes over attributes of the same name, so these values win.
    all.update({{"Partner", row.nId}, {"Battle", int{partner.bBattle}}, {"Attrbute", joinPartnerBonus(partner.trained)}, {"UserName", row.sNameId}, {"Level", player.info.userLevel},
                {"RaceId", row.nRaceId}, {"Skill", row.nSkillId}, {"PassiveSkill", json::array()}, {"MainSkill", row.nSkillId},
                {"Closeness", itClose == player.info.buddyRelations.end() ? 0 : itClose->second}, {"Peach", partner.nHearts}, {"BodyEquipment", equipsJson(world.tables, tWorn)}});
    return all;
}

json partner(gameWorld& world, playerRecord& player, const serverCall&) {
    json reply{{"PartnerList", json::array()}, {"Show", json::object()}};
    const buddyRow* pShown = nullptr;
    // Ids must run from 1 without a gap, since the first missing row ends the list. The first
    // available partner is only a fallback: with 1, 2 and 3 available and 2 and 3 in battle, 3 is
    // shown; with nobody in battle, 1.
    for (int nId = 1; const auto* pRow = world.tables.buddies.getBuddyData(nId); ++nId) {
        if (pRow->nLevLimit > player.info.userLevel) continue;
        reply["PartnerList"].push_back({{"Partner", nId}});
        const auto it = player.partners.find(nId);
        if (!pShown || (it != player.partners.end() && it->second.bBattle)) pShown = pRow;
    }
    if (pShown) reply["Show"] = partnerJson(world, player, *pShown);
    return reply;
}
json partnerShow(gameWorld& world, playerRecord& player, const serverCall& call) { return {{"Show", partnerJson(world, player, partnerOf(world, player, call))}}; }

json partnerBattle(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& row = partnerOf(world, player, call);
    // The partner himself isn't counted, so sending one of four fighters again passes with three
    // others, while a fifth is refused.
    if (std::ranges::count_if(player.partners, [&](const auto& one) { return one.first != row.nId && one.second.bBattle; }) >= nMostInBattle) throw refusal{CODE_SIDE_FULL};
    player.partners[row.nId].bBattle = true;
    return withAttributes(world.tables, player, row.nId);
}
json partnerRest(gameWorld& world, playerRecord& player, const serverCall& call) {
    player.partners[partnerOf(world, player, call).nId].bBattle = false;
    return withAttributes(world.tables, player);
}

// ---- Training and closeness

json partnerFoster(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& row = partnerOf(world, player, call);
    const auto nTier = call.number("Type");
    // Tiers are counted from 1; entry 0 of the table can't be chosen.
    if (nTier < 1 || nTier >= std::ssize(fosterTiers)) throw refusal{};
    const auto& tier = fosterTiers[nTier];
    if (player.info.vipLevel < tier.nVipLevel) throw refusal{CODE_NOT_YET};
    player.payGold(tier.nGold);
    player.payMoney(tier.nMoney);
    // Dearer training goes wrong less often, and leads farther. What a better one has added stays.
    auto& its = player.partners[row.nId];
    // A new roll replaces the last offer, which is lost unless partnerSave has taken it. The
    // trained values don't change here.
    auto& tRoll = its.offered.emplace();
    for (std::size_t i = 0; i < tRoll.size(); ++i) {
        // Tier 1 draws from -30 to 30, tier 2 from -20 to 40, and so on.
        const int nRoll = world.draw(-40 + 10 * static_cast<int>(nTier), 20 + 10 * static_cast<int>(nTier)), nTrained = its.trained[i];
        // What is kept is the change, not the new value. At level 10 with an nCap of 5 the limit
        // is 50: 45 trained and a roll of 20 give 50 - 45 = 5. With 60 trained the limit rises to
        // 60, so the same roll gives 0. With 5 trained, a roll of -30 gives -5, never less than
        // nothing in all.
        tRoll[i] = std::clamp(nTrained + nRoll, 0, std::max(nTrained, player.info.userLevel * tier.nCap)) - nTrained;
    }
    return {{"Attrbute", joinPartnerBonus(tRoll)}};
}

json partnerSave(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& its = player.partners[partnerOf(world, player, call).nId];
    if (!its.offered) throw refusal{CODE_GONE};
    for (std::size_t i = 0; i < its.trained.size(); ++i) its.trained[i] += (*its.offered)[i];
    // Without this a second save would add the same offer again; now it is refused.
    its.offered.reset();
    return json::object();
}

// Sums the needs of the levels from nLevel up to the top, without regard to hearts already given;
// the caller subtracts those.
std::int64_t heartsToTheTop(const gameWorld& world, int nBuddyId, int nLevel) {
    std::int64_t nSum = 0;
    for (const closeRow* pRow; nLevel < nMostCloseness && (pRow = world.tables.buddies.getCloseDataWithActorId(nBuddyId, nLevel)); ++nLevel) nSum += pRow->nHeartNeed;
    return nSum;
}

json partnerUpgrade(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& row = partnerOf(world, player, call);
    const auto nNumber = call.number("Number");
    // Both are references into the player's record, so the loop at the end raises the stored level
    // and uses up the stored hearts.
    auto& nLevel = player.info.buddyRelations[row.nId];
    auto& nHearts = player.partners[row.nId].nHearts;
    if (nLevel >= nMostCloseness) throw refusal{CODE_HIGHEST_LEVEL};
    if (nNumber < 1) throw refusal{};
    // No heart may be left over at the top. If the last two levels need 10 and 20 and he has given
    // 4, he can add 26 at most.
    if (nNumber > heartsToTheTop(world, row.nId, nLevel) - nHearts) throw refusal{CODE_TOO_MANY_HEARTS};
    player.payGoods(nItemHeartId, nNumber);
    nHearts += static_cast<int>(nNumber);
    // One gift may raise several levels, and the rest counts for the next. With needs of 10 and 20
    // and 4 given before, 12 more make 16: one level, 6 left. 26 more make 30: two levels, 0 left.
    for (const closeRow* pRow; nLevel < nMostCloseness && (pRow = world.tables.buddies.getCloseDataWithActorId(row.nId, nLevel)) && nHearts >= pRow->nHeartNeed; ++nLevel) nHearts -= static_cast<int>(pRow->nHeartNeed);
    return withAttributes(world.tables, player, row.nId);
}

// ---- Tasks: two groups a day, four goods to hand in each

void newTaskGroup(gameWorld& world, playerRecord& player, int nIndex) {
    // Assigning the whole task also clears the old sub-tasks and the state that says the day is
    // finished. The opening time later tells which day the group belongs to.
    auto& task = player.task = {.nKuId = world.draw(1, 6), .nOpenTime = world.now(), .nTaskIndex = nIndex};
    // The last row whose level he has reached wins, so the table should run from easy to hard:
    // with limits 1, 10 and 20, level 15 gets task 2.
    for (int nId = 1; const auto* pRow = world.tables.buddies.getTaskData(nId); ++nId)
        if (pRow->nLevLimit <= player.info.userLevel) task.nTaskId = nId;
    for (const auto nRule : {1, 2, 3, 4}) {
        const auto* pRule = world.tables.taskGoods.get_data(nRule);
        if (pRule) task.tSubTasks.push_back({.nGoodId = pRule->nGoodsId, .nCount = pRule->nCount});
    }
}

// True for an empty list as well, which is why partnerComplete asks for that separately.
bool isDone(const partnerTask& task) { return std::ranges::all_of(task.tSubTasks, [](const auto& one) { return one.nDone == 1; }); }

// The hearts for one sub-task, set by the draw of the group; the group's own award comes from
// another table in partnerComplete.
int heartsOf(const gameWorld& world, const partnerTask& task) {
    const auto* pRow = world.tables.buddies.getTaskItemData(task.nKuId);
    return pRow ? pRow->award.nCount.value_or(0) : 0;
}

// ---- Help with them, by the guild

// His hearts wait in a mail.
void finishFor(gameWorld& world, playerRecord& player, partnerSubTask& one, std::string_view strHelper) {
    one.nDone = 1;
    sendMail(world, player, MAIL_TYPE_ORTHER_REWARD1, text(strHelper, "帮您完成了一项佣兵任务。"), {{GOODS_TYPE, nItemHeartId, heartsOf(world, player.task)}});
}

// Whom no player has helped is helped by the others after a while.
void takeHelp(gameWorld& world, playerRecord& player) {
    constexpr std::int64_t nWait = 1800;
    // There is no timer: this runs when the player opens his tasks. Each new request restarts the
    // half hour for all that are open, so after asking at minute 0 and minute 20, both are done
    // from minute 50 on.
    if (player.info.gangId == 0 || world.now() < player.nAsked + nWait) return;
    for (auto& one : player.task.tSubTasks)
        if (one.nHelp == 1 && one.nDone == 0) finishFor(world, player, one, "公会成员");
}

// The others of his guild.
std::vector<playerRecord*> membersOf(gameWorld& world, const playerRecord& player) {
    std::vector<playerRecord*> tMembers;
    if (const auto it = world.gangs.find(player.info.gangId); it != world.gangs.end())
        for (const auto& member : it->second.info.memberDatas)
            if (auto* pMember = member.memberId == player.info.userId ? nullptr : world.findPlayer(member.memberId)) tMembers.push_back(pMember);
    return tMembers;
}

// Gold and contribution are given for the goods. The client takes what is asked for from the reward's list.
void sendCall(gameWorld& world, playerRecord& to, std::string_view strAsker, userId asker, const rewardEntry& goods) {
    // The gold follows the level of the one who is asked: 5000 at level 10.
    sendMail(world, to, MAIL_TYPE_TASK_HELP, text(strAsker, "的佣兵任务还缺一些物品，您能帮忙吗？"), {{USER_TYPE, REWARD_GOLD, 500 * to.info.userLevel}, {USER_TYPE, REWARD_CONVERSION, 20}, goods});
    // Must come right after sendMail, while the new mail is the last. Setting help is what makes
    // it a request instead of a gift to claim.
    to.mails.back().help = goods, to.mails.back().asker = asker;
}

json partnerHelp(gameWorld& world, playerRecord& player, const serverCall& call) {
    constexpr std::int64_t nPatience = 24 * 3600;
    const auto mail = takeMail(player, call);
    if (!mail.help) throw refusal{};
    if (world.now() > mail.nTime + nPatience) throw refusal{CODE_HELP_EXPIRED};
    // Without an asker, as in the mails of askForHelp, there is no task to finish, but the helper
    // still pays and is rewarded.
    auto* pAsker = mail.asker == userId{} ? nullptr : world.findPlayer(mail.asker);
    partnerSubTask* pTask = nullptr;
    if (pAsker)
        for (auto& one : pAsker->task.tSubTasks)
            if (one.nGoodId == mail.help->id && one.nCount == mail.help->num && one.nHelp == 1 && one.nDone == 0) pTask = &one;
    // Somebody else was faster, the asker did it himself, or a new group has replaced the task.
    // The match goes by goods and count, since the mail doesn't name a sub-task.
    if (pAsker && !pTask) throw refusal{CODE_TASK_DONE};
    player.payGoods(mail.help->id, mail.help->num);
    gains won(world, player);
    // The goods stand in the list for the client only; adding them would give back what he has
    // just paid.
    for (const auto& entry : mail.tReward)
        if (entry.type == USER_TYPE) won.add(entry);
    if (pTask) finishFor(world, *pAsker, *pTask, player.info.userName);       // last: a refusal takes back only what is the helper's
    return json::object();
}

json partnerTaskState(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& task = player.task;
    // A group from an earlier day is dropped even if unfinished. This comes before takeHelp, so
    // yesterday's requests bring nothing any more.
    if (dayStampOf(task.nOpenTime) != world.today()) newTaskGroup(world, player, 1);
    takeHelp(world, player);
    if (task.nTaskState == 1) return json::object();          // both groups are done: nothing is left for today
    return {{"Task", joinPartnerTask(task)}};
}

partnerSubTask& subTaskOf(playerRecord& player, const serverCall& call) {
    const auto wanted = splitReward(call.text("Item"));
    // The client names a sub-task by its goods and count. Of two equal ones the first open one is
    // taken, so the same call can be repeated for the second.
    const auto it = std::ranges::find_if(player.task.tSubTasks, [&](const auto& one) { return one.nGoodId == wanted.id && one.nCount == wanted.num && one.nDone == 0; });
    if (it == player.task.tSubTasks.end()) throw refusal{CODE_TASK_DONE};
    return *it;
}

json partnerSubmit(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& one = subTaskOf(player, call);
    player.payGoods(one.nGoodId, one.nCount);
    one.nDone = 1;
    player.gainGoods(nItemHeartId, heartsOf(world, player.task));
    return json::object();
}

json partnerComplete(gameWorld& world, playerRecord& player, const serverCall&) {
    // After the last group its sub-tasks stay done, and only the state keeps its award from being
    // claimed twice.
    if (player.task.tSubTasks.empty() || !isDone(player.task) || player.task.nTaskState == 1) throw refusal{};
    const auto* pRow = world.tables.buddies.getTaskData(player.task.nTaskId);
    player.gainGoods(nItemHeartId, pRow ? pRow->award.nCount.value_or(0) : 0);
    // Group 1 of today leads to 2; 2 gives 3, which is over the limit and ends the day. A group
    // opened before midnight and finished after it leads to group 1 of the new day.
    const int nNext = dayStampOf(player.task.nOpenTime) == world.today() ? player.task.nTaskIndex + 1 : 1;
    if (nNext <= nGroupsADay) newTaskGroup(world, player, nNext);
    else player.task.nTaskState = 1;
    return json::object();
}

json partnerAsk(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& one = subTaskOf(player, call);
    // A sub-task can be asked for once, so the guild isn't written to again for the same goods.
    if (player.info.gangId == 0 || one.nHelp == 1) throw refusal{CODE_NOT_YET};
    one.nHelp = 1;
    player.nAsked = world.now();
    for (auto* pMember : membersOf(world, player))
        if (!pMember->isRival()) sendCall(world, *pMember, player.info.userName, player.info.userId, {GOODS_TYPE, one.nGoodId, one.nCount});
    return json::object();
}

} // namespace

// The opposite way to partnerAsk: a member for whom isRival holds, drawn at random, asks the
// player.
void askForHelp(gameWorld& world, playerRecord& player) {
    auto tMembers = membersOf(world, player);
    std::erase_if(tMembers, [](const auto* pMember) { return !pMember->isRival(); });
    const auto* pTask = world.tables.taskGoods.get_data(world.draw(1, 4));
    // Must stand before the draw below, whose upper bound would be -1 for an empty list.
    if (tMembers.empty() || !pTask) return;
    const auto& asker = *tMembers[static_cast<std::size_t>(world.draw(0, static_cast<int>(tMembers.size()) - 1))];
    // The empty asker tells partnerHelp that no task waits for these goods; the name serves only
    // the text.
    sendCall(world, player, asker.info.userName, {}, {GOODS_TYPE, pTask->nGoodsId, pTask->nCount});
}

operationTable partnerOperations() {
    static constexpr operation all[] = {{"ZkMain.Partner", partner}, {"ZkMain.PartnerShow", partnerShow}, {"ZkMain.PartnerBattle", partnerBattle}, {"ZkMain.PartnerRest", partnerRest},
                                        {"ZkMain.PartnerFoster", partnerFoster}, {"ZkMain.PartnerSave", partnerSave}, {"ZkMain.PartnerUpgrade", partnerUpgrade},
                                        {"ZkMain.PartnerTask", partnerTaskState}, {"ZkMain.PartnerSubmit", partnerSubmit}, {"ZkMain.PartnerComplete", partnerComplete}, {"ZkMain.PartnerAsk", partnerAsk}, {"ZkMain.PartnerHelp", partnerHelp}};
    return all;
}
