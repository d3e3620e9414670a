#pragma once
#include "logic/events/chat.h"
#include "logic/ui/kit/text_input.h"

// The row under a chat: to whom the player writes, his text, and the button that sends it. All rows and all chats keep to one
// channel.
class uiChatInput final : public uiPart {
public:
    uiChatInput(uiPart& owner, std::string_view strNode);

private:
    void onTypeChange(const ChatTypeChange& chosen);
    void onTeam();
    void onSend();

    int eChatType = CDT_WORLD;
    struct channelTab { int eType; tickBox check; };
    const std::array<channelTab, 3> tTabs{{{CDT_WORLD, child("check_world")}, {CDT_TEAM, child("check_team")}, {CDT_PRIVATE, child("check_private")}}};
    textInput input{*this, "Text_input", 45, false, "Image_input"};
};
