// What the tables of login and city promise each other.
#include "logic/data/battle/action_data.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/city/name_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/text/help_data.h"
#include "logic/globals.h"
#include "logic/ui/shared/figures.h"
#include "tests/kit/player.h"

// The tables are looked up by ids that come from other tables, so a row missing in one shows only
// when somebody follows the id. The loops follow them here.
TEST(CityTables, fitTogether) {
    player one;
    for (int nRace = 1; nRace <= 6; ++nRace) {
        const auto* pRace = data_manager->CreateData.get_data(nRace);
        // ASSERT ends the test at once, since the lines below follow both pointers.
        ASSERT_TRUE(pRace && pRace->jobs) << nRace;
        EXPECT_EQ(pRace->raceId, nRace);
        for (const int nJob : *pRace->jobs) EXPECT_TRUE(data_manager->ItemData.getJobData(nJob)) << nJob;
        EXPECT_TRUE(data_manager->SkillData.get_data(pRace->skillId)) << pRace->skillId;
    }
    // Race 6 is the last one, so the loop above leaves none out at the upper end.
    EXPECT_EQ(data_manager->CreateData.get_data(7), nullptr);
    // The last key has to equal the count: keys 1, 2, 4 with a count of 3 would fail here.
    EXPECT_EQ(data_manager->NameData.all().rbegin()->first, data_manager->NameData.get_count());
    for (int nWeapon = 0; nWeapon <= 6; ++nWeapon) EXPECT_TRUE(data_manager->ActionData.get_data(getActionsWithType(nWeapon)[AAT_STAND])) << nWeapon;
    for (const auto* strId : {"backpack", "champion", "enchant", "equip", "equipWear", "forge", "gift", "inherit", "inlay", "jjc", "league", "mail", "map", "mirror", "mix", "myskill", "occupation",
                              "recharge", "shop", "society", "sophistication", "streng", "swallow", "tavern", "teamwar"})
        EXPECT_TRUE(data_manager->HelpData.gethelpData(strId).starts_with("#{")) << strId;
}
