#pragma once
#include <cstdint>
#include <string>

// Small questions about the player, asked before something is offered. Before a login nothing is enough, and nothing held.

int getAccountLevel();
std::int64_t getAccountFight();
bool isGoldEnough(std::int64_t nAmount);
bool isMoneyEnough(std::int64_t nAmount);               // diamonds
bool isVipEnough(int nLevel);
bool isLevelOk(int nLevel);

// What the server has already given or taken.
void changeGold(std::int64_t nAmount);
void changeMoney(std::int64_t nAmount);
void changPropNumber(int nGoodsId, std::int64_t nCount);

std::int64_t getItemCount(int nGoodsId);                // of goods, or of a kind of equipment in the bag
std::string getGoodName(int nGoodsId);
std::string getEquipName(int nGoodsId);

// What the red dots mean.
bool checkAssignEquipHint(int nPart);                   // the bag holds something better for this part
bool checkEquipHint();
bool checkBagHint();                                    // the bag is full
bool checkCareerHint();
int checkBagFreeSpace();                                // below 0 when the bag holds more than its size

// Whose equipment the windows show: the hero, or a partner by his number from 1 to 5.
inline constexpr int nMainActorId = 0;
int getActorId();
void setActorId(int nActorId);
