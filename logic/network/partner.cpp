/*
 * Carries the answers of the tavern requests into the player's state. Each read runs on code 0 and
 * before the asker, so whoever asked finds BuddyData, PropData and the player info already
 * changed. Where a reply brings a whole record, parsePartnerInfo stores it; where it merely
 * confirms a deed, the new values are worked out from the fields of the request itself, so these
 * must still hold what was sent.
 */
#include "logic/network/partner.h"

#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/guild.h"
#include "logic/events/ui.h"
#include "logic/network/mail.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"
#include "logic/text/result_codes.h"

namespace {

// A partner's record, with his attributes and what he wears. None for an empty one, or for somebody whom the tables don't know.
std::optional<partnerInfo> parsePartnerInfo(const replyView& record) {
    // This comes before anything is stored, so a record that is turned away leaves player info,
    // equipment and BuddyData as they were.
    if (!data_manager->BuddyData.getBuddyData(record.number<int>("Partner"))) return {};
    const auto number = [&](std::string_view strKey) { return record.number<int>(strKey); };
    const partnerInfo partner{.PartnerId = number("Partner"),
                              .Battle = number("Battle"),
                              .userName = record.text("UserName"),
                              .userLevel = number("Level"),
                              .Attrbute = splitPartnerBonus(record.text("Attrbute")),
                              .nRelationLev = number("Closeness"),
                              .nPeach = record.number("Peach")};
    // One record feeds four places under the partner's own id; id 0 would mean the player himself,
    // as in getPartnerRest.
    parsePlayerInfo(partner.PartnerId, record);
    parseBodyEquipData(record, partner.PartnerId);
    data_manager->BuddyData.setData(partner);
    data_manager->PlayerAttrData.setBuddyRelation(partner.PartnerId, partner.nRelationLev);
    return partner;
}

// Edits a copy and hands it back through setData, since getData gives read access. A partner whose
// record hasn't been read yet is passed over silently.
template <class F> void changePartner(int nPartnerId, F change) {
    const auto* pPartner = data_manager->BuddyData.getData(nPartnerId);
    if (!pPartner) return;
    auto partner = *pPartner;
    change(partner);
    data_manager->BuddyData.setData(partner);
}

// A count of 0 still sends the event, which getPartnerSubmit relies on to announce the goods it
// has just removed.
void addHearts(std::int64_t nCount) {
    data_manager->PropData.addNewData(nItemHeartId, nCount);
    sendEvent(UpdatePropItemInfo{});
}

// Submitting and asking for help name a task to the server in the same way, by its goods and their
// count.
void writeGoods(requestText& text, const partnerSubTask& task) { text.add("Item", joinReward({GOODS_TYPE, task.nGoodId, task.nCount})); }

} // namespace

// Without either part the asker gets code 0 but no value, so testing the code isn't enough. A
// shown partner who is turned away leaves just show empty, and the list still arrives.
std::optional<partnerList> getPartnerList::read(const replyView& reply) const {
    if (!reply["PartnerList"] || !reply["Show"]) return {};
    partnerList partners;
    for (const auto& row : reply["PartnerList"].list()) partners.list.push_back(row.number<int>("Partner"));
    partners.show = parsePartnerInfo(reply["Show"]);
    return partners;
}

std::optional<partnerInfo> getPartnerData::read(const replyView& reply) const { return parsePartnerInfo(reply["Show"]); }

// The reply brings new attributes but no partner record, so the mark is set here by hand;
// getPartnerRest clears it in the same way.
void getPartnerBattle::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    changePartner(nBuddyId, [](partnerInfo& partner) { partner.Battle = 1; });
}
void getPartnerRest::read(const replyView& reply) const {
    parsePlayerInfo(0, reply["UserAttrbute"]);
    changePartner(nBuddyId, [](partnerInfo& partner) { partner.Battle = 0; });
}

// A roll with too few values ends here before anything is paid: "5,2,3" has three where
// partnerBonus holds four. A full one costs the price of its tier, so nTier must be a valid index
// of fosterTiers. The partner's attributes stay unchanged until getPartnerSave.
std::optional<partnerBonus> getPartnerFoster::read(const replyView& reply) const {
    const auto strRoll = reply.text("Attrbute");
    if (readJoined<std::vector<int>>(strRoll, ",").size() < partnerBonus().size()) return {};
    pay({.nGold = fosterTiers[nTier].nGold, .nMoney = fosterTiers[nTier].nMoney});
    return splitPartnerBonus(strRoll);
}

