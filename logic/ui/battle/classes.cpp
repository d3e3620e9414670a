#include "logic/features.h"
#include "logic/ui/battle/battle_logic.h"
#include "logic/ui/battle/ui_battle_window.h"

void addMap(classTable&);   // stands in the file of its window

void addBattleClasses(classTable& tClasses) {
    tClasses.add<battleLogic>();
    tClasses.add<uiBattleWindow>();
    addMap(tClasses);
}
