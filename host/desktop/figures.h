// The figures of the game, for the stage and for the widgets that show one. Each draws around the figure's feet, one unit for
// a world unit.
#pragma once
#include "host/desktop/canvas.h"
#include "host/desktop/stage.h"

void paintStage(canvas& to, const stage& scene);
void paintFigure(canvas& to, const object& o);   // looking to the right
void paintEffect(canvas& to, std::string_view strEffect, double fTime);
void paintMissile(canvas& to, const object& o, point way);
