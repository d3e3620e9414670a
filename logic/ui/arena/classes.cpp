#include "logic/features.h"

// Each of these stands in the file of its window.
void addGloryHallWindow(classTable&);
void addRankJJCWindow(classTable&);
void addTeamBattleWindow(classTable&);
void addRongyuWindow(classTable&);

void addArenaClasses(classTable& tClasses) {
    addGloryHallWindow(tClasses);
    addRankJJCWindow(tClasses);
    addTeamBattleWindow(tClasses);
    addRongyuWindow(tClasses);
}
