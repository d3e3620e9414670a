#include "logic/socket/network_process.h"

#include "logic/text/text.h"

void networkProcess::msg_type_filter(std::string_view strPacket) {
    const struct delivery {
        networkProcess& sockets;
        explicit delivery(networkProcess& sockets) : sockets(sockets) { ++sockets.nDepth; }
        ~delivery() { --sockets.nDepth, sockets.sweep(); }
    } delivery(*this);
    packetReader{.deliver = [this](int nType, nlohmann::json& msgParamTable) { sendMsgToListener(nType, msgParamTable); }, .print = print}.read(strPacket);
}

// The delivery around this one still counts its listeners.
void networkProcess::sweep() {
    if (nDepth > 0) return;
    for (auto& [nType, tListeners] : networkEventTable) std::erase_if(tListeners, [](const entry& known) { return known.isGone(); });
}

void networkProcess::sendMsgToListener(int nType, nlohmann::json& msgParamTable) {
    const auto it = networkEventTable.find(nType);
    if (it == networkEventTable.end()) return;
    for (std::size_t i = 0, n = it->second.size(); i < n; ++i)
        if (const auto listening = it->second[i]; !listening.isGone()) listening.pListener->process_net_msg(nType, msgParamTable);
}

networkProcess::entry* networkProcess::find(int nType, const netListener& listener) {
    for (auto& known : networkEventTable[nType])
        if (!known.isGone() && known.pListener == &listener) return &known;
    return nullptr;
}

void networkProcess::addNetworkListener(int nType, netListener& listener, bool bGlobal) {
    if (find(nType, listener)) return print(text("Error:Repeat to add the same event   ", stackTrace()));
    networkEventTable[nType].push_back({&listener, listener.life(), bGlobal});
}

void networkProcess::removeNetworkListener(int nType, const netListener& listener) {
    auto* pKnown = find(nType, listener);
    if (!pKnown) return print(text("Error:Repeat to remove the same event   ", stackTrace()));
    pKnown->pListener = nullptr;
}

void networkProcess::checkNetworkListener(std::optional<std::string_view> strSceneName) {
    if (strSceneName) return;
    for (auto& [nType, tListeners] : networkEventTable) {
        for (auto& known : tListeners) {
            if (known.isGone() || known.bGlobal) continue;
            print(text("Error: not release network event.  className:", known.pListener->getClassName()));
            known.pListener = nullptr;
        }
    }
}
