/*
 * Turns rows of a server list into records and keeps those whose address and port are well formed.
 * The same reader and check judge a raw text in isServerList and fill the list in load_data.
 */
#include "logic/data/user/servers_list_data.h"

#include <algorithm>

namespace {

// The list may have been downloaded; address and port go into a URL.
bool isAddress(const serverRecord& server) {
    // A slash, colon or "@" in the host would change how the URL is split, so none of them passes.
    constexpr std::string_view strAllowed = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-";
    const auto& str = server.strServersIP;
    return !str.empty() && str.size() <= 253 && str.front() != '-' && str.find_first_not_of(strAllowed) == str.npos && server.nServersPort > 0 && server.nServersPort < 65536;
}

serverRecord readServer(const tableRow& row) {
    serverRecord server;
    row(1, server.nServersId)(2, server.strServersName)(3, server.strServersIP)(4, server.nServersPort)(5, server.nServersGroupId)(6, server.nServersState)(7, server.nServersChat);
    return server;
}

} // namespace

bool isServerList(std::string_view strText) {
    return std::ranges::any_of(splitStringNested(strText, '\n', '\t'), [](const auto& tCells) { return isAddress(readServer(tableRow({tCells.begin(), tCells.end()}))); });
}

void serversListData::load_data() {
    // This ends the life of records handed out before: a pointer from getServersData must not be
    // kept across a reload.
    serversListDatas.clear();
    loader.forEachRow("data/servers_list.txt", [&](const tableRow& row) {
        auto server = readServer(row);
        if (isAddress(server)) serversListDatas.push_back(std::move(server));
    });
}

const serverRecord* serversListData::getServersData(std::optional<int> nServersId) const {
    if (serversListDatas.empty()) return nullptr;
    // An empty nServersId equals no id, so it ends at the first server too.
    const auto it = std::ranges::find_if(serversListDatas, [&](const auto& server) { return server.nServersId == nServersId; });
    return it != serversListDatas.end() ? &*it : &serversListDatas.front();
}
