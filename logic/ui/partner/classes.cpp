#include "logic/features.h"

// Each of these stands in the file of its window.

void addPartnerClasses(classTable&) {}
