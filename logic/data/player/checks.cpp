/*
 * Answers short questions about the main player from the stores in data_manager, and hands gains
 * and losses on to those stores. What reads the player's record goes through getMainPlayer, whose
 * null result becomes 0 or false here, so a caller needs no check of his own. The chosen actor
 * lives elsewhere, on gAccount, which has to exist before it is asked.
 */
#include "logic/data/player/checks.h"

#include "logic/account.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/player/prop_data.h"

namespace {

const UserInfo* getMainPlayer() { return data_manager->PlayerAttrData.getMainPlayerData(); }

} // namespace

int getAccountLevel() {
    const auto* player = getMainPlayer();
    return player ? player->userLevel : 0;
}
std::int64_t getAccountFight() {
    const auto* hero = data_manager->PlayerInfoManager.getMainPlayerInfo();
    return hero ? hero->fightVal : 0;
}
bool isGoldEnough(std::int64_t nAmount) {
    const auto* player = getMainPlayer();
    return player && player->userGold >= nAmount;
}
bool isMoneyEnough(std::int64_t nAmount) {
    const auto* player = getMainPlayer();
    return player && player->userMoney >= nAmount;
}
bool isVipEnough(int nLevel) {
    const auto* player = getMainPlayer();
    return player && player->vipLevel >= nLevel;
}
// Without a record the level counts as 0, so isLevelOk(0) holds even then, while isGoldEnough(0)
// does not.
bool isLevelOk(int nLevel) { return getAccountLevel() >= nLevel; }

void changeGold(std::int64_t nAmount) { data_manager->PlayerAttrData.goldChange(nAmount); }
void changeMoney(std::int64_t nAmount) { data_manager->PlayerAttrData.moneyChange(nAmount); }
void changPropNumber(int nGoodsId, std::int64_t nCount) {
    // removeData takes a positive number, so -3 here removes 3; a count of 0 touches nothing.
    if (nCount > 0) data_manager->PropData.addNewData(nGoodsId, nCount);
    if (nCount < 0) data_manager->PropData.removeData(nGoodsId, -nCount);
}

std::int64_t getItemCount(int nGoodsId) {
    // Ids from nFirstEquipGoodsId on are equipment, counted piece by piece in the bag; smaller ids
    // are stacks with a Number.
    if (nGoodsId >= nFirstEquipGoodsId) return data_manager->EquipData.getEquipCount(nGoodsId);
    const auto held = data_manager->PropData.getProp(nGoodsId);
    return held ? held->Number : 0;
}
std::string getGoodName(int nGoodsId) {
    const auto* row = data_manager->ItemData.getGoodsData(nGoodsId);
    return row ? row->goodsName : "";
}
std::string getEquipName(int nGoodsId) {
    const auto* row = data_manager->ItemData.getEquipData(nGoodsId);
    return row ? row->name : "";
}

bool checkAssignEquipHint(int nPart) { return data_manager->EquipData.hasBetter(nPart); }
bool checkEquipHint() { return data_manager->EquipData.hasBetter(); }
// The record is asked for first: without one checkBagFreeSpace gives 0, which would pass for a
// full bag.
bool checkBagHint() { return getMainPlayer() && checkBagFreeSpace() <= 0; }
bool checkCareerHint() {
    const auto* player = getMainPlayer();
    return player && player->jobPoint > 0;
}
int checkBagFreeSpace() {
    const auto* player = getMainPlayer();
    return player ? player->bagSize - data_manager->EquipData.getBagCount() : 0;
}

int getActorId() { return gAccount->nActorId; }
void setActorId(int nActorId) { gAccount->nActorId = nActorId; }
