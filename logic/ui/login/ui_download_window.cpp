/*
 * Shows how far G_DOWNLOAD is, asking it again on each Tick. Until both of its numbers are above
 * zero the bar is hidden and a row of dots grows; after that the bar and the amounts are shown. It
 * only reads the progress and neither starts nor stops the download.
 */
#include "logic/data/data_manager.h"
#include "logic/data/text/game_text.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/update/resource_update.h"

namespace {

// How far the update of the game's files has come. It stays until the game starts anew.
class uiDownloadWindow final : public uiWindow {
public:
    uiDownloadWindow() : uiWindow("ui_download_window", "ui_gengxinjiemian.csd") {
        mainWindow.setModal(true);
        onEvent(&uiDownloadWindow::onTick);
    }

private:
    // Dots, until the first file has come.
    void onTick(const Tick& tick) {
        const auto [fDone, fTotal] = G_DOWNLOAD->download_process();
        const bool bBar = fDone > 0 && fTotal > 0;
        barProgress.setVisible(bBar);
        if (bBar) {
            const auto kilobytes = [](double f) { return std::to_string(static_cast<std::int64_t>(f / 1024)); };
            // bBar has ruled out a total of 0. 512000 of 2048000 gives 25 percent and the texts
            // 500 and 2000; fractions of a kilobyte are cut off.
            barProgress.setPercent(fDone / fTotal * 100);
            txtProgress.setText(fillText(data_manager->GameTextManager.getGameText(140), {kilobytes(fDone), kilobytes(fTotal)}));
            return;
        }
        if (nextDot.advance(tick.nPassed)) {
            nextDot.nPassed = {};
            // Grows by two characters, from 2 to 12, then falls back to one dot: six steps of half
            // a second.
            strDot = strDot.size() < 12 ? strDot + ". " : ". ";
        }
        txtProgress.setText(fillText(data_manager->GameTextManager.getGameText(158), {strDot}));
    }

    std::string strDot = ". ";
    timer nextDot{500ms};
    widget barProgress = child("youxigengxin/LoadingBar_2"), txtProgress = child("youxigengxin/Text_002");
};

} // namespace

void addDownloadWindow(classTable& tClasses) { tClasses.add<uiDownloadWindow>(); }
