#include "logic/features.h"

// Each of these stands in the file of its window.
void addEquipWindow(classTable&);
void addReplaceWindowNone(classTable&);
void addDetailInfoWindow(classTable&);
void addCheckboxEquipment(classTable&);
void addStoneChooseWindow(classTable&);

void addEquipClasses(classTable& tClasses) {
    addEquipWindow(tClasses);
    addReplaceWindowNone(tClasses);
    addDetailInfoWindow(tClasses);
    addCheckboxEquipment(tClasses);
    addStoneChooseWindow(tClasses);
}
