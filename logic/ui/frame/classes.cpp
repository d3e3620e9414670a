/*
 * Enters the frame, the global window and the smaller overlays in the class table, from which they
 * are later made by name.
 */
#include "logic/features.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/frame/global_window.h"

// Each of these stands in the file of its window.
void addWaitingWindow(classTable&);
// No header declares these functions, so a signature changed in a window's file must be changed
// here too, or linking fails.
void addTipsWindow(classTable&);
void addConfirmNoticeWin(classTable&);
void addCommonNoticeWindow(classTable&);
void addReportWindow(classTable&);
void addMaoziWindow(classTable&);
void addLevelUpEffect(classTable&);
void addPlaceholders(classTable&);
void addPropertyChangeManager(classTable&);

void addFrameClasses(classTable& tClasses) {
    tClasses.add<uiFrameSceneWindow>();
    tClasses.add<uiGlobalWindow>();
    addWaitingWindow(tClasses);
    addTipsWindow(tClasses);
    addConfirmNoticeWin(tClasses);
    addCommonNoticeWindow(tClasses);
    addReportWindow(tClasses);
    addMaoziWindow(tClasses);
    addLevelUpEffect(tClasses);
    addPlaceholders(tClasses);
    addPropertyChangeManager(tClasses);
}
