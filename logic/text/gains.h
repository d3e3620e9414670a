#pragma once
#include "logic/ids.h"
#include "logic/text/equip_texts.h"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// What fights, claims and idle hours bring, as replies tell it.

struct propEntry {
    int GoodsId = 0;
    std::int64_t Number = 0;
    std::optional<int> LuckyValue{};
    bool operator==(const propEntry&) const = default;
};

// A piece of equipment as replies tell it. One that was found may have been sold at once, by a full bag or the player's rules.
struct dropEquip {
    equipId EquipmentId{};
    int GoodsId = 0;
    int Quality = 0;
    std::int64_t SellGold = 0;   // above 0: sold
    int Delete = 0;              // 1: the bag was full
    int StrengthLevel = 0;
    std::vector<attrEntry> AttrbuteData{};
    std::vector<godlyEntry> GodlyData{};
    int StoneHoleNum = 0;        // 0 to 4
    std::vector<int> GemStoneData{};
    int Bind = 0;
    bool operator==(const dropEquip&) const = default;
};

enum eBoxOpenType { BOX_FLAG_DELETE = 0, BOX_FLAG_ADD = 1 };
enum eBoxGotType { BOX_OPEN_GOODS_TYPE_COIN = 1, BOX_OPEN_GOODS_TYPE_MONEY, BOX_OPEN_GOODS_TYPE_PROP, BOX_OPEN_GOODS_TYPE_EQUIP };

// A treasure chest: found only, or opened with its key.
struct battleBox {
    int BoxId = 0;               // 4001 copper, 4002 silver, 4003 gold
    int Flag = BOX_FLAG_DELETE;  // BOX_FLAG_ADD: opened
    int Type = 0;                // eBoxGotType
    std::int64_t Number = 0;
    int GoodsId = 0;
    bool operator==(const battleBox&) const = default;
};

// What a claim grants. What it does not grant is absent.
struct rewardResult {
    std::optional<std::int64_t> coin{}, money{}, honor{}, exp{}, conversion{};
    std::vector<dropEquip> equip{};
    std::vector<propEntry> prop{};
};

// Idle fighting that nobody watched: while the player was away, or a quick battle.
struct offlineRecord {
    std::int64_t nTimes = 0;     // seconds
    int nMapId = 0;              // 0 for none
    int nBattleCount = 0, nWinCount = 0;
    std::int64_t nExp = 0, nGold = 0, nMoney = 0;
    int nLevel = 0;              // levels gained
    std::int64_t nSale = 0;      // gold for the pieces sold at once
    struct equipRow {
        std::string sName;
        int nQuality = 0, nTotal = 0, nSale = 0;
    };
    std::array<equipRow, 6> equips;   // by quality, 1 to 6
    std::vector<propEntry> props;
    std::vector<battleBox> boxs;
};
