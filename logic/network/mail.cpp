/*
 * Keeps the local mail lists and the hint in step with the server's answers. Claiming and deleting
 * both end in removeMail.
 */
#include "logic/network/mail.h"

#include "logic/data/data_manager.h"
#include "logic/events/chat.h"
#include "logic/network/read_reward.h"

#include <algorithm>

namespace {

// The city's red dot stays as long as something can be claimed.
void updateMailHint() {
    // This only turns the hint off; while one mail can still be claimed, nothing is sent.
    if (std::ranges::none_of(data_manager->mailData.getData(), &mailEntry::canBeClaimed)) sendEvent(UpdateMailHint{false});
}

} // namespace

void removeMail(mailId id) {
    data_manager->mailData.removeDataByMailId(id);
    sendEvent(SocietyMailRemove{id});
    // Must come after the removal, or the mail just claimed could still keep the hint on.
    updateMailHint();
}

void onMailInfo::read(const replyView& reply) const {
    parseMailInfo(reply);
    updateMailHint();
}

rewardResult onMailReward::read(const replyView& reply) const {
    auto won = parseReward(reply);
    removeMail(id);
    return won;
}

void onMailRemove::read(const replyView&) const { removeMail(id); }
