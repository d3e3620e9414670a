// Numbers that the whole game shares with the server, the data tables and the host. Those of a single feature stand with it,
// those that events carry with the events.
#pragma once
#include <array>
#include <cstdint>
#include <string_view>

inline constexpr int VIP_MAX_LEVEL = 15, STRENGTHEN_MAX_LEVEL = 15, SWALLOW_MAX_LEVEL = 15, CHAMPION_TRAIN_MAX_LEVEL = 999;
inline constexpr std::int64_t GOLD_MAX = 4'000'000'000;
inline constexpr int MONTH_CARD_CHARGE = 1, EXTREME_CARD_CHARGE = 8;   // charge products

// The name of a number that came from a table or the server; empty for one without.
template <std::size_t nNames> constexpr std::string_view nameAt(const std::array<std::string_view, nNames>& tNames, int n) {
    return n >= 0 && n < static_cast<int>(nNames) ? tNames[n] : std::string_view();
}

enum Quality { WHITE = 1, GREEN, BLUE, VIOLET, ORANGE, GODLY };
inline constexpr std::array<std::string_view, 7> QualityText{"", "白色", "绿色", "蓝色", "紫色", "橙色", "神器"};

// Where a piece of equipment is worn.
enum ESuitPartType {
    ESPT_HAT = 1, ESPT_RING, ESPT_SHOULDER, ESPT_CLOTHES, ESPT_HAND_MAIN, ESPT_HAND_VICE, ESPT_PANTS, ESPT_SHOES, ESPT_GLOVES, ESPT_NECKLACE, ESPT_MOUNT,
    ESPT_COUNT = ESPT_MOUNT
};
inline constexpr std::array<std::string_view, ESPT_COUNT + 1> EEquipPosName{"", "头盔", "戒指", "肩膀", "胸甲", "主手", "副手", "护腿", "鞋子", "手套", "项链", "坐骑"};
// How much dearer it is to strengthen a piece that is worn there.
inline constexpr std::array<double, ESPT_COUNT + 1> EEquipPosRatio{0, 1.0, 1.1, 0.9, 1.2, 1.5, 1.2, 1.0, 0.8, 0.8, 1.1, 1.4};

// By the type of "data/equips.txt".
inline constexpr std::array<std::string_view, 5> EEquipTypeName{"", "武器", "防具", "饰品", "坐骑"};

enum EEquipArrayType { EEAT_BODY = 1, EEAT_BAG, EEAT_COUNT = EEAT_BAG };

// Attributes: 1 to 4 primary, 101 to 110 values, 201 to 210 rates, 301 to 314 bonuses and what counts in battle only.
enum EPlayerAttrId {
    EPAI_STRENGTH = 1, EPAI_INTELLIGENCE, EPAI_DEXTERITY, EPAI_VITALITY,
    EPAI_ATTACKDOWN = 101, EPAI_ATTACKUP, EPAI_HITVAL, EPAI_DODGEVAL, EPAI_CRITVAL, EPAI_TOUGHNESS, EPAI_ARMORVAL, EPAI_SUNDERVAL, EPAI_BLOCKVAL, EPAI_HPMAX,
    EPAI_DMGAVOID_RATE = 201, EPAI_CRIT_RATE, EPAI_CRITSTRENGTH, EPAI_BLOCK_RATE, EPAI_BLOCKSTRENGTH, EPAI_SUCKBLOOD_RATE, EPAI_DMGREVERSE_RATE, EPAI_COMBAT_RATE, EPAI_HIT_RATE, EPAI_SUNDER_RATE,
    EPAI_ATTACKVAL_ADD_PERCENT = 301, EPAI_DODGEVAL_ADD_PERCENT, EPAI_TOUGHNESS_ADD_PERCENT, EPAI_ARMORVAL_ADD_PERCENT, EPAI_HITVAL_ADD_PERCENT, EPAI_RECOVERYHP_RATE, EPAI_SUNDERVAL_ADD_PERCENT,
    EPAI_HPMAX_ADD_PERCENT, EPAI_CRITVAL_ADD_PERCENT, EPAI_BLOCKVAL_ADD_PERCENT, EPAI_DMGADD_RATE, EPAI_GOLDADD_RATE, EPAI_EXPADD_RATE, EPAI_EQUIPDROP_RATE,
    EPAI_HEALTH = 401, EPAI_ADD_HURT_VAL, EPAI_FIGHT_BACK_VAL
};

// What the platform's service is asked to open.
enum EPlatformDlgMode { EPDM_LOGIN = 1, EPDM_RECHARGE = 4, EPDM_LOGOUT = 10 };

// What a reward entry is: a value of the player, goods or equipment; and which value.
enum RewardType { USER_TYPE = 10000, GOODS_TYPE = 30000, EQUIP_TYPE = 40000 };
enum RewardId { REWARD_MONEY = 1001, REWARD_GOLD = 1002, REWARD_HONOR = 1011, REWARD_CONVERSION = 1012 };

enum EGoodsType { EGT_STONE = 1, EGT_BOSS_TICKET, EGT_LUCKY_STONE = 12 };

// Ids from here on are equipment, those below are goods.
inline constexpr int nFirstEquipGoodsId = 60'000'000;

// The chips that forging takes and melting gives.
enum ChipType { COMMON_CHIP = 1, SENIOR_CHIP, SUIT_CHIP, EXTREME_CHIP };
inline constexpr std::array<int, EXTREME_CHIP + 1> ChipGoodsId{0, 5101, 5102, 5103, 5104};
