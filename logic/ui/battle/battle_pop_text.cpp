/*
 * Moves one line of text along a fixed track by the share of its time that has passed; the track
 * is mirrored for direction 2.
 */
#include "logic/ui/battle/battle_pop_text.h"

#include "logic/ui/battle/battle_helpers.h"

void battlePopText::popText(std::string_view strText, int nDirection) {
    mainWindow.setText(strText);
    nSign = nDirection == 2 ? -1 : 1;
    way = timer{scaled(1s)};
    mainWindow.setVisible(true);
    tick(0us);
}

void battlePopText::tick(tickTime dt) {
    if (!way) return;
    constexpr struct { double fShare, x; } tTrack[] = {{0, -5.1}, {0.1, -1}, {0.9, 1}, {1, 5.1}};
    const bool bThere = way->advance(dt);
    const double f = way->share();
    const int i = f < tTrack[1].fShare ? 0 : f < tTrack[2].fShare ? 1 : 2;
    // Interpolates within the current leg: at share 0.05 x is -3.05, halfway from -5.1 to -1.
    const double x = tTrack[i].x + (tTrack[i + 1].x - tTrack[i].x) * (f - tTrack[i].fShare) / (tTrack[i + 1].fShare - tTrack[i].fShare);
    g_uimgr->set_window_center_pos_by3D(mainWindow.nIndex, nSign * x, -2, 0);
    if (bThere) stop();
}
