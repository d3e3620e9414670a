#pragma once
#include "logic/data/item/costs.h"
#include "logic/data/player/player_attribute.h"
#include "logic/data/player/user_info.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/text/gains.h"
#include "logic/text/partner_texts.h"
#include "logic/text/result_codes.h"
#include "logic/text/reward_text.h"
#include "logic/text/shop_texts.h"
#include "server/guild.h"
#include "server/trials.h"

#include <set>

// A piece of equipment and its place.
struct ownedEquip : dropEquip {
    static constexpr int nInBag = -1;
    int nActorId = nInBag;                   // or who wears it: 0 the hero, 1 to 5 a partner
};

struct ownedPartner {
    bool bBattle = false;
    partnerBonus trained{};                  // what training has added
    std::optional<partnerBonus> offered{};   // the last roll, until it is kept
    int nHearts = 0;                         // given at the present closeness; the closeness itself is in buddyRelations
};

// A mail that waits at the server.
struct ownedMail {
    std::int64_t nId = 0, nTime = 0;
    int eType = 0;                           // MailType
    std::string strText{};
    std::vector<rewardEntry> tReward{};
    std::optional<rewardEntry> help{};       // what a guild member asks for
    userId asker{};                          // that member, if somebody plays him
    std::string strFight{};                  // the reply that replays it
};

// A melee: nine opponents, each to be met once.
struct meleeState {
    struct opponent {
        userId id{};
        int eWin = 0;                        // 1 won, 2 lost, 0 not fought yet
    };
    std::int64_t nStart = 0;
    std::vector<opponent> opponents{};
    std::vector<int> claimed{};              // 4 and 9 wins
    int nWins = 0;                           // in all, for the ranking
};

// The player's part in the team wars.
struct teamWarState {
    std::int64_t nRegistered = 0;            // 0: not at all
    bool bCaptain = false;
    std::vector<userId> members{};           // the others of the team
};

// An operation throws this when it can't be done. It then has never happened.
struct refusal {
    int nCode = CODE_FAILED;
};

// A player as the server keeps him. What login tells of him is in "info", always up to date.
struct playerRecord {
    UserInfo info;
    std::map<int, std::int64_t> goods;
    std::vector<ownedEquip> equips;
    std::map<int, ownedPartner> partners;
    storeData store;                         // the mall as it stands for him
    partnerTask task;                        // the day's group of tasks for them
    std::int64_t nAsked = 0;                 // when he last asked the guild to help with it
    std::vector<ownedEquip> offers;          // of the forge; their ids are the offers' own
    std::vector<ownedMail> mails;
    meleeState melee;
    teamWarState war;
    gangStanding gang;
    trialsRecord trials;
    struct chargeOrder {
        int nChargeId = 0;
        EOrderState eState = EOS_WAITING;
    };
    std::map<std::int64_t, chargeOrder> orders;
    std::set<int> usedCodes;                 // gift codes
    std::int64_t nTurntablePoints = 0;       // this weekend
    countedTime counted;                     // his daily and weekly counts, and what he topped up, belong to it
    std::int64_t nLastSeen = 0;              // from then on he fights without the client
    std::int64_t nSlept = 0;                 // seconds that his open client has missed; the next login pays them

    // ---- What he pays with. Each takes all of it or refuses.
    void pay(const cost& price);
    void payGold(std::int64_t n);
    void payMoney(std::int64_t n, bool bCounts = true);   // for the weekly spending
    void payHonor(std::int64_t n);
    void payGoods(int nGoodsId, std::int64_t n);

    void gainGold(std::int64_t n);
    void gainGoods(int nGoodsId, std::int64_t n) { if (n > 0) goods[nGoodsId] += n; }
    std::int64_t getGoods(int nGoodsId) const;

    // ---- His equipment
    ownedEquip& getEquip(std::int64_t nId);                              // refuses a piece that is not his
    ownedEquip* getWorn(const itemData& items, int nActorId, int nPosition);
    int getBagCount() const;
    bool isBagFull() const { return getBagCount() >= info.bagSize; }
    void removeEquip(equipId id);

    bool isRival() const { return info.AccountId.empty(); }              // whom nobody plays
};
