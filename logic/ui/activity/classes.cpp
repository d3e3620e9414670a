#include "logic/features.h"

// Each of these stands in the file of its window.
void addChargeRepayWindow(classTable&);

void addActivityClasses(classTable& tClasses) {
    addChargeRepayWindow(tClasses);
}
