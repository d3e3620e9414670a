#include "logic/features.h"

// Each of these stands in the file of its window.
void addBagPackWindow(classTable&);
void addStoneChooseWindow(classTable&);

void addEquipClasses(classTable& tClasses) {
    addBagPackWindow(tClasses);
    addStoneChooseWindow(tClasses);
}
