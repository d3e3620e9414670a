#pragma once
#include "logic/events/core.h"
#include "logic/ui/kit/sub_window.h"

// The 3D city behind the pages.
class cityScene : public eventOwner {
public:
    using eventOwner::eventOwner;
    virtual void setSceneType(int nWindowId) = 0;
    virtual void on_touch_begin(double x, double y) = 0;
};

// Shows the details of one item.
class uiItemDisplay : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void setItem(const ShowItemInfo& item) = 0;
};

// The container of the main scene: five pages, one of them shown; the item displays; the city behind them; the battle loop,
// which runs whatever page is shown. Each of them may be missing.
class uiFrameSceneWindow final : public eventOwner {
public:
    uiFrameSceneWindow();
    ~uiFrameSceneWindow() override { release(); }
    void gotoWindow(int nWindowId);
    void on_touch_begin(double x, double y);      // on the 3D view; nobody passes any on in this version
    int getWindowType() const { return curType; }
    uiPage* getPage(int nWindowId) const;
    eventOwner* getBattleLogic() const { return battleLogic.get(); }

private:
    void onShowItemInfo(const ShowItemInfo& item);
    void setItemDiplayMode(int eMode);
    void onTick(const Tick& tick);
    void onRelease() override;
    template <class T> owned<T> makePart(std::string_view strClassName);

    // Its global names, which also end with a frame that fails while it is made.
    struct globalNames {
        explicit globalNames(uiFrameSceneWindow& frame);
        ~globalNames();
        const uiFrameSceneWindow& frame;
    };

    delWindowQueue delWindows;
    globalNames names{*this};
    owned<cityScene> sceneManager;
    owned<uiItemDisplay> equipDisplayWindow, commonNoticeWindow;
    owned<eventOwner> battleLogic;
    int curType = -1;
    std::map<int, owned<uiPage>> windows;
};

// The main frame, while the main scene is open.
inline uiFrameSceneWindow* gFrameWindow = nullptr;

int getWindowType();                              // the page that the main frame shows; the city while there is none
inline bool isBattleWindow() { return getWindowType() == WI_BATTLE; }