// The reply isn't looked at, so tRoll must be the roll that the server kept last. It is added both
// to the trained bonus and to the totals in the player info: with a roll of 3 for strength, a
// bonus of 10 becomes 13 and a total of 50 becomes 53.
void getPartnerSave::read(const replyView&) const {
    changePartner(nBuddyId, [&](partnerInfo& partner) {
        for (std::size_t i = 0; i < tRoll.size(); ++i) partner.Attrbute[i] += tRoll[i];
    });
    auto& info = data_manager->PlayerInfoManager.addPlayerInfo(nBuddyId);
    info.strength += tRoll[0], info.intelligence += tRoll[1], info.dexterity += tRoll[2], info.vitality += tRoll[3];
}

// Hearts turn into closeness one for one: giving 5 to a partner at 20 makes 25 and takes 5 from
// the bag. The level, nRelationLev, isn't touched.
void getPartnerUpgrade::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    changePartner(nBuddyId, [&](partnerInfo& partner) { partner.nPeach += nCount; });
    data_manager->PropData.removeData(nItemHeartId, nCount);
    sendEvent(UpdatePropItemInfo{});
}

// A reply without Task is a success without a value, not a failure.
std::optional<partnerTask> getPartnerTask::read(const replyView& reply) const {
    const auto task = reply["Task"];
    return task ? std::optional(splitPartnerTask(task.text())) : std::nullopt;
}

// The code has no text of its own: only here does it mean something.
void getPartnerTask::refused(int nCode) const {
    // Runs after the network's own report of the failure, and for a code that the server itself
    // sent.
    if (nCode == CODE_FAILED) sendEvent(ShowSimpleNoticeWindow{"你操作太快了，我都反应不过来啦~~"});
}

void getPartnerSubmit::write(requestText& text) const { writeGoods(text, task); }
// Goods go by the count that was sent, and the hearts come from the table row of the group; a
// missing row or count brings 0.
void getPartnerSubmit::read(const replyView&) const {
    data_manager->PropData.removeData(task.nGoodId, task.nCount);
    const auto* pRow = data_manager->BuddyData.getTaskItemData(nKuId);
    addHearts(pRow ? pRow->award.nCount.value_or(0) : 0);
}

// nTaskId isn't sent to the server; it serves to look up the reward here.
void getPartnerComplete::read(const replyView&) const {
    const auto* pRow = data_manager->BuddyData.getTaskData(nTaskId);
    addHearts(pRow ? pRow->award.nCount.value_or(0) : 0);
}

void onTaskHelp::write(requestText& text) const { writeGoods(text, task); }

// The reply itself only brings equipment and goods; worth comes as the mail has promised it, and the goods that it names are
// those that were given away.
rewardResult onMailHelp::read(const replyView& reply) const {
    parseBagPackEquip(reply, "EquipmentList");
    parseBagProp(reply);
    rewardResult won;
    std::optional<rewardEntry> given;
    // The promise must be read before removeMail below. If the mail is already gone, nothing is
    // credited and no goods are taken.
    const auto* pMail = data_manager->mailData.getDataByMailId(id);
    const auto tPromised = pMail ? pMail->reward.value_or(std::vector<rewardEntry>()) : std::vector<rewardEntry>();
    for (const auto& entry : tPromised) {
        // Goods are what the helper gives, so they stay out of won: a promise of 500 gold beside 2
        // pieces of goods credits 500 and removes the 2. Of several goods entries the last counts.
        if (entry.type == GOODS_TYPE) given = entry;
        if (entry.type != USER_TYPE) continue;
        if (entry.id == REWARD_GOLD) won.coin = entry.num;
        if (entry.id == REWARD_MONEY) won.money = entry.num;
        if (entry.id == REWARD_HONOR) won.honor = entry.num;
        if (entry.id == REWARD_CONVERSION) won.conversion = entry.num;
    }
    credit(won);
    if (given) data_manager->PropData.removeData(given->id, given->num);
    removeMail(id);
    return won;
}
// With these two codes the mail has no more use; after any other it stays, and he can try again.
void onMailHelp::refused(int nCode) const {
    if (nCode == CODE_HELP_EXPIRED || nCode == CODE_TASK_DONE) gNetwork->send(onMailRemove{id});
}
