/*
 * Sorts mails into two lists by type, and looks through both when one is wanted or removed by id.
 */
#include "logic/data/chat/mail_data.h"

#include <algorithm>

bool hasReward(int eMail) {
    // These lie inside the range checked below but bring nothing; a new type within that range
    // counts as rewarding unless it is listed here.
    constexpr int tTelling[] = {MAIL_TYPE_RACEFAIL, MAIL_TYPE_WARINVITATION, MAIL_TYPE_WAR_NOT_JOIN_TEAM, MAIL_TYPE_WAR_FAIL, MAIL_TYPE_WAR_SUCCESS_TEXT, MAIL_TYPE_SYSTEM};
    return eMail >= MAIL_TYPE_RACEFAIL && eMail <= MAIL_TYPE_LUANDOU && std::ranges::find(tTelling, eMail) == std::end(tTelling);
}

void mailData::addData(mailEntry mail) {
    auto& tMails = mail.type == MAIL_TYPE_TASK_HELP ? mailInfoHelp : mailInfo;
    if (std::ranges::find(tMails, mail.mailId, &mailEntry::mailId) == tMails.end()) tMails.push_back(std::move(mail));
}

// The pointer leads into one of the vectors, so adding or removing a mail can leave it dangling.
const mailEntry* mailData::getDataByMailId(mailId id) const {
    for (const auto* pMails : {&mailInfo, &mailInfoHelp})
        if (const auto it = std::ranges::find(*pMails, id, &mailEntry::mailId); it != pMails->end()) return &*it;
    return nullptr;
}

void mailData::removeDataByMailId(mailId id) {
    for (auto* pMails : {&mailInfo, &mailInfoHelp}) std::erase_if(*pMails, [&](const mailEntry& mail) { return mail.mailId == id; });
}
