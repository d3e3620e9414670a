#include "logic/features.h"

// Each of these stands in the file of its window.
void addMailWindow(classTable&);

void addChatClasses(classTable& tClasses) { addMailWindow(tClasses); }
