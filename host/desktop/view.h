// Shows the stage and the widgets as a player would see them.
#pragma once
#include "host/desktop/canvas.h"
#include "host/desktop/stage.h"

void paintStage(canvas& to, const stage& scene);
void paintWidgets(canvas& to, const widgetTree& tree);
