/*
 * Shows short profiles of the people who wrote in a chat. The senders come from setData or, after
 * a change of tab, from ChatData; getItemInfo then asks the server about them, and the answer
 * fills the list. A running number ties each answer to its question, so a late one cannot replace
 * a newer list.
 */
#include "logic/data/data_manager.h"
#include "logic/network/profile.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/ui_tabs.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/ui_chat_log_win.h"

namespace {

// One of them; a tap opens his profile.
class uiChatPlayerItem final : public uiPart {
public:
    uiChatPlayerItem(uiPart& owner, widget node) : uiPart("uiChatPlayerItem", owner, node) {
        onClick(child("Panel_1/Button4"), [this] { sendEvent(CheckOthersInfo{shown.UserId, shown.nYayaId}); });
    }
    void setBrief(const userBrief& brief) {
        shown = brief;
        child("Panel_1/Button4/Text_13").setText(brief.UserName);
        child("Panel_1/Button4/Image_6").setImage(getRaceIcon(brief.RaceId));
        child("Panel_1/Button4/Text_13_0").setText(text("lv", brief.Level));
    }

private:
    userBrief shown;
};

// The players who wrote in a chat: first those of the chat that opened it, then those of the world's or of the private one.
class uiChatPlayerList final : public chatPlayerList {
public:
    uiChatPlayerList() : chatPlayerList("uiChatPlayerList", "ui_liaotian_player.csd") {
        onClick({"ui_youjian_close", ""}, [this] { setVisible(false); });
    }
    // Has to be called before the window is shown, since onShow asks about whatever is held at
    // that moment.
    void setData(std::vector<chatLogEntry> tSenders) override { unique = std::move(tSenders); }

private:
    void onShow() override { getItemInfo(); }
    void onChannel() {
        // A tap on the tab that is open already neither empties the list nor asks again.
        if (std::exchange(nChannel, tabs.getChosen()) == tabs.getChosen()) return;
        // Emptied at once, so that the people of the other chat do not stand under the new tab
        // while the answer is awaited.
        players.show(std::vector<userBrief>(), &uiChatPlayerItem::setBrief);
        unique = data_manager->ChatData.getSenders(tabs.getChosen() == 0 ? CDT_WORLD : CDT_PRIVATE);
        getItemInfo();
    }
    // The last question counts, also when it is about nobody.
    void getItemInfo() {
        // Counted before the check for nobody. If question 1 is still open and the next chat is
        // empty, the number becomes 2, and the answer to 1 no longer fits and is dropped.
        ++nQuestions;
        if (unique.empty()) return;
        onGetUserBrief asked;
        for (const auto& entry : unique) asked.tUsers.push_back({entry.userid, entry.nYayaId.value_or(0)});
        send(std::move(asked), [this, nQuestion = nQuestions](const auto& tBriefs) { if (tBriefs && nQuestion == nQuestions) players.show(*tBriefs, &uiChatPlayerItem::setBrief); });
    }

    std::vector<chatLogEntry> unique;
    int nChannel = 0, nQuestions = 0;
    uiTabs tabs{*this, {"checkbox_world", "checkbox_person"}, [this] { onChannel(); }};
    pooledList<uiChatPlayerItem> players{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 16, .nShown = 3, .nColumns = 4, .nGap = 20, .nItemSize = 150}};
};

} // namespace

void addChatPlayerList(classTable& tClasses) { tClasses.add<uiChatPlayerList>(); }
