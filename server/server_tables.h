#pragma once
#include "host/table_files.h"
#include "logic/data/activity/activit_week_reward.h"
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/activity/zp_rank_reward.h"
#include "logic/data/arena/rank_award_data.h"
#include "logic/data/arena/team_award_data.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/guild/boss_buil_addition.h"
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gang_data.h"
#include "logic/data/guild/gang_skill_data.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/guild/gonghui_shop_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/item/feicui_gp.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/data/shop/vip.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/champion_data.h"

#include <array>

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

// All rules of the game. They never change.
struct serverTables {
    explicit serverTables(const std::string& strPackage) : files(strPackage, strPackage) {}

    tableFiles files;
    xls_file_loader loader{files};

    itemData items{loader};
    stoneData stones{loader};
    playerExpData exps{loader};
    buddyData buddies{loader};
    vip vips{loader};
    create_data looks{loader};
    table<rivalRule> rivals{loader, "data/server/rivals.txt"};

    chargeInfoData products{loader};
    taskInfoData giftTasks{loader};
    partActivityAwardData activities{loader};
    activitWeekReward weekRewards{loader};
    zpData turntable{loader};
    zpRankReward turntableRanks{loader};
    table<giftCode> giftCodes{loader, "data/server/giftcodes.txt"};

    championData talents{loader};
    baiyinData floors{loader};
    rankAwardData places{loader};
    teamAwardData wars{loader};

    gangData gangs{loader};
    gangSkillData gangSkills{loader};
    gonghuiShopData gangShop{loader};
    gonghuiShopItemData gangShopItems{loader};
    gonghuiBossData gangBosses{loader};
    bossBuilAddition bossAdditions{loader};
    bossHurt bossBands{loader};
    table<gangSeed> gangSeeds{loader, "data/server/gangs.txt"};

    skillData skillTexts{loader};
    table<skillRule> skills{loader, "data/skill_action.txt"};
    table<buffRule> buffs{loader, "data/buff.txt"};
    table<triggerRule> triggers{loader, "data/passive.txt"};
    table<actorRule> actors{loader, "data/actors.txt"};
    table<equipRule> equips{loader, "data/equips.txt"};
    table<goodsRule> goods{loader, "data/goods.txt"};
    table<mapRule> maps{loader, "data/map.txt"};
    table<taskRule> taskGoods{loader, "data/buddy/buddytaskitem.txt"};
    table<godlyFood> godlyFoods{loader, "data/artifact.txt"};
    table<raceRule> races{loader, "data/server/races.txt"};
    table<monsterRule> monsters{loader, "data/server/monsters.txt"};
    feicuiGp tributes{loader};
    table<mallRule> mall{loader, "data/server/mall.txt"};
    table<extraRule> extras{loader, "data/server/extras.txt"};
};
