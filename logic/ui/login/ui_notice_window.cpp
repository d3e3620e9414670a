#include "logic/config.h"
#include "logic/network/transfer.h"
#include "logic/ui/kit/ui_slide_com.h"

namespace {

// The notice board: a page of the operators' web server, shown before the first login of a run.
class uiNoticeWindow final : public uiWindow {
public:
    uiNoticeWindow() : uiWindow("uiNoticeWindow", "ui_gonggao.csd") {
        slideCom.setOnlyOne();
        onClick({"Button_1", ""}, [this] { setVisible(false); });
        onEvent(&uiNoticeWindow::onScroll);
        onAny<ShowNoticeWindow>(&uiNoticeWindow::showNotice);
        onEvent(&uiNoticeWindow::onTick);
    }

private:
    void onShow() override {
        txtNotice.setText("");
        untilFetch = {1s};
        sendEvent(ShowWaitingWindow{true});
    }

    // Also when the player has closed it meanwhile: the waiting ends here.
    void onTick(const Tick& tick) {
        if (!untilFetch.isOver() && untilFetch.advance(tick.nPassed)) showNotice();
    }

    void showNotice() {
        txtNotice.setRichText(getNoticeContent());
        const double h = txtNotice.textHeight();
        pageNotice.setSize(pageNotice.width(), h);
        txtNotice.setSize(txtNotice.width(), h);
        slideCom.setItemSize(h);
    }

    // What stands in the page's body, in the markup of our labels. Nothing else of the page is looked at.
    static std::string getNoticeContent() {
        constexpr std::string_view strBegin = "<body>", strEnd = "</body>";
        const auto strPage = getPage(g->strNoticeUrl, 5).value_or("");
        sendEvent(ShowWaitingWindow{false});
        const auto nBegin = strPage.find(strBegin), nEnd = strPage.find(strEnd);
        if (nBegin == strPage.npos || nEnd == strPage.npos || nEnd < nBegin + strBegin.size()) return "";
        return strPage.substr(nBegin + strBegin.size(), nEnd - nBegin - strBegin.size());
    }

    void onScroll(const SlideUpdatePos& moved) {
        if (moved.pCom == &slideCom) pageNotice.setPos(pageNotice.x(), moved.nPos);
    }

    timer untilFetch{5s};
    widget pageNotice = child("ScrollView_1/Panel_1"), txtNotice = child("ScrollView_1/Panel_1/Text_10");
    uiSlideCom slideCom{*this, child("ScrollView_1"), 1, SLD_VERTICAL, 600, 0};
};

} // namespace

void addNoticeWindow(classTable& tClasses) { tClasses.add<uiNoticeWindow>(); }
