#pragma once
#include <functional>
#include <memory>
#include <string>

class desktopHost;

// The platform of a game with a server of its own: it lets everybody in, and its shop only asks whether he would pay.
class desktopPlatform {
public:
    using settler = std::function<void(const std::string& strOrderId, bool bPaid)>;   // tells the game server
    desktopPlatform(desktopHost& host, settler settle);
    ~desktopPlatform();

    void setPlatformInfo(int nMode);
    void startPayment(const std::string& strName, int nPrice, const std::string& strOrderId);

private:
    struct payment;
    static void ask(const std::string& strName, const std::shared_ptr<payment>& order);
    desktopHost& host;
    const std::shared_ptr<const settler> settle;   // of a payment that outlives the platform nobody hears
};
