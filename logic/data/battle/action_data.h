#pragma once
#include "logic/data/tables.h"

// What a fighter plays. Each kind has an action for every type of weapon (pairs_data.h).
enum ActorAnimationName {
    AAT_STAND = 1, AAT_ATTACK, AAT_HIT, AAT_DEAD, AAT_JUMP_A, AAT_JUMP_B, AAT_BUFF,
    AAT_QiangJi, AAT_ZhanZhengJianTa, AAT_QiangLiYiJi, AAT_NuJi, AAT_XuanFengZhan, AAT_XueXingKuangBao, AAT_GuZhuYiZhi, AAT_NuZhan
};

// Flies from one fighter's tag to another's.
struct missileInfo {
    int nStartTag = 0, nEndTag = 0;
    tickTime nLastTime{};
    int nEftId = 0;                          // a bullet
};

struct actionRow {
    int nId = 0;
    std::string sActionName, sActionEft;     // animation and effect
    tickTime nLastTime{};
    int nNeedMove = 1;                       // 1: it is played at the target
    std::optional<missileInfo> missile;
    void read(const tableRow& row);
};

class actionData : public table<actionRow> {
public:
    explicit actionData(xls_file_loader& loader) : table(loader, "data/action.txt") {}
};

// An effect's name; the tables write "0" for none.
inline bool isEffect(std::string_view strEft) { return !strEft.empty() && strEft != "0"; }
