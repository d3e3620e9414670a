#include "logic/features.h"

// Each of these stands in the file of its window.
void addChargeWindow(classTable&);
void addShopWindow(classTable&);
void addWonderLandWindow(classTable&);
void addFeicuiGpWindow(classTable&);

void addShopClasses(classTable& tClasses) {
    addChargeWindow(tClasses);
    addShopWindow(tClasses);
    addWonderLandWindow(tClasses);
    addFeicuiGpWindow(tClasses);
}
