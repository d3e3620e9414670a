#pragma once
#include <memory>

class actionData;
class activitWeekReward;
class activityCj;
class activityDataManager;
class actor_data;
class baiyinData;
class bossBuilAddition;
class bossHurt;
class buddyData;
class buffData;
class bulletData;
class championData;
class chargeInfoData;
class chargeOrderManager;
class chat_data;
class create_data;
class equip_data;
class feicuiGp;
class gameText;
class gangAttrData;
class gangData;
class gangSkillData;
class gonghuiBossData;
class gonghuiShopData;
class gonghuiShopItemData;
class helpData;
class illegalTextManager;
class itemData;
class mailData;
class name_data;
class pairsData;
class partActivityAwardData;
class passiveData;
class playerAttrData;
class playerExpData;
class playerInfoManager;
class prop_data;
class rankAwardData;
class serversListData;
class skillAction;
class skillData;
class stoneData;
class taskInfoData;
class teamAwardData;
class trailBaiyinBossData;
class trailData;
class userData;
class vip;
class wordID;
class zpData;
class zpRankReward;

// Owns every table of rules and every state of the player for the life of the program, and builds them in this order. Each
// manager has a header of its own.
class dataManager {
    struct managers;
    std::unique_ptr<managers> all;

public:
    dataManager();
    ~dataManager();
    void clear_game_data();   // forgets the player; rules, settings and what belongs to no player stay

    wordID& WordIdManager;
    gameText& GameTextManager;
    buffData& BuffData;
    skillAction& SkillAction;
    skillData& SkillData;
    gangSkillData& GangSkillData;
    passiveData& PassiveData;
    equip_data& EquipData;
    actor_data& ActorData;
    itemData& ItemData;
    prop_data& PropData;
    playerExpData& PlayerExpData;
    playerAttrData& PlayerAttrData;
    playerInfoManager& PlayerInfoManager;
    gangAttrData& GangAttrData;
    gangData& GangData;
    actionData& ActionData;
    pairsData& PairsData;
    create_data& CreateData;
    name_data& NameData;
    serversListData& ServerListData;
    userData& UserData;
    rankAwardData& RankAwardData;
    teamAwardData& TeamAwardInfo;
    stoneData& StoneData;
    ::gonghuiBossData& gonghuiBossData;
    buddyData& BuddyData;
    chat_data& ChatData;
    ::gonghuiShopData& gonghuiShopData;
    ::gonghuiShopItemData& gonghuiShopItemData;
    ::mailData& mailData;
    taskInfoData& TaskInfoData;
    chargeInfoData& ChargeInfoData;
    bulletData& BulletData;
    activityCj& ActivityCj;
    partActivityAwardData& PartActivityAwardData;
    activityDataManager& ActivityDataManager;
    vip& Vip;
    zpData& ActivityZp;
    zpRankReward& ZpRankReward;
    activitWeekReward& ActivitWeekReward;
    helpData& HelpData;
    feicuiGp& FeicuiGp;
    chargeOrderManager& ChargeOrderManager;
    bossBuilAddition& BossBuilAddition;
    bossHurt& BossHurt;
    baiyinData& BaiyinData;
    trailData& TrailData;
    championData& ChampionData;
    trailBaiyinBossData& TrailBaiyinBossData;
    illegalTextManager& IllegalTextManager;
};
