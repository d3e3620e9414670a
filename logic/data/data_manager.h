#pragma once
#include <memory>

// Owns every table of rules and every state of the player for the life of the program, and builds them in this order. Each
// manager has a header of its own.
class dataManager {
    struct managers;
    std::unique_ptr<managers> all;

public:
    dataManager();
    ~dataManager();
    void clear_game_data();   // forgets the player; rules, settings and what belongs to no player stay

    class wordID& WordIdManager;
    class gameText& GameTextManager;
    class buffData& BuffData;
    class skillAction& SkillAction;
    class skillData& SkillData;
    class gangSkillData& GangSkillData;
    class passiveData& PassiveData;
    class equip_data& EquipData;
    class actor_data& ActorData;
    class itemData& ItemData;
    class prop_data& PropData;
    class playerExpData& PlayerExpData;
    class playerAttrData& PlayerAttrData;
    class playerInfoManager& PlayerInfoManager;
    class gangAttrData& GangAttrData;
    class gangData& GangData;
    class actionData& ActionData;
    class pairsData& PairsData;
    class create_data& CreateData;
    class name_data& NameData;
    class serversListData& ServerListData;
    class userData& UserData;
    class rankAwardData& RankAwardData;
    class teamAwardData& TeamAwardInfo;
    class stoneData& StoneData;
    class gonghuiBossData& gonghuiBossData;
    class buddyData& BuddyData;
    class chat_data& ChatData;
    class gonghuiShopData& gonghuiShopData;
    class gonghuiShopItemData& gonghuiShopItemData;
    class mailData& mailData;
    class taskInfoData& TaskInfoData;
    class chargeInfoData& ChargeInfoData;
    class bulletData& BulletData;
    class activityCj& ActivityCj;
    class partActivityAwardData& PartActivityAwardData;
    class activityDataManager& ActivityDataManager;
    class vip& Vip;
    class zpData& ActivityZp;
    class zpRankReward& ZpRankReward;
    class activitWeekReward& ActivitWeekReward;
    class helpData& HelpData;
    class feicuiGp& FeicuiGp;
    class chargeOrderManager& ChargeOrderManager;
    class bossBuilAddition& BossBuilAddition;
    class bossHurt& BossHurt;
    class baiyinData& BaiyinData;
    class trailData& TrailData;
    class championData& ChampionData;
    class trailBaiyinBossData& TrailBaiyinBossData;
    class illegalTextManager& IllegalTextManager;
};
