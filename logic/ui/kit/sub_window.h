#pragma once
#include "logic/ui/kit/ui_window.h"

// The place of a window that is made when it is first opened, and destroyed some time after it was closed.
class subWindowSlot {
public:
    subWindowSlot(const subWindowSlot&) = delete;
    explicit operator bool() const { return window != nullptr; }
    void close() {
        if (window) window->setVisible(false);
    }

protected:
    using maker = std::function<owned<uiWindow>()>;
    subWindowSlot(eventOwner& owner, maker make) : owner(owner), make(std::move(make)) {}
    uiWindow* show();

    owned<uiWindow> window;

private:
    friend class delWindowQueue;
    eventOwner& owner;
    const maker make;
};

// subWindow<uiBagSellWindow> sell{*this};             a window of the same feature
// subWindow<> mail{*this, "uiMailWindow"};            one of another feature; nothing opens while that is missing
template <class T = uiWindow> class subWindow : public subWindowSlot {
public:
    explicit subWindow(eventOwner& owner) : subWindowSlot(owner, [] { return owned<uiWindow>(new T); }) {}
    subWindow(eventOwner& owner, std::string_view strClassName) : subWindowSlot(owner, [strClassName]() -> owned<uiWindow> { return gClasses->make<T>(strClassName); }) {}

    T* open() { return static_cast<T*>(show()); }
    T* get() const { return static_cast<T*>(window.get()); }
    T* operator->() const { return get(); }
};

// Closed sub-windows, destroyed one after the other: each when it has been hidden for its time, in all, while it was the
// first in line. One that stays open holds up those behind it.
class delWindowQueue {
public:
    void addDelWindow(subWindowSlot& slot, tickTime nDelay = 500ms);
    void tick(tickTime dt);

private:
    struct entry {
        subWindowSlot* pSlot;
        std::weak_ptr<const void> pAlive;   // the window's; while it lives, so does its slot
        timer hidden;
    };
    std::deque<entry> delWindows;
};
// The main frame's, while there is one.
inline delWindowQueue* gDelWindows = nullptr;
