/*
 * Shows the help text whose id a ShowHelpInfo event brings, sized and placed by its height, until
 * a click hides it.
 */
#include "logic/data/data_manager.h"
#include "logic/data/text/help_data.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// What the "?" buttons open: one help text, in a box as high as the text.
class uiHelpWindow final : public uiWindow {
public:
    uiHelpWindow() : uiWindow("uiHelpWindow", "ui_yingdao03.csd") {
        onClick({"combin/Image_2", "Image_3"}, [this] { setVisible(false); });
        onEvent(&uiHelpWindow::setHelpInfo);
    }

private:
    void setHelpInfo(const ShowHelpInfo& wanted) {
        setVisible(true);
        txtHelp.setRichText(data_manager->HelpData.gethelpData(wanted.strHelpId));
        // Measured only after the text is set, since both sizes and the position depend on it.
        // With a mainHeight of 960 and a text 300 high, the box becomes 310 high and "combin" goes
        // to y 330.
        const double h = txtHelp.textHeight();
        box.setSize(width, h + 10);
        txtHelp.setSize(width, h + 10);
        child("combin").setPos(0, (mainHeight - h) / 2);
    }

    widget box = child("combin/Image_2"), txtHelp = child("combin/Image_2/Text_13");
    const double mainHeight = mainWindow.height(), width = box.width();
};

} // namespace

void addHelpWindow(classTable& tClasses) { tClasses.add<uiHelpWindow>(); }
