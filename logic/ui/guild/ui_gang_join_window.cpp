/*
 * Lists guilds that the player could join, each row with a join button of its own. Opening the
 * window and the refresh button both ask the server for recommendations, while the result of a
 * search comes in as an event. Both ways end in show(), so whichever comes last replaces the list
 * and starts it from the top.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/guild.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/sub_window.h"

namespace {

// A guild that the player could join.
class uiGangInfoItem final : public uiPart {
public:
    uiGangInfoItem(uiPart& owner, widget node) : uiPart("uiGangInfoItem", owner, node) {
        onClick({"bt_join"}, [this] { send(onJoinGang{gangId}); });
    }
    void setGangData(const gangRow& gang) {
        // The join button reads this id when it is tapped, so a cell that was bound anew joins the
        // guild it shows now.
        gangId = gang.gangId;
        child("text_level").setText(text("lv.", gang.gangLevel));
        child("text_name").setText(gang.gangName);
        if (const auto* pLevel = data_manager->GangData.getLevelDataByLevel(gang.gangLevel)) child("text_number").setText(text(gang.memberNumber, "/", pLevel->maxMember));
    }

private:
    std::int64_t gangId = 0;
};

// For who is in no guild: those that take him, and the ways to search, rank and found one.
class uiGangJoinWindow final : public uiWindow {
public:
    uiGangJoinWindow() : uiWindow("uiGangJoinWindow", "ui_gonghui_jiaru.csd") {
        onClick({"bt_refresh"}, &uiGangJoinWindow::onRecommend);
        onClick({"bt_search"}, [this] { gangSearchWindow.open(); });
        onClick({"bt_create"}, [this] { gangCreateWindow.open(); });
        onClick({"bt_rank"}, [] { sendEvent(CheckGangRankInfo{}); });
        onEvent<FinishSearchGang>([this](const auto& event) { show(event.tGangs); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

private:
    void onShow() override { onRecommend(); }
    void onRecommend() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // A gangId above 0 means that he is in a guild, and then nothing is asked for; the same
        // holds while there is no player data.
        if (!pPlayer || pPlayer->gangId > 0) return;
        send(onGetRecommendGangData{}, [this](const auto& found) {
            if (found) show(*found);
        });
    }
    void show(const std::vector<gangRow>& tGangs) { gangs.show(tGangs, &uiGangInfoItem::setGangData); }

    // Nine whole lines and one more for scrolling: checkFit asks for these 10 cells as soon as
    // there are more than 9 guilds.
    pooledList<uiGangInfoItem> gangs{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode1", .nPool = 10, .nShown = 9, .nGap = 10, .nLead = 10}};
    lastingWindow<> gangCreateWindow{*this, "uiGangCreateWindow"}, gangSearchWindow{*this, "uiGangSearchWindow"};
};

} // namespace

void addGangJoinWindow(classTable& tClasses) { tClasses.add<uiGangJoinWindow>(); }
