#include "logic/features.h"

// Each of these stands in the file of its window.
void addBuddyWindow(classTable&);
void addHeartGiveWindow(classTable&);
void addTrainWindow(classTable&);

void addPartnerClasses(classTable& tClasses) {
    addBuddyWindow(tClasses);
    addHeartGiveWindow(tClasses);
    addTrainWindow(tClasses);
}
