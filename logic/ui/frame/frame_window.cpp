/*
 * Runs the main scene: it makes the parts by class name, switches pages on request and passes each
 * tick to them. A page is made on the first visit and then kept in the map, hidden while another
 * is shown. Requests for item details go to one of two displays, and a change of page closes both.
 * Parts that can't be made stay null, so their uses are guarded.
 */
#include "logic/ui/frame/frame_window.h"

#include "logic/events/battle.h"
#include "logic/game.h"
#include "logic/text/text.h"

namespace {

// Read by window id, so the names must keep the order of the ids. The range check in gotoWindow
// keeps other ids away from this table.
constexpr std::string_view tPageClasses[] = {"", "uiMajorCityWindow", "uiCareerWindow", "uiBattleWindow", "uiEquipWindow", "uiBagPackWindow"};

} // namespace

// Yields null when the class can't be made; otherwise the part is also tied to the frame as its
// owner.
template <class T> owned<T> uiFrameSceneWindow::makePart(std::string_view strClassName) {
    auto part = gClasses->make<T>(strClassName);
    if (part) own(*part);
    return part;
}

// The order of the listeners is part of the game: the battle loop ticks before the frame and its pages.
uiFrameSceneWindow::uiFrameSceneWindow() : eventOwner("uiFrameSceneWindow") {
    sceneManager = makePart<cityScene>("sceneManager");
    equipDisplayWindow = makePart<uiItemDisplay>("uiDetailInfo");
    commonNoticeWindow = makePart<uiItemDisplay>("uiCommonNoticeWindow");
    setItemDiplayMode(EIDM_HIDEALL);
    battleLogic = makePart<eventOwner>("battleLogic");
    onEvent<ChangeWindowEvent>([this](const auto& event) { gotoWindow(event.nWindowId); });
    onEvent(&uiFrameSceneWindow::onShowItemInfo);
    onEvent<SetItemDisplayMode>([this](const auto& event) { setItemDiplayMode(event.eMode); });
    onEvent(&uiFrameSceneWindow::onTick);
    gotoWindow(WI_CITY);
    sendEvent(BattleSearching{});
    // The flag is set as it is read, so a later frame doesn't open the report again.
    if (!std::exchange(gGame->bReport, true)) sendEvent(ShowReportWindow{true});
    onEvent<JumpToMeltingWindow>([this](const auto&) {
        gotoWindow(WI_BAG);
        if (auto* pBag = getPage(WI_BAG)) pBag->onMelting();
    });
}

uiPage* uiFrameSceneWindow::getPage(int nWindowId) const {
    const auto it = windows.find(nWindowId);
    return it == windows.end() ? nullptr : it->second.get();
}

void uiFrameSceneWindow::gotoWindow(int nWindowId) {
    const bool bPage = nWindowId >= WI_CITY && nWindowId <= WI_BAG;
    setItemDiplayMode(EIDM_HIDEALL);
    for (const auto& [nId, page] : windows) page->setVisible(false);
    if (bPage) {
        if (!getPage(nWindowId))
            if (auto page = makePart<uiPage>(tPageClasses[nWindowId])) windows[nWindowId] = std::move(page);
        if (auto* pPage = getPage(nWindowId)) pPage->setVisible(true);
    }
    // Set even when the page is missing, so getWindowType reports what was asked for.
    curType = nWindowId;
    if (sceneManager) sceneManager->setSceneType(nWindowId);
}

void uiFrameSceneWindow::on_touch_begin(double x, double y) {
    if (sceneManager && getPage(WI_CITY)) sceneManager->on_touch_begin(x, y);
}

void uiFrameSceneWindow::onShowItemInfo(const ShowItemInfo& item) {
    if (!item.nItemId) return;
    print(text("showItemInfoWindow  itemType:", item.eItemType, " itemId:", *item.nItemId, " itemNum:", item.nItemNum.value_or(0)));
    const bool bEquip = item.eItemType == EIT_BAG_EQUIP || item.eItemType == EIT_BODY_EQUIP;
    if (!bEquip && item.eItemType != EIT_GOODS) return;
    if (const auto& display = bEquip ? equipDisplayWindow : commonNoticeWindow) display->setItem(item);
    setItemDiplayMode(bEquip ? EIDM_EQUIP : EIDM_GOODS);
}

// Opening one display leaves the other as it is; EIDM_HIDEALL is the mode that touches both.
void uiFrameSceneWindow::setItemDiplayMode(int eMode) {
    if (equipDisplayWindow && (eMode == EIDM_EQUIP || eMode == EIDM_HIDEALL)) equipDisplayWindow->setVisible(eMode == EIDM_EQUIP);
    if (commonNoticeWindow && (eMode == EIDM_GOODS || eMode == EIDM_HIDEALL)) commonNoticeWindow->setVisible(eMode == EIDM_GOODS);
}

void uiFrameSceneWindow::onTick(const Tick& tick) {
    // Hidden pages tick too. A page may open a new one in its tick, since inserting into a
    // std::map leaves iterators valid.
    for (const auto& [nId, page] : windows) {
        page->tick(tick.nPassed);
        if (isReleased()) return;   // a page may end the scene
    }
    delWindows.tick(tick.nPassed);
}

void uiFrameSceneWindow::onRelease() {
    setItemDiplayMode(EIDM_HIDEALL);
    for (const auto& [nId, page] : windows) page->setVisible(false);
    gFrameWindow = nullptr;
    gDelWindows = nullptr;
}

// Runs before the parts are made, so they can already find the frame while they are constructed.
uiFrameSceneWindow::globalNames::globalNames(uiFrameSceneWindow& frame) : frame(frame) {
    gFrameWindow = &frame;
    gDelWindows = &frame.delWindows;
}
uiFrameSceneWindow::globalNames::~globalNames() {
    if (gFrameWindow == &frame) gFrameWindow = nullptr, gDelWindows = nullptr;
}

int getWindowType() { return gFrameWindow ? gFrameWindow->getWindowType() : WI_CITY; }
