/*
 * Builds all managers as members of one heap object and publishes each through a reference in
 * dataManager. The constructor first creates that object, which hands the shared table loader to
 * the managers that need it, and then binds the references. Callers work on the managers directly
 * through these references, so nothing passes through dataManager itself afterwards. Clearing
 * empties the managers that hold the player's state without replacing them, which is why a
 * reference stays good for as long as the dataManager lives.
 */
#include "logic/data/data_manager.h"

#include "logic/data/activity/activit_week_reward.h"
#include "logic/data/activity/activity_cj.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/activity/zp_rank_reward.h"
#include "logic/data/arena/rank_award_data.h"
#include "logic/data/arena/team_award_data.h"
#include "logic/data/battle/action_data.h"
#include "logic/data/battle/actor_data.h"
#include "logic/data/battle/buff_data.h"
#include "logic/data/battle/bullet_data.h"
#include "logic/data/battle/pairs_data.h"
#include "logic/data/battle/passive_data.h"
#include "logic/data/battle/skill_action.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/chat/chat_data.h"
#include "logic/data/chat/illegal_text_manager.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/city/name_data.h"
#include "logic/data/guild/boss_buil_addition.h"
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/guild/gang_data.h"
#include "logic/data/guild/gang_skill_data.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/guild/gonghui_shop_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/item/feicui_gp.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/data/shop/vip.h"
#include "logic/data/text/game_text.h"
#include "logic/data/text/help_data.h"
#include "logic/data/text/wordid.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/trail_baiyin_boss_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/data/user/user_data.h"
#include "logic/globals.h"

// C++ builds the members in the order written here and destroys them in reverse, so a manager that
// needs another while it is being built must stand below it. Where a member has the same name as
// its class, the leading :: on the type keeps the two apart. A new manager needs three entries: a
// member here, a reference in the header and an initializer in the constructor below.
struct dataManager::managers {
    // Must stay the first member, because the managers below receive it in their constructors, and
    // some, such as create_data and illegalTextManager, read their rows right there. gHost has to
    // be set before a dataManager is built, since it is dereferenced here.
    xls_file_loader loader{gHost->tables};

    wordID WordIdManager{loader};
    // A member without {loader} is default-constructed and gets no access to the tables from here.
    gameText GameTextManager;
    buffData BuffData{loader};
    skillAction SkillAction{loader};
    skillData SkillData{loader};
    gangSkillData GangSkillData{loader};
    passiveData PassiveData{loader};
    equip_data EquipData;
    actor_data ActorData{loader};
    itemData ItemData{loader};
    prop_data PropData;
    playerExpData PlayerExpData{loader};
    playerAttrData PlayerAttrData;
    playerInfoManager PlayerInfoManager;
    // Its constructor registers event handlers that capture this, so the object must keep its
    // address; living inside the heap object sees to that.
    gangAttrData GangAttrData;
    gangData GangData{loader};
    actionData ActionData{loader};
    pairsData PairsData{loader};
    create_data CreateData{loader};
    name_data NameData{loader};
    serversListData ServerListData{loader};
    userData UserData;
    rankAwardData RankAwardData{loader};
    teamAwardData TeamAwardInfo{loader};
    stoneData StoneData{loader};
    ::gonghuiBossData gonghuiBossData{loader};
    buddyData BuddyData{loader};
    chat_data ChatData;
    ::gonghuiShopData gonghuiShopData{loader};
    ::gonghuiShopItemData gonghuiShopItemData{loader};
    ::mailData mailData;
    taskInfoData TaskInfoData{loader};
    chargeInfoData ChargeInfoData{loader};
    bulletData BulletData{loader};
    activityCj ActivityCj{loader};
    partActivityAwardData PartActivityAwardData{loader};
    activityDataManager ActivityDataManager;
    vip Vip{loader};
    zpData ActivityZp{loader};
    zpRankReward ZpRankReward{loader};
    activitWeekReward ActivitWeekReward{loader};
    helpData HelpData{loader};
    feicuiGp FeicuiGp{loader};
    chargeOrderManager ChargeOrderManager;
    bossBuilAddition BossBuilAddition{loader};
    bossHurt BossHurt{loader};
    baiyinData BaiyinData{loader};
    trailData TrailData;
    championData ChampionData{loader};
    trailBaiyinBossData TrailBaiyinBossData{loader};
    illegalTextManager IllegalTextManager{loader};
};

// The references are bound through all, which works only because the header declares all before
// them: members are initialized in the order of declaration, not in the order of this list. With
// all further down, they would be bound through a pointer that isn't set yet. The unique_ptr rules
// out copying and the declared destructor suppresses moving, so no second dataManager can end up
// sharing these managers.
dataManager::dataManager()
    : all(std::make_unique<managers>()),
      WordIdManager(all->WordIdManager), GameTextManager(all->GameTextManager), BuffData(all->BuffData), SkillAction(all->SkillAction),
      SkillData(all->SkillData), GangSkillData(all->GangSkillData), PassiveData(all->PassiveData), EquipData(all->EquipData),
      ActorData(all->ActorData), ItemData(all->ItemData), PropData(all->PropData), PlayerExpData(all->PlayerExpData),
      PlayerAttrData(all->PlayerAttrData), PlayerInfoManager(all->PlayerInfoManager), GangAttrData(all->GangAttrData), GangData(all->GangData),
      ActionData(all->ActionData), PairsData(all->PairsData), CreateData(all->CreateData), NameData(all->NameData),
      ServerListData(all->ServerListData), UserData(all->UserData), RankAwardData(all->RankAwardData), TeamAwardInfo(all->TeamAwardInfo),
      StoneData(all->StoneData), gonghuiBossData(all->gonghuiBossData), BuddyData(all->BuddyData), ChatData(all->ChatData),
      gonghuiShopData(all->gonghuiShopData), gonghuiShopItemData(all->gonghuiShopItemData), mailData(all->mailData),
      TaskInfoData(all->TaskInfoData), ChargeInfoData(all->ChargeInfoData), BulletData(all->BulletData), ActivityCj(all->ActivityCj),
      PartActivityAwardData(all->PartActivityAwardData), ActivityDataManager(all->ActivityDataManager), Vip(all->Vip),
      ActivityZp(all->ActivityZp), ZpRankReward(all->ZpRankReward), ActivitWeekReward(all->ActivitWeekReward), HelpData(all->HelpData),
      FeicuiGp(all->FeicuiGp), ChargeOrderManager(all->ChargeOrderManager), BossBuilAddition(all->BossBuilAddition), BossHurt(all->BossHurt),
      BaiyinData(all->BaiyinData), TrailData(all->TrailData), ChampionData(all->ChampionData), TrailBaiyinBossData(all->TrailBaiyinBossData),
      IllegalTextManager(all->IllegalTextManager) {}
// Defined here because unique_ptr can delete managers only where the struct is complete; in the
// header it is merely declared.
dataManager::~dataManager() = default;

// Empties the managers in place, so references to them stay valid and constructors don't run a
// second time. That matters for gangAttrData, which registers its event handlers in its
// constructor. A new manager that holds state of the player has to be added here by hand, or its
// data carries over to the next player.
void dataManager::clear_game_data() {
    PlayerInfoManager.clear();
    EquipData.clear();
    GangAttrData.clear();
    PlayerAttrData.clear();
    ChargeOrderManager.clear();
    PropData.clear();
    // BuddyData, like ChampionData below, was given the loader when it was built, and nothing is
    // passed to it here.
    BuddyData.clear();
    mailData.clear();
    ChatData.clear();
    TrailData.clear();
    ChampionData.clear();
}
