/*
 * Builds all rules of the game from one folder and shares them. The tables that have classes of
 * their own live in managers, together with the loader that they read through, and serverTables
 * hands them out as references. The server's further tables are its direct members and use the
 * same loader. Callers get the whole set through of, which reads a folder once and keeps it.
 */
#include "server/server_tables.h"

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

#include <map>
#include <mutex>

// Kept out of the header, which names these classes without including them; whoever uses one
// includes that one's header.
struct serverTables::managers {
    explicit managers(const std::string& strPackage) : files(strPackage, strPackage) {}

    tableFiles files;
    // Members are built in the order they are declared. The loader takes the files and each table
    // takes the loader, so both have to stay above the tables.
    xls_file_loader loader{files};

    itemData items{loader};
    stoneData stones{loader};
    playerExpData exps{loader};
    buddyData buddies{loader};
    vip vips{loader};
    create_data looks{loader};
    chargeInfoData products{loader};
    taskInfoData giftTasks{loader};
    partActivityAwardData activities{loader};
    activitWeekReward weekRewards{loader};
    zpData turntable{loader};
    zpRankReward turntableRanks{loader};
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
    skillData skillTexts{loader};
    feicuiGp tributes{loader};
};

// The header declares "all" before the references and tables, so it is built first whatever the
// order written here. If it moved below them, they would be bound through a pointer that isn't set
// yet.
serverTables::serverTables(const std::string& strPackage)
    : all(std::make_unique<managers>(strPackage)), items(all->items), stones(all->stones), exps(all->exps), buddies(all->buddies), vips(all->vips),
      looks(all->looks), rivals(all->loader, "data/server/rivals.txt"), products(all->products), giftTasks(all->giftTasks),
      activities(all->activities), weekRewards(all->weekRewards), turntable(all->turntable), turntableRanks(all->turntableRanks),
      giftCodes(all->loader, "data/server/giftcodes.txt"), talents(all->talents), floors(all->floors), places(all->places), wars(all->wars),
      gangs(all->gangs), gangSkills(all->gangSkills), gangShop(all->gangShop), gangShopItems(all->gangShopItems), gangBosses(all->gangBosses),
      bossAdditions(all->bossAdditions), bossBands(all->bossBands), gangSeeds(all->loader, "data/server/gangs.txt"), skillTexts(all->skillTexts),
      skills(all->loader, "data/skill_action.txt"), buffs(all->loader, "data/buff.txt"), triggers(all->loader, "data/passive.txt"),
      actors(all->loader, "data/actors.txt"), equips(all->loader, "data/equips.txt"), goods(all->loader, "data/goods.txt"),
      maps(all->loader, "data/map.txt"), taskGoods(all->loader, "data/buddy/buddytaskitem.txt"), godlyFoods(all->loader, "data/artifact.txt"),
      races(all->loader, "data/server/races.txt"), monsters(all->loader, "data/server/monsters.txt"), tributes(all->tributes),
      mall(all->loader, "data/server/mall.txt"), extras(all->loader, "data/server/extras.txt") {}
// Defaulted here and not in the header, because the unique_ptr can only delete managers where that
// type is complete.
serverTables::~serverTables() = default;

const serverTables& serverTables::of(const std::string& strPackage) {
    static std::mutex lock;
    static std::map<std::string, const serverTables> tRead;
    // Held while a folder is read, so a second caller waits for the finished tables instead of
    // reading them again. Reading another folder waits as well.
    const std::lock_guard guard(lock);
    // The tables can't be copied, so try_emplace builds them inside the map, and only when the
    // path is new. Entries of a map never move, so the reference stays good when other folders are
    // added. The path is compared as text: two spellings of one folder are read twice.
    return tRead.try_emplace(strPackage, strPackage).first->second;
}
