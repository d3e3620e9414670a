#include "host/desktop/platform.h"

#include "host/desktop/desktop_host.h"
#include "logic/enum.h"
#include "logic/events/event_owner.h"
#include "logic/events/ui.h"
#include "logic/text/text.h"

// Settled once, by the player's answer. A question that another one replaces goes without an answer: nothing was paid.
struct desktopPlatform::payment {
    ~payment() { end(false); }
    void end(bool bPaid) {
        const auto tell = std::exchange(settle, {}).lock();
        if (!tell) return;
        (*tell)(strOrderId, bPaid);
        host.later([strOrderId = strOrderId, nPrice = nPrice] { app_ChargeFinish(strOrderId, nPrice); });
    }
    desktopHost& host;
    std::weak_ptr<const settler> settle;
    const std::string strOrderId;
    const int nPrice;
};

desktopPlatform::desktopPlatform(desktopHost& host, settler settle) : host(host), settle(std::make_shared<settler>(std::move(settle))) { host.pPlatform = this; }
desktopPlatform::~desktopPlatform() { host.pPlatform = nullptr; }

// The account is that of the device.
void desktopPlatform::setPlatformInfo(int nMode) {
    if (nMode == EPDM_LOGOUT) host.later([] { app_Relogin(true); });
    host.later([] { app_Login(0, GPLATFORM_WINDOW, {}, ""); });
}

void desktopPlatform::startPayment(const std::string& strName, int nPrice, const std::string& strOrderId) {
    ask(strName, std::make_shared<payment>(host, settle, strOrderId, nPrice));
}

// Another question, which may be about a new login, is answered first.
void desktopPlatform::ask(const std::string& strName, const std::shared_ptr<payment>& order) {
    order->host.later([=] {
        const auto& widgets = order->host.widgets;
        if (widgets.isShown(widgets.findPath("ui_teshutishi"))) return ask(strName, order);
        if (gHostCalls) gHostCalls->enter([&] {
            sendEvent(ShowConfirmNoticeWindow{"充值", text("购买", strName, "，价格￥", order->nPrice, "？", strLineBreak, "这里不会收取真钱，商品几秒后到账。"), [order] { order->end(true); }, [order] { order->end(false); }});
        });
    });
}
