#pragma once
#include "logic/events/core.h"
#include "logic/events/ui.h"
#include "logic/network/network.h"
#include "logic/ui/kit/ui_manager.h"

#include <initializer_list>

// Anything on the screen with handlers of its own: a window, a row of a list, an input. It works on a node of its owner's
// layout and ends with its owner.
class uiPart : public eventOwner {
public:
    uiPart(std::string_view strClassName, eventOwner& owner, widget node) : eventOwner(strClassName, &owner), mainWindow(node) {}
    ~uiPart() override { release(); }

    virtual void setVisible(bool bShow) {
        if (mainWindow) mainWindow.setVisible(bShow);
        if (bShow) onShow();
    }
    virtual bool isVisible() const { return mainWindow.isVisible(); }

    const widget mainWindow;
    // "Panel_1/Text_1" is the text inside the panel, whatever else is named Text_1; "" is the part itself.
    widget child(std::string_view strPath) const;

protected:
    uiPart(std::string_view strClassName, std::string_view strLayout, widget parent) : eventOwner(strClassName), mainWindow(gUiManager->createWindowFactory(*this, strLayout, parent)) {}
    uiPart(std::string_view strClassName, widget node) : eventOwner(strClassName), mainWindow(node) {}
    void giveBack() override;
    virtual void onShow() {}                // each time it is shown, which may be long after it was made

    // onClick(btnOk, &uiFooWindow::onOk), or with a function. A handler may take the touch.
    template <class Handler> void onClick(widget button, Handler handler) { onTouch(TouchClick, button, std::move(handler)); }
    // By name, for buttons that are only pressed: onClick({"ui_youjian_close", "Image_1"}, ...)
    template <class Handler> void onClick(std::initializer_list<std::string_view> tPaths, Handler handler) {
        for (const auto strPath : tPaths) onClick(child(strPath), handler);
    }
    template <class Handler> void onTouch(touchEventType eKind, widget target, Handler handler) {
        if (isReleased()) return;
        gUiManager->addTouchEventListener(eKind, target, [call = bound(std::move(handler))](const touch& at) {
            if constexpr (std::is_invocable_v<decltype(call), const touch&>) call(at);
            else call();
        }, this);
    }

    // A request. Its state part always runs; the answer comes here while this part lives.
    template <class Request> void send(Request request) { gNetwork->send(std::move(request)); }
    template <class Request, class F> void send(Request request, F onReply) { gNetwork->send(std::move(request), whileAlive(std::move(onReply))); }
    // The same for what brings something: it floats up from the button, and what has to follow does.
    // claim(btnReward, onMailReward{id}, [this] { refresh(); })
    template <class Request> void claim(widget button, Request request) { claim(button, std::move(request), [] {}); }
    template <class Request, class F> void claim(widget button, Request request, F onWon) {
        send(std::move(request), [button, onWon = std::move(onWon)](const auto& won) {
            showGains(button, won);
            if (won) onWon();
        });
    }
    static void showGains(widget button, const reply<rewardResult>& won) {
        if (won) sendEvent(AddMaoziInfoOfReward{{maoziGroupKey::button, button.nIndex}, *won});
    }
    // A question. When this part is gone, the answer only closes the dialog.
    template <std::invocable F> void ask(std::string strTitle, std::string strContent, F onOk) { ask(std::move(strTitle), std::move(strContent), std::move(onOk), [] {}); }
    template <std::invocable F, std::invocable G> void ask(std::string strTitle, std::string strContent, F onOk, G onCancel) {
        sendEvent(ShowConfirmNoticeWindow{std::move(strTitle), std::move(strContent), whileAlive(std::move(onOk)), whileAlive(std::move(onCancel))});
    }
    // The same with one button, in the main scene; what it costs, say, and a line about the VIP level.
    template <std::invocable F> void confirm(std::string strText, F onConfirm, std::string strVipText = {}) {
        sendEvent(ShowConfirmationWindow{std::move(strText), std::move(strVipText), whileAlive(std::move(onConfirm))});
    }
    // Either for a request with once(), which is sent when he agrees. While that deed is under way he isn't asked: his yes would
    // do nothing, or cost something else than he was told.
    //     confirm(text("需要花费", nMoney, "钻石，是否确定购买？"), onBagExpand{});   // and, if need be, what to do with the answer
    template <onceOnly Request, class... F> void ask(std::string strTitle, std::string strContent, Request request, F... onReply) {
        if (!gNetwork->isUnderWay(request)) ask(std::move(strTitle), std::move(strContent), [=, this] { send(request, onReply...); });
    }
    template <onceOnly Request, class... F> void confirm(std::string strText, Request request, F... onReply) {
        if (!gNetwork->isUnderWay(request)) confirm(std::move(strText), [=, this] { send(request, onReply...); });
    }

private:
    template <class Self, class... A> auto bound(void (Self::*handler)(A...)) {
        return [self = static_cast<Self*>(this), handler](A... a) { (self->*handler)(a...); };
    }
    template <class F> F bound(F f) { return f; }
};

class subWindowSlot;

// A part with a layout of its own; or on a node of another window; or with neither, when it only holds other windows.
class uiWindow : public uiPart {
public:
    explicit uiWindow(std::string_view strClassName, std::string_view strLayout, widget parent = {}) : uiPart(strClassName, strLayout, parent) {}
    explicit uiWindow(std::string_view strClassName, widget node = {}) : uiPart(strClassName, node) {}

    void setVisible(bool bShow) override;
    bool isVisible() const override { return mainWindow ? mainWindow.isVisible() : bVisible; }

protected:
    // Closes this window, unless it was shown anew by then: an answer ends only the visit in which it was asked for.
    //     send(onSearchGang{strId}, [close = closing()](const auto& found) { if (found) close(); });
    action closing();

private:
    friend class subWindowSlot;
    std::vector<subWindowSlot*> tLasting;   // what is hidden with this window
    int nShown = 0;                         // times
    bool bVisible = false;                  // without a widget
};

// A page of the main frame.
class uiPage : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void tick(tickTime) {}   // also while it is hidden
    virtual void onMelting() {}      // the bag page opens its melting panel
};
