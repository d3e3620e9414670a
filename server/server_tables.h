#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

#include <array>
#include <memory>

// The columns of the client's tables that only the server reads, and the tables that are the server's own.

// What a skill does in a fight.
struct skillRule {
    enum target { self, oneEnemy, allEnemies, weakestFriend, allFriends };
    int nBuffTarget = 0;                     // 1: the buff is for who uses the skill, 2: for its targets
    int eTarget = oneEnemy;
    int nPower = 100, nHits = 1;             // percent of the attack, for each hit
    int nBuffId = 0;
    void read(const tableRow& row) { row(8, nBuffTarget)(10, eTarget)(11, nPower)(12, nHits)(13, nBuffId); }
};

struct buffRule {
    int nType = 0;                           // 0 helps, 1 harms
    int nAttrId = 0, nValue = 0;             // percent; EPAI_HEALTH works at the start of each turn
    int nTurns = 1;
    void read(const tableRow& row) { row(4, nType)(5, nAttrId)(6, nValue)(7, nTurns); }
};

// A passive skill that shows in fights.
struct triggerRule {
    int nWindow = 1, nChance = 0;            // 1 before the fighter acts, 2 after the blow
    int nAttrId = 0, nPercent = 0;
    void read(const tableRow& row) {
        row(2, nWindow)(3, nChance);
        readJoined(row[4], "_", std::tie(nAttrId, nPercent));
    }
};

// Which skills a race, a partner or a monster fights with.
struct actorRule {
    std::string strName;
    std::vector<int> skills;
    void read(const tableRow& row) {
        row(7, strName);
        readJoined(row[8], "|", skills);
    }
};

// What a hero of each race starts with and gains by level, and what his blows draw on: strength, intelligence, dexterity, vitality.
struct raceRule {
    using four = std::array<double, 4>;
    four base{}, growth{}, attack{};
    double fHealth = 1;
    void read(const tableRow& row) {
        readJoined(row[3], "|", base);
        readJoined(row[4], "|", growth);
        readJoined(row[5], "|", attack);
        row(6, fHealth);
    }
};

// How a monster differs from the usual one of its level, in percent.
struct monsterRule {
    int nHealth = 100, nAttack = 100, nArmor = 100, nSpeed = 100, nCrit = 100;
    void read(const tableRow& row) { row(3, nHealth)(4, nAttack)(5, nArmor)(6, nSpeed)(7, nCrit); }
};

// What the server alone knows of a kind of equipment: who finds it, and the chips that it takes and gives.
struct equipRule {
    int nRaceId = 0;                         // 0: every race
    std::array<int, 4> melting{}, forging{}; // by ChipType, less one
    void read(const tableRow& row) {
        row(5, nRaceId);
        for (std::size_t i = 0; i < 4; ++i) row(21 + i, melting[i])(25 + i, forging[i]);
    }
};

// What lies on a map.
struct mapRule {
    struct box {
        int id = 0, weight = 0;
        static constexpr auto fields = std::tuple(&box::id, &box::weight);
    };
    int nDrops = 0;                          // pieces of equipment, in a hundred won battles
    std::vector<box> boxes;
    void read(const tableRow& row) {
        row(17, nDrops);
        readJoined(row[18], "|_", boxes);
    }
};

// What using goods brings: one of these.
struct goodsRule {
    struct content {
        int type = 0, id = 0, num = 0, weight = 0;
        static constexpr auto fields = std::tuple(&content::type, &content::id, &content::num, &content::weight);
    };
    std::vector<content> contents;
    void read(const tableRow& row) { readJoined(row[11], "|_", contents); }
};

// What a partner's task asks for.
struct taskRule {
    int nGoodsId = 0, nCount = 0;
    void read(const tableRow& row) { readJoined(row[2], "_", std::tie(nGoodsId, nCount)); }
};

// What a godly attribute of that level is worth to a piece that devours it.
struct godlyFood {
    int godlyId = 0, godlyLevel = 0;
    std::int64_t nExp = 0;
    void read(const tableRow& row) { row(2, godlyId)(3, godlyLevel)(4, nExp); }
};

// An extra attribute that a piece may be found with.
struct extraRule {
    double fValue = 0, fGrowth = 0;
    int nWeight = 0;
    void read(const tableRow& row) { row(3, fValue)(4, fGrowth)(5, nWeight); }
};

// Goods that the mall may offer.
struct mallRule {
    int nGoodsId = 0, nNumber = 0, nPriceType = 1, nWeight = 0, nLevel = 1;
    std::int64_t nPrice = 0;
    void read(const tableRow& row) { row(2, nGoodsId)(3, nNumber)(4, nPriceType)(5, nPrice)(6, nWeight)(7, nLevel); }
};

// A gift code, once for each player.
struct giftCode {
    std::string strCode;
    std::vector<rewardEntry> rewards;
    void read(const tableRow& row) {
        row(2, strCode);
        rewards = splitRewardList(row[3]);
    }
};

// Somebody whom nobody plays.
struct rivalRule {
    std::string strName;
    int nRaceId = 1, nLevel = 1, nVip = 0;
    void read(const tableRow& row) { row(2, strName)(3, nRaceId)(4, nLevel)(5, nVip); }
};

// A guild that was there before the first player.
struct gangSeed {
    std::string strName, strNotice;
    int nLevel = 1, nMembers = 1;
    std::int64_t nLimit = 0;
    void read(const tableRow& row) { row(2, strName)(3, nLevel)(4, nMembers)(5, strNotice)(6, nLimit); }
};

// All rules of the game. They never change, so the servers of a process share those of a folder.
struct serverTables {
    static const serverTables& of(const std::string& strPackage);
    explicit serverTables(const std::string& strPackage);
    ~serverTables();
    serverTables(const serverTables&) = delete;

private:
    struct managers;
    std::unique_ptr<managers> all;   // the client's own, each with a header of its own

public:
    const class itemData& items;
    const class stoneData& stones;
    const class playerExpData& exps;
    const class buddyData& buddies;
    const class vip& vips;
    const class create_data& looks;
    table<rivalRule> rivals;

    const class chargeInfoData& products;
    const class taskInfoData& giftTasks;
    const class partActivityAwardData& activities;
    const class activitWeekReward& weekRewards;
    const class zpData& turntable;
    const class zpRankReward& turntableRanks;
    table<giftCode> giftCodes;

    const class championData& talents;
    const class baiyinData& floors;
    const class rankAwardData& places;
    const class teamAwardData& wars;

    const class gangData& gangs;
    const class gangSkillData& gangSkills;
    const class gonghuiShopData& gangShop;
    const class gonghuiShopItemData& gangShopItems;
    const class gonghuiBossData& gangBosses;
    const class bossBuilAddition& bossAdditions;
    const class bossHurt& bossBands;
    table<gangSeed> gangSeeds;

    const class skillData& skillTexts;
    table<skillRule> skills;
    table<buffRule> buffs;
    table<triggerRule> triggers;
    table<actorRule> actors;
    table<equipRule> equips;
    table<goodsRule> goods;
    table<mapRule> maps;
    table<taskRule> taskGoods;
    table<godlyFood> godlyFoods;
    table<raceRule> races;
    table<monsterRule> monsters;
    const class feicuiGp& tributes;
    table<mallRule> mall;
    table<extraRule> extras;
};
