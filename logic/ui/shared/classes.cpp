/*
 * Adds the frame scene window and the global window to the class table.
 */
#include "logic/features.h"
#include "logic/ui/shared/frame_window.h"
#include "logic/ui/shared/global_window.h"

void addSharedClasses(classTable& tClasses) {
    tClasses.add<uiFrameSceneWindow>();
    tClasses.add<uiGlobalWindow>();
}
