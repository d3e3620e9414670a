#pragma once
class classTable;

// Each feature adds the classes that others make by name. A feature that is missing here is missing in the game, and
// nothing else changes.
void addLoginClasses(classTable& tClasses);
void addCityClasses(classTable& tClasses);
void addBattleClasses(classTable& tClasses);
void addChatClasses(classTable& tClasses);
void addGuildClasses(classTable& tClasses);
void addBagClasses(classTable& tClasses);
void addEquipClasses(classTable& tClasses);
void addCareerClasses(classTable& tClasses);
void addPartnerClasses(classTable& tClasses);
void addArenaClasses(classTable& tClasses);
void addTrialsClasses(classTable& tClasses);
void addActivityClasses(classTable& tClasses);
void addShopClasses(classTable& tClasses);
void addFrameClasses(classTable& tClasses);

inline void addClasses(classTable& tClasses) {
    addFrameClasses(tClasses);
    addLoginClasses(tClasses);
    addCityClasses(tClasses);
    addBattleClasses(tClasses);
    addChatClasses(tClasses);
    addGuildClasses(tClasses);
    addBagClasses(tClasses);
    addEquipClasses(tClasses);
    addCareerClasses(tClasses);
    addPartnerClasses(tClasses);
    addArenaClasses(tClasses);
    addTrialsClasses(tClasses);
    addActivityClasses(tClasses);
    addShopClasses(tClasses);
}
