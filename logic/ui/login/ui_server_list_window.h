#pragma once
#include "logic/ui/kit/pooled_list.h"

// One server to choose: its number, its name and how busy it is.
class uiServerListItem final : public uiPart {
public:
    uiServerListItem(uiPart& owner, widget node);
    void setServerId(int nId);

private:
    int serverId = -1;
    widget btnServer = child("Panel_1/Button_1");
    widget imgState = child("Image_1");
};

// All servers, two a row, under the one played last. A part of the login window, which hears what is chosen.
class uiServerListWindow final : public uiPart {
public:
    uiServerListWindow(uiPart& owner, widget node);

private:
    void onShow() override;
    uiServerListItem recentServerItem{*this, child("Panel_2/ProjectNode_3")};
    pooledList<uiServerListItem> servers{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_0", .nPool = 12, .nShown = 5, .nColumns = 2, .nGap = 10, .nLead = 10}};
};
