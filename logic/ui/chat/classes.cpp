#include "logic/features.h"

// Each of these stands in the file of its window.
void addMailWindow(classTable&);
void addChatPlayerList(classTable&);
void addChatPlayerView(classTable&);

void addChatClasses(classTable& tClasses) {
    addMailWindow(tClasses);
    addChatPlayerList(tClasses);
    addChatPlayerView(tClasses);
}
