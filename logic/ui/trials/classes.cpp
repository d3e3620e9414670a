#include "logic/features.h"

// Each of these stands in the file of its window.
void addTrailWindow(classTable&);
void addTrailBaiyinWindow(classTable&);
void addChampionTraining(classTable&);
void addChampionMirror(classTable&);

void addTrialsClasses(classTable& tClasses) {
    addTrailWindow(tClasses);
    addTrailBaiyinWindow(tClasses);
    addChampionTraining(tClasses);
    addChampionMirror(tClasses);
}
