#include "logic/network/mail.h"

#include "logic/data/data_manager.h"
#include "logic/events/chat.h"
#include "logic/network/read_reward.h"

namespace {

void removeMail(mailId id) {
    data_manager->mailData.removeDataByMailId(id);
    sendEvent(SocietyMailRemove{id});
}

} // namespace

void onMailInfo::read(const replyView& reply) const { parseMailInfo(reply); }

rewardResult onMailReward::read(const replyView& reply) const {
    auto won = parseReward(reply);
    removeMail(id);
    return won;
}

void onMailRemove::read(const replyView&) const { removeMail(id); }
