/*
 * Puts the window classes of the activities into the class table by calling one function for each
 * window's file.
 */
#include "logic/features.h"

// Each of these stands in the file of its window.
void addActivityWindow(classTable&);
void addActivityKfcj(classTable&);
// Adds two classes, uiActivityMzcz and uiActivityMzxf, which are made from one template.
void addActivityWeeks(classTable&);
void addActivityZp(classTable&);
void addFestivalSurpriseWindow(classTable&);
void addExtremeCardWindow(classTable&);
void addMonthCardWindow(classTable&);
void addGrowthPlanWindow(classTable&);
void addChargeRepayWindow(classTable&);
void addVipBenefitWindow(classTable&);
void addVipGrowthWindow(classTable&);
void addGiftWindow(classTable&);
void addCdkeyWindow(classTable&);
void addFreshmanGiftWindow(classTable&);

// A new window needs its function both declared above and called here; without the call its class
// is not in the table.
void addActivityClasses(classTable& tClasses) {
    addActivityWindow(tClasses);
    addActivityKfcj(tClasses);
    addActivityWeeks(tClasses);
    addActivityZp(tClasses);
    addFestivalSurpriseWindow(tClasses);
    addExtremeCardWindow(tClasses);
    addMonthCardWindow(tClasses);
    addGrowthPlanWindow(tClasses);
    addChargeRepayWindow(tClasses);
    addVipBenefitWindow(tClasses);
    addVipGrowthWindow(tClasses);
    addGiftWindow(tClasses);
    addCdkeyWindow(tClasses);
    addFreshmanGiftWindow(tClasses);
}
