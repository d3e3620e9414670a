#pragma once
#include "logic/ui/kit/ui_window.h"

// Stands in for a screen that has no window of its own: shows its caption, and a button that leads back to the opener.
// None for a class that has no caption.
owned<uiWindow> makeCaptionWindow(std::string_view strClassName, const uiPart& opener);
