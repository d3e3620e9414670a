#include "logic/features.h"

// Each of these stands in the file of its window.
void addSceneManager(classTable&);
void addMajorCityWindow(classTable&);
void addPlayerHeadDetailWindow(classTable&);
void addGuideWindow(classTable&);
void addHelpWindow(classTable&);

void addCityClasses(classTable& tClasses) {
    addSceneManager(tClasses);
    addMajorCityWindow(tClasses);
    addPlayerHeadDetailWindow(tClasses);
    addGuideWindow(tClasses);
    addHelpWindow(tClasses);
}
