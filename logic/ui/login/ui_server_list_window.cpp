/*
 * Fills the list of servers and the item for the one played last. A tap on an item only sends
 * ChooseServerUpdate with its number; closing the list and using the choice is left to the
 * listener. The list is read again each time the window is shown, so a reloaded one appears then.
 */
#include "logic/ui/login/ui_server_list_window.h"

#include "logic/data/data_manager.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/login.h"
#include "logic/text/text.h"

uiServerListItem::uiServerListItem(uiPart& owner, widget node) : uiPart("ui_server_list_item", owner, node) {
    // serverId is read at the tap, not when the handler is set, because setServerId can give the
    // same item another server.
    onClick(btnServer, [this] { sendEvent(ChooseServerUpdate{serverId}); });
}

void uiServerListItem::setServerId(int nId) {
    serverId = nId;
    const auto* pServer = data_manager->ServerListData.getServersData(nId);
    setVisible(pServer);
    if (!pServer) return;
    btnServer.setText(text(nId, "区 ", pServer->strServersName));
    imgState.setImage(pServer->nServersState == 1 ? "ui_denglu_010" : pServer->nServersState == 2 || pServer->nServersState == 3 ? "ui_denglu_011" : "");
}

uiServerListWindow::uiServerListWindow(uiPart& owner, widget node) : uiPart("ui_server_list_window", owner, node) {
    onClick({"Panel_1"}, [this] { setVisible(false); });
}

void uiServerListWindow::onShow() {
    const auto& tServers = data_manager->ServerListData.getServersListData();
    servers.show(idsOf(tServers, &serverRecord::nServersId), &uiServerListItem::setServerId);
    const int nRecent = data_manager->UserData.getLastServersId().value_or(0);
    // With servers 1, 2 and 3 and nothing played yet, the item gets 3. The test for empty keeps
    // back() from an empty list; the item then gets 0.
    recentServerItem.setServerId(nRecent != 0 || tServers.empty() ? nRecent : tServers.back().nServersId);   // 0: the newest
}
