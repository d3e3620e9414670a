/*
 * Shows the result of fights as rich text in a panel that scrolls. A report event picks the
 * record, either its own or the one the game keeps, and setVisible fills the texts from it. The
 * drop list varies in length, so its height decides that of the panel and of the slide area.
 * Confirming drops the game's record and hides the window.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_slide_com.h"
#include "logic/ui/shared/looks.h"

namespace {

constexpr double nTextsHeight = 230;                       // of the panel, above the list of what was found
constexpr std::int64_t nQuickBattleTime = 2 * 3600;        // a quick battle always stands for two hours

template <class... Part> std::string greenRun(const Part&... parts) { return richColour("21 233 35", parts...); }

// Units that are zero are left out, and seconds are not shown: two hours and no minutes read
// "2小时".
std::string idleTimeText(std::int64_t nSeconds) {
    const auto time = toDatetime(static_cast<double>(nSeconds));
    std::string strTime;
    if (time.nDay > 0) strTime += text(time.nDay, "天");
    if (time.nHour > 0) strTime += text(time.nHour, "小时");
    if (time.nMinute > 0) strTime += text(time.nMinute, "分钟");
    return text("在", greenRun(strTime), "之内");
}

std::string idleMapName(int nMapId) {
    const auto* pMap = data_manager->ItemData.getMapData(nMapId);
    // A map without a row is named by its id, such as "nMapId:7".
    return pMap ? pMap->name : text("nMapId:", nMapId);
}

// One line for each quality that was found, one for the gold of what was sold at once, and one for each chest.
std::string idleDropText(const offlineRecord& record) {
    std::string strDrops;
    for (const auto& row : record.equips) {
        // A quality with nothing found gets no line.
        if (row.nTotal <= 0) continue;
        const auto strColour = getItemColorStrWithQuality(row.nQuality);
        // The total includes what was sold: 5 found and 2 sold give "*5" and then "[卖出：2]". The
        // line break stands inside the last coloured run in both branches.
        if (row.nSale > 0) strDrops += text("掉落：", richColour(strColour, row.sName, "*", row.nTotal), " ", richColour(strColour, "[卖出：", row.nSale, "]", strLineBreak));
        else strDrops += text("掉落：", richColour(strColour, row.sName, "*", row.nTotal, strLineBreak));
    }
    if (record.nSale > 0) strDrops += text("出售获得：", greenRun(record.nSale, "金币", strLineBreak));
    for (const auto& box : record.boxs) strDrops += getBoxString(box) + std::string(strLineBreak);
    return strDrops;
}

// Sums up the fighting that nobody watched: while the player was away, or a quick battle.
class uiReportWindow final : public uiWindow {
public:
    uiReportWindow() : uiWindow("uiReportWindow", "ui_report.csd") {
        slideCom.setOnlyOne();
        onClick({"", "Button_1"}, &uiReportWindow::onBtnOk);
        // The event reaches every listener, whichever list was moved, so the sender is compared
        // with this window's own slide.
        onEvent<SlideUpdatePos>([this](const auto& moved) {
            if (moved.pCom == &slideCom) panel.setPos(panel.x(), moved.nPos);
        });
        onEvent(&uiReportWindow::onReport);
    }

    // Without a record a request to show hides the window instead, so updateView can count on
    // having one.
    void setVisible(bool bShow) override {
        uiWindow::setVisible(bShow && offlineInfo);
        if (bShow && offlineInfo) updateView(*offlineInfo);
    }

private:
    void onReport(const ShowReportWindow& event) {
        // The record of the event comes first; it marks a quick battle, whose time is fixed.
        // Otherwise the game's record is taken with its own time, and if that is missing too, the
        // window stays hidden.
        offlineInfo = event.record ? event.record : gGame->offlineInfo;
        if (event.record) child("text_title_0").setText("战斗日志");
        if (offlineInfo) battleTime = event.record ? nQuickBattleTime : offlineInfo->nTimes;
        setVisible(event.bShow);
    }

    void updateView(const offlineRecord& record) {
        child("text_gjtime").setRichText(idleTimeText(battleTime));
        child("text_gjmap").setRichText(text("您在", greenRun(idleMapName(record.nMapId)), "战斗", greenRun(record.nBattleCount), "次"));
        child("text_gjwin").setRichText(text("战胜：", greenRun(record.nWinCount)));
        // Losses aren't stored: 10 battles with 7 wins give 3.
        child("text_gjlose").setRichText(text("战败：", greenRun(record.nBattleCount - record.nWinCount)));
        child("text_gjexp").setRichText(text("获得经验：", greenRun(record.nExp)));
        child("text_gjgold").setRichText(text("获得金币：", greenRun(record.nGold)));
        child("text_gjlevel").setRichText(text("当前等级：", greenRun(getAccountLevel())));
        const auto textDrop = child("text_gjdrop");
        textDrop.setRichText(idleDropText(record));
        // The text must be set before it is measured, and the widget resized before its height is
        // used below. A list 120 high makes a panel of 230 + 120 = 350.
        textDrop.setSize(textDrop.width(), textDrop.textHeight());
        const double nHeight = nTextsHeight + textDrop.height();
        panel.setSize(panel.width(), nHeight);
        // The panel is the single item of the slide, so both must have the same height; the slide
        // then starts from the top again.
        slideCom.setItemSize(nHeight);
        slideCom.setStartPos(0);
    }

    void onBtnOk() {
        // Once the game's record is gone, a later request without a record of its own finds
        // nothing to show.
        if (offlineInfo) gGame->offlineInfo.reset();
        setVisible(false);
    }

    // Shared with the game or the event, so it lives on here after the game has let go of its own.
    std::shared_ptr<const offlineRecord> offlineInfo;
    std::int64_t battleTime = 0;
    const widget panel = child("ScrollView_1/Panel_1");
    uiSlideCom slideCom{*this, child("ScrollView_1"), 1, SLD_VERTICAL, 500, 0};
};

} // namespace

void addReportWindow(classTable& tClasses) { tClasses.add<uiReportWindow>(); }
