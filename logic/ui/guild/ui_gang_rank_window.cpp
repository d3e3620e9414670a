/*
 * Shows the guild ranking and, for a player in a guild, that guild's name and rank above it. The
 * last answer is kept in shown: opening draws from it, asks the server if it holds no list, and
 * draws again when the reply is in. Losing or founding a guild drops it, so the next opening asks
 * anew.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/events/guild.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"

namespace {

// One guild of the ranking.
class uiGangRankItem final : public uiPart {
public:
    uiGangRankItem(uiPart& owner, widget node) : uiPart("uiGangRankItem", owner, node) {}
    void setGangData(const gangRankRow& row) {
        child("text_rank").setText(row.gangRank);
        child("text_leader").setText(row.bossName);
        child("text_id").setText(row.gangId);
        child("text_level").setText(text("lv.", row.gangLevel));
        child("text_name").setText(row.gangName);
    }
};

// All guilds by rank, the player's own above them. It is asked for once in a visit, and again after a change of guild.
class uiGangRankWindow final : public uiWindow {
public:
    uiGangRankWindow() : uiWindow("uiGangRankWindow", "ui_gonghui_paiming.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<ClearGangData, FinishCreateGang>(&uiGangRankWindow::forget);
    }

private:
    void onShow() override {
        updateView();
        // An answer without a rankList doesn't count as held, so the next opening asks again.
        if (!shown || !shown->rankList) send(onGetGangRankData{}, [this](const auto& answer) {
            if (answer) shown = *answer;
            updateView();
        });
    }

    // Nothing is drawn here; an open window keeps its rows until the next updateView.
    void forget() { shown.reset(); }
    void updateView() {
        // Without an answer an empty one stands in, which clears the rows.
        const auto told = shown.value_or(gangRankList());
        ranks.show(told.rankList.value_or(std::vector<gangRankRow>()), &uiGangRankItem::setGangData);
        const auto* pGang = data_manager->GangAttrData.getGangData();
        for (const auto line : {txtGang, txtRank}) line.setVisible(pGang);
        if (!pGang) return;
        txtGang.setText(text("我的公会：", pGang->gangName));
        // Three cases: before any answer just the label, after an answer with an empty selfRank
        // 暂无排名, and otherwise the rank, so "3" reads 当前排名：3.
        txtRank.setText(text("当前排名：", !shown ? "" : told.selfRank.empty() ? "暂无排名" : told.selfRank));
    }

    std::optional<gangRankList> shown;       // only the server knows whether his guild has a rank
    widget txtGang = child("text_gang"), txtRank = child("text_rank_own");
    pooledList<uiGangRankItem> ranks{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 10, .nShown = 9, .nGap = 10, .nLead = 10}};
};

} // namespace

void addGangRankWindow(classTable& tClasses) { tClasses.add<uiGangRankWindow>(); }
