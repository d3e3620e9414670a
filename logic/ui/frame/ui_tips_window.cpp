#include "logic/events/ui.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// A short message over everything else, in a box that fits it, until the player taps it away.
class uiTipsWindow final : public uiWindow {
public:
    uiTipsWindow() : uiWindow("uiTipsWindow", "ui_tips_small.csd") {
        mainWindow.setModal(true);
        onEvent(&uiTipsWindow::onNotice);
        onClick(mainWindow, [this] { setVisible(false); });
    }

private:
    static constexpr double fTextWidth = 296, fLineHeight = 32;

    void onNotice(const ShowSimpleNoticeWindow& notice) {
        if (!notice.strText) return;
        setVisible(true);
        textTips.setSize(fTextWidth, fLineHeight);
        textTips.setRichText(*notice.strText);
        const double w = std::min(textTips.textWidth(), fTextWidth), h = textTips.textHeight();
        textTips.setSize(w, h);
        backTips.setSize(fBoxWidth, h + fRim);
        backTips.setPos(backTips.x(), (fHeight - h - fRim) / 2);
        textTips.setEditPos((fBoxWidth - w) / 2, h + fRim / 2);
    }

    widget backTips = child("Image_1");
    widget textTips = child("Image_1/text_1");
    const double fHeight = mainWindow.height(), fBoxWidth = backTips.width();
    const double fRim = backTips.height() - textTips.height();   // above and below the text together
};

} // namespace

void addTipsWindow(classTable& tClasses) { tClasses.add<uiTipsWindow>(); }
