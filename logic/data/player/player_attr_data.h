#pragma once
#include "logic/data/player/user_info.h"
#include "logic/events/activity.h"
#include "logic/events/battle.h"
#include "logic/events/event_owner.h"
#include "logic/events/player.h"

// The player's record from login to logout. Everybody reads it through getMainPlayerData, at each use anew, and changes it
// only through the operations here. Without a record they do nothing.
class playerAttrData final : public eventOwner {
public:
    playerAttrData();
    void clear() { playerData.reset(); }
    void addPlayerData(UserInfo record);
    const UserInfo* getMainPlayerData() const { return playerData ? &*playerData : nullptr; }

    // ---- Worth and progress. The first five also answer the events of their names, and tell everybody.
    void goldChange(std::int64_t nGold);
    void moneyChange(std::int64_t nMoney);                       // what is spent counts for the weekly spending
    void honorValChange(std::int64_t nHonor);
    void expChange(std::int64_t nExp, int nLevels = 0);
    void levelChange(int nLevels);
    void addGold(std::int64_t nGold);                            // these two tell nobody
    void removeMoney(std::int64_t nMoney);

    // ---- Bag and careers
    int getBagSize() const;
    int addBagSize();                                            // the new size
    int getCanPaddNumber() const;                                // expansions that the VIP level still allows
    void addJobPoint(int nPoints);
    void removeJobPoint();
    void setJob(std::vector<jobEntry> tJobs);                    // an empty list changes nothing
    void emptyJob();

    // ---- What is counted by day. A new day shows by the stamp alone.
    int getDekaronBossNumber() const;                            // boss challenges left
    int getBuyDekaronBossNumber() const;                         // and bought today
    void removeDekaronBossNumber();
    enum buyBossType { MONETY = 1, PROP };
    void addDekaronBossNumber(buyBossType eType, int nCount = 1);
    int getRankCompeteNumber() const;                            // arena challenges left
    void addRankCompeteNumber();
    void removeRankCompeteNumber();                              // one was fought
    void startRankCompete();                                     // the next one has to wait
    int getHangUpFastNumber() const;                             // quick battles made
    void addHangUpFastNumber();
    int getBuyCoinNumber() const;                                // gold purchases made
    void setBuyCoinData(const dayCounter& made);
    int getRefreshNumber() const;                                // free forging refreshes left
    void removeRefreshNumber();
    void setLotteryData(std::vector<lotteryEntry> tEntries);

    // ---- Claims
    const claimList& getClaims(EActivityFlag eFlag) const;
    void addClaim(EActivityFlag eFlag, std::int64_t nId);
    void setClaims(EActivityFlag eFlag, claimList tClaims);
    void addFestivalClaim(int nId);
    void setDoneTask(ETaskFlag eFlag, const doneTask& done);

    // ---- Top-ups, as the server confirms them. Its totals only ever raise the player's.
    struct chargeTotals {
        int vipLevel = 0;
        std::int64_t userMoney = 0, chargeMoney = 0, dayPayment = 0, festivalPayment = 0;
    };
    void addCharge(int nChargeId);
    void raiseTotals(const chargeTotals& totals);
    void expectMoney(std::int64_t n) { nMoneyToCome = n; }       // what the running fight will bring; the server has counted it

    // ---- Where he idles, and the highest map that is open to him
    int getHangMapId() const;
    void setHangMapId(int nMapId);
    int getMaxMapId() const;
    void setMaxMapId(int nMapId);
    void BattleSettingChange(int nSetting);

    // ---- Others
    void setGangId(std::int64_t nShortId);
    void setBuddyRelation(int nPartnerId, int nLevel);
    void setChampionTrainingData(const trainingRecord& training);

    // ---- Skills: the learned ones, and those that guild, race and partners add
    std::vector<skillEntry> getSkill(bool bOthers = true) const;
    void setSkill(std::vector<skillEntry> tSkills);              // keeps the learned ones of them
    void addSkill(const std::vector<skillEntry>& tSkills);
    std::vector<skillEntry> getGangSkill() const;
    std::vector<skillEntry> getRaceSkill() const;
    std::vector<skillEntry> getPartnerSkill() const;

private:
    void changeDekaron(int nLeft, int nBought);
    void changeRankCompete(int nChange);
    void addWeekClaim(EActivityFlag eFlag, int nDay);

    void startDay();
    static void change(std::int64_t& nHeld, std::int64_t& nOwed, std::int64_t n);

    std::optional<UserInfo> playerData;
    std::int64_t nMoneyToCome = 0;
    std::int64_t nGoldOwed = 0, nMoneyOwed = 0;                  // paid before they were won here
    countedTime counted;                                         // its counts belong to this day
    int nLevelsToCome = 0;                                       // that the server has counted, and whose experience isn't paid yet
};
