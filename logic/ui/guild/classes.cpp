/*
 * Gathers the guild windows and their manager into the table of classes through one add function
 * for each. The window files keep their classes to themselves and give out just this function, so
 * a new window needs both a declaration and a call here: the declaration alone compiles, but
 * leaves its class out of the table.
 */
#include "logic/features.h"

// Each of these stands in the file of its window.
void addGangManager(classTable&);
void addGangJoinWindow(classTable&);
void addGangWindow(classTable&);
void addGangHallWindow(classTable&);
void addGangMemberWindow(classTable&);
void addGangJoinSettingWindow(classTable&);
void addGonghuiNotice(classTable&);
void addGangRankWindow(classTable&);
void addGangSearchWindow(classTable&);
void addGangCreateWindow(classTable&);
void addGangDonateWindow(classTable&);
void addGangTrainerWindow(classTable&);
void addGonghuiShopWindow(classTable&);
void addBossWindow(classTable&);

void addGuildClasses(classTable& tClasses) {
    addGangManager(tClasses);
    addGangJoinWindow(tClasses);
    addGangWindow(tClasses);
    addGangHallWindow(tClasses);
    addGangMemberWindow(tClasses);
    addGangJoinSettingWindow(tClasses);
    addGonghuiNotice(tClasses);
    addGangRankWindow(tClasses);
    addGangSearchWindow(tClasses);
    addGangCreateWindow(tClasses);
    addGangDonateWindow(tClasses);
    addGangTrainerWindow(tClasses);
    addGonghuiShopWindow(tClasses);
    addBossWindow(tClasses);
}
