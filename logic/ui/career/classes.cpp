#include "logic/features.h"

// Each of these stands in the file of its window.
void addCareerWindow(classTable&);
void addMySkillWindow(classTable&);

void addCareerClasses(classTable& tClasses) {
    addCareerWindow(tClasses);
    addMySkillWindow(tClasses);
}
