// Shows the stage and the widgets as a player would see them.
#pragma once
#include "host/desktop/canvas.h"
#include "host/desktop/stage.h"

void paintScreen(canvas& to, const stage& scene, const widgetTree& widgets);
bool saveScreen(const stage& scene, const widgetTree& widgets, const std::string& strFile);
