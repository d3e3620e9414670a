#pragma once
#include "logic/ui/kit/ui_window.h"

// The place of a window that is made when it is first opened.
class subWindowSlot {
public:
    subWindowSlot(const subWindowSlot&) = delete;
    explicit operator bool() const { return window != nullptr; }
    bool isOpen() const { return window && window->isVisible(); }
    void close() {
        if (window) window->setVisible(false);
    }

protected:
    using maker = std::function<owned<uiWindow>()>;
    subWindowSlot(eventOwner& owner, maker make, uiWindow* pHidesWith = nullptr) : owner(owner), make(std::move(make)), pHidesWith(pHidesWith) {
        if (pHidesWith) pHidesWith->tLasting.push_back(this);
    }
    uiWindow* show();

    template <class T> static maker byName(std::string_view strClassName) {
        return [strClassName]() -> owned<uiWindow> { return gClasses->make<T>(strClassName); };
    }

    owned<uiWindow> window;

private:
    friend class delWindowQueue;
    eventOwner& owner;
    const maker make;
    const uiWindow* const pHidesWith = nullptr;   // the owner of one that lasts
};

template <class T> class windowSlot : public subWindowSlot {
public:
    T* open() { return static_cast<T*>(show()); }
    T* get() const { return static_cast<T*>(window.get()); }
    T* operator->() const { return get(); }

protected:
    using subWindowSlot::subWindowSlot;
};

// One that is destroyed some time after it was closed:
//     subWindow<uiBagSellWindow> sell{*this};              a window of the same feature
//     subWindow<> mail{*this, "uiMailWindow"};             one of another file or feature; nothing opens while that is missing
//     subWindow<uiMelting> melting{*this, child("rl")};    on a node of this window, which is hidden until then
//     subWindow<> filter{*this, [this] { return makeFilterWindow(*this); }};    one that has to know its owner
template <class T = uiWindow> class subWindow : public windowSlot<T> {
public:
    explicit subWindow(eventOwner& owner) : windowSlot<T>(owner, [] { return owned<uiWindow>(new T); }) {}
    subWindow(eventOwner& owner, std::string_view strClassName) : windowSlot<T>(owner, subWindowSlot::byName<T>(strClassName)) {}
    subWindow(eventOwner& owner, subWindowSlot::maker make) : windowSlot<T>(owner, std::move(make)) {}
    subWindow(uiPart& owner, widget node) : windowSlot<T>(owner, [node] { return owned<uiWindow>(new T(node)); }) { node.setVisible(false); }
};

// One that stays until its owner ends, with all that was typed and chosen in it. It is hidden with its owner and doesn't open
// while he is hidden, so a late answer may open it safely:
//     lastingWindow<uiGangMemberWindow> members{*this};
template <class T = uiWindow> class lastingWindow : public windowSlot<T> {
public:
    explicit lastingWindow(uiWindow& owner) : windowSlot<T>(owner, [] { return owned<uiWindow>(new T); }, &owner) {}
    lastingWindow(uiWindow& owner, std::string_view strClassName) : windowSlot<T>(owner, subWindowSlot::byName<T>(strClassName), &owner) {}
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
