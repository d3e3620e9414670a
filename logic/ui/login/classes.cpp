#include "logic/features.h"

// Each of these stands in the file of its window.
void addLoginSceneWindow(classTable&);
void addLoginWindow(classTable&);
void addCreateWindow(classTable&);
void addDownloadWindow(classTable&);
void addNoticeWindow(classTable&);

void addLoginClasses(classTable& tClasses) {
    addLoginSceneWindow(tClasses);
    addLoginWindow(tClasses);
    addCreateWindow(tClasses);
    addDownloadWindow(tClasses);
    addNoticeWindow(tClasses);
}
