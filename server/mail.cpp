/*
 * Keeps a player's mails as a list inside his own record, oldest first, and serves the client's
 * calls on them. sendMail appends; the calls find a mail again by the id it was given there.
 * Claiming, answering and removing go through takeMail, which erases first and leaves the checks
 * to its caller, so a caller that then throws counts on the refusal bringing the mail back.
 */
#include "server/mail.h"

#include "logic/text/text.h"
#include "server/battle.h"
#include "server/gains.h"

#include <algorithm>

void sendMail(gameWorld& world, playerRecord& player, MailType eType, std::string strText, std::vector<rewardEntry> tReward, json fight) {
    constexpr int nKept = 60;
    // Writing a key into a null json would turn it into an object, and news without a fight would
    // then seem to have one.
    if (!fight.is_null()) fight["Type"] = int{EBT_MAIL_RECORD};
    player.mails.push_back({.nId = world.newId(), .nTime = world.now(), .eType = eType, .strText = std::move(strText), .tReward = std::move(tReward), .strFight = fight.is_null() ? "" : fight.dump()});
    // The oldest news gives way; a reward stays until it is claimed.
    const auto isNews = [](const ownedMail& mail) { return !canBeClaimed(mail.eType); };
    // One mail comes per call, so one erasure is enough: the 61st piece of news drops the first.
    // The new mail stays at the back, where sendCall looks for it.
    if (std::ranges::count_if(player.mails, isNews) > nKept) player.mails.erase(std::ranges::find_if(player.mails, isNews));
}

ownedMail takeMail(playerRecord& player, const serverCall& call) {
    const auto it = std::ranges::find(player.mails, call.number("MailId"), &ownedMail::nId);
    if (it == player.mails.end()) throw refusal{CODE_GONE};
    auto mail = std::move(*it);
    player.mails.erase(it);
    return mail;
}

namespace {

json mailInfo(gameWorld&, playerRecord& player, const serverCall&) {
    auto list = json::array();
    for (const auto& mail : player.mails) {
        // Info goes by position: the text, the list of rewards, then the goods asked for, if there
        // are any.
        auto reward = json::array(), info = json::array({mail.strText});
        for (const auto& entry : mail.tReward) reward.push_back({entry.type, entry.id, entry.num});
        info.push_back(reward);
        if (mail.help) info.push_back({mail.help->type, mail.help->id, mail.help->num});
        list.push_back({{"MailId", mail.nId}, {"From", "系统"}, {"Type", mail.eType}, {"Info", info}, {"AddTime", mail.nTime}});
    }
    return {{"MailList", list}};
}

json mailNumber(gameWorld&, playerRecord& player, const serverCall&) {
    return {{"Number", player.mails.size()}};
}

json mailReward(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto mail = takeMail(player, call);
    // A call for help is refused here because its reward must be earned through partnerHelp.
    if (mail.help || mail.tReward.empty()) throw refusal{};
    gains won(world, player);
    for (const auto& entry : mail.tReward) {
        if (entry.type == EQUIP_TYPE && player.isBagFull()) throw refusal{CODE_BAG_FULL};
        won.add(entry);
    }
    return won.rewardJson();
}

json mailRemove(gameWorld&, playerRecord& player, const serverCall& call) {
    takeMail(player, call);
    return json::object();
}

json mailWarData(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto it = std::ranges::find(player.mails, call.number("MailId"), &ownedMail::nId);
    if (it == player.mails.end() || it->strFight.empty()) throw refusal{CODE_GONE};
    return json::parse(it->strFight);
}

} // namespace

operationTable mailOperations() {
    static constexpr operation all[] = {{"ZkOther.MailInfo", mailInfo}, {"ZkOther.MailNumber", mailNumber}, {"ZkOther.MailReward", mailReward}, {"ZkOther.MailRemove", mailRemove},
                                        {"ZkOther.MailWarData", mailWarData}};
    return all;
}
