#include "logic/features.h"

void addBagPackWindow(classTable&);   // stands in the file of its window

void addBagClasses(classTable& tClasses) { addBagPackWindow(tClasses); }
