#pragma once
#include "logic/data/tables.h"

// One game server, as the list names it.
struct serverRecord {
    int nServersId = 0;
    std::string strServersName, strServersIP;
    int nServersPort = 0, nServersGroupId = 0;
    int nServersState = 0;                    // 1 green, 2 red, 3 grey
    std::optional<int> nServersChat;          // its number at the chat service, if it has another one there
};

// Whether a fetched text names any game server. An error page doesn't.
bool isServerList(std::string_view strText);

// The game servers that a player may choose from. The resource update may bring a newer list.
class serversListData {
public:
    explicit serversListData(xls_file_loader& loader) : loader(loader) { load_data(); }
    void load_data();
    const std::vector<serverRecord>& getServersListData() const { return serversListDatas; }
    const serverRecord* getServersData(std::optional<int> nServersId) const;   // the first of the list when there is no such server

private:
    xls_file_loader& loader;
    std::vector<serverRecord> serversListDatas;
};
