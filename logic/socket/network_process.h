#pragma once
#include "logic/events/event_owner.h"
#include "logic/socket/network_reader.h"

// Whoever wants messages of the socket. All listeners of a message get the same table, and see what the ones before have changed.
//     class fightRoom final : public netListener {
//         fightRoom() : netListener("fightRoom") { network_process->addNetworkListener(MCAZ_ZON_CLT_CHG_HP, *this); }
//         void process_net_msg(int nType, nlohmann::json& msgParamTable) override { hp = replyView(msgParamTable).number("uData"); }
//     };
class netListener : public eventOwner {
public:
    using eventOwner::eventOwner;
    virtual void process_net_msg(int nType, nlohmann::json& msgParamTable) = 0;
};

// Reads what comes over the socket and hands it to those who listen. Listeners may come and go during a delivery; one that has
// ended is forgotten.
class networkProcess {
public:
    void msg_type_filter(std::string_view strPacket);
    void addNetworkListener(int nType, netListener& listener, bool bGlobal = false);
    void removeNetworkListener(int nType, const netListener& listener);
    // Reports and removes whoever still listens and isn't global. No listener belongs to a scene, so the end of one finds none.
    void checkNetworkListener(std::optional<std::string_view> strSceneName = {});

private:
    struct entry {
        netListener* pListener;                  // none once it was removed
        std::weak_ptr<const void> pLife;
        bool bGlobal;
        bool isGone() const { return !pListener || pLife.expired(); }
    };
    void sweep();
    void sendMsgToListener(int nType, nlohmann::json& msgParamTable);
    entry* find(int nType, const netListener& listener);

    std::map<int, std::deque<entry>> networkEventTable;
    int nDepth = 0;                              // a listener may hand over a packet itself
};
