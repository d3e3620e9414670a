#pragma once
#include "logic/ids.h"
#include "logic/text/reward_text.h"

enum MailType {
    MAIL_TYPE_RACEFAIL = 1, MAIL_TYPE_WARINVITATION, MAIL_TYPE_WAR_NOT_BEGIN, MAIL_TYPE_WAR_NOT_JOIN_TEAM, MAIL_TYPE_WAR_FAIL, MAIL_TYPE_WAR_SUCCESS,
    MAIL_TYPE_RACERANK, MAIL_TYPE_ALLIANCE_BOSS_SUCCESS, MAIL_TYPE_ALLIANCE_BOSS_FAIL, MAIL_TYPE_WAR_SUCCESS_TEXT, MAIL_TYPE_ACTIVITY_REWARD,
    MAIL_TYPE_ORTHER_REWARD1, MAIL_TYPE_ORTHER_REWARD2, MAIL_TYPE_ORTHER_REWARD3, MAIL_TYPE_COMPENSATION, MAIL_TYPE_SYSTEM, MAIL_TYPE_TASK_HELP,
    MAIL_TYPE_LUANDOU
};

bool hasReward(int eMail);                                       // this kind brings something; a call for help promises it
inline bool canBeClaimed(int eMail) { return eMail != MAIL_TYPE_TASK_HELP && hasReward(eMail); }

struct mailEntry {
    ::mailId mailId{};
    int type = 0;
    std::int64_t time = 0;                                       // when it was written
    std::string text;
    std::optional<std::vector<rewardEntry>> reward;              // none for a kind that only tells something
    std::string rewardText;                                      // the server may tell the reward in words
    std::optional<rewardEntry> help;                             // what a guild member asks for
    bool canBeClaimed() const { return ::canBeClaimed(type); }
};

// The mails that the client has been told of: requests for help on one tab, all others on the other.
class mailData {
public:
    void addData(mailEntry mail);                                // one that is held already stays as it is
    const std::vector<mailEntry>& getData(bool bSystem = true) const { return bSystem ? mailInfo : mailInfoHelp; }
    const mailEntry* getDataByMailId(mailId id) const;
    void removeDataByMailId(mailId id);
    void clear() { mailInfo.clear(), mailInfoHelp.clear(); }

    int mailCount = 0;                                           // as the city's red dot last knew it

private:
    std::vector<mailEntry> mailInfo, mailInfoHelp;               // in the order in which they came
};
