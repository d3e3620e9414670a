/*
 * Shows a team on five places, four for members and one for the captain, and lets the captain add
 * or dismiss members and a member leave. The team comes from the owning window through setTeam()
 * or from the panel's own requests, and updateView() draws all of it anew after a change. Taps
 * carry a place number and look up the fighter at that moment through getFighter(). Leaving is
 * reported through loggedOut, which the owner must have set.
 */
#include "logic/ui/arena/ui_team_manager.h"

#include "logic/data/arena/arena_rules.h"
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/chat.h"
#include "logic/text/text.h"
#include "logic/ui/shared/access.h"

#include <algorithm>

namespace {

// The index is the place: the first four names stand for memberData in its order, the last for the
// captain. Code that adds a name must keep the captain's at the end.
constexpr std::string_view tPlaceNames[] = {"node1", "node1_0", "node1_1", "node1_2", "node1_3"};
constexpr std::size_t nCaptainPlace = std::size(tPlaceNames) - 1;

} // namespace

uiTeamManager::uiTeamManager(uiPart& owner, widget panel) : uiPart("uiTeamManager", owner, panel) {
    for (std::size_t i = 0; i < std::size(tPlaceNames); ++i) {
        const auto strPanel = text(tPlaceNames[i], "/Panel_1");
        tPlaces.push_back({child(tPlaceNames[i]), {child(strPanel), -1.7, 6.507}});
        tPlaces[i].node.setVisible(false);
        // The place is captured, not the fighter, because the team can change many times while
        // these handlers stay.
        onClick(child(strPanel + "/bt_kickout"), [this, i] { onKickout(i); });
        onClick(child(strPanel + "/touch_chakan"), [this, i] { onShowPersonInfo(i); });
    }
    onClick(btnAdd, &uiTeamManager::onAddPlayer);
}

void uiTeamManager::show(bool bLeads) {
    // Must be set before updateView(), which chooses the dismiss buttons and the picture of the
    // add button by it. The team already held is drawn first, and the request then brings the
    // current one.
    bCaptain = bLeads;
    setVisible(true);
    updateView();
    send(onWarTeamShow{}, [this](const auto& answer) { keep(answer); });
}

void uiTeamManager::setTeam(warTeam told) {
    team = std::move(told);
    updateView();
}

// The pointer leads into team, so it must not be kept beyond a change of it. An empty place gives
// null.
const rankPlayer* uiTeamManager::getFighter(std::size_t nPlace) const {
    if (nPlace == nCaptainPlace) return team.captainData ? &*team.captainData : nullptr;
    return nPlace < team.memberData.size() ? &team.memberData[nPlace] : nullptr;
}

void uiTeamManager::updateView() {
    for (std::size_t i = 0; i < tPlaces.size(); ++i) {
        const auto* pFighter = getFighter(i);
        tPlaces[i].node.setVisible(pFighter);
        if (!pFighter) continue;
        const auto label = [&](std::string_view strName) { return child(text(tPlaceNames[i], "/Panel_1/", strName)); };
        label("text_duty").setText(i == nCaptainPlace ? "队长" : "队员");
        label("text_name").setText(pFighter->userName);
        label("text_zhanli").setText(text(i == nCaptainPlace ? "战力:" : "", pFighter->fightVal));
        // The first job alone is named, and a fighter without jobs gets an empty label.
        const auto* pJob = pFighter->jobDatas.empty() ? nullptr : data_manager->ItemData.getJobData(pFighter->jobDatas.front().curJobType);
        if (!pJob) print("获取角色名字失败！");
        label("text_job").setText(pJob ? pJob->name : "");
        label("bt_kickout").setVisible(bCaptain);
        const auto* pRace = data_manager->CreateData.get_data(pFighter->raceId);
        if (!pRace) print(text("no race ", pFighter->raceId, " for place ", i + 1));
        // An unknown race clears the figure, as otherwise the one who stood here before would
        // remain visible under the new name.
        if (pRace) tPlaces[i].figure.show(pRace->actor_file, 1).dress(pFighter->raceId, pFighter->equipsInfo, outfit::listed);
        else tPlaces[i].figure.clear();
    }
    if (bCaptain) btnAdd.setButtonImage("ui_jjc_029", "ui_jjc_029", "ui_jjc_030");
    else btnAdd.setButtonImage("ui_jjc_031", "ui_jjc_032", "ui_jjc_032");

    // A member reads his own fight value there, the captain his.
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    const auto own = std::ranges::find(team.memberData, pPlayer ? pPlayer->userId : userId{}, &rankPlayer::userId);
    const auto* pShown = own != team.memberData.end() ? &*own : getFighter(nCaptainPlace);
    // The captain is not in memberData, hence the + 1: three members read "4/5". Without the
    // player among the members and without a captain the text is empty.
    child("ui_bb_upmiddle/Text_7").setText(pShown ? text(pShown->fightVal, strLineBreak, team.memberData.size() + 1, "/", tPlaces.size()) : "");
}

void uiTeamManager::onAddPlayer() {
    // The same button adds members for the captain and lets a member leave. The owner hears of the
    // leaving only if the server agreed.
    if (bCaptain) return send(onWarTeamAppend{}, [this](const auto& answer) { keep(answer); });
    send(onWarLogout{}, [this](const auto& done) { if (done) loggedOut(); });
}

void uiTeamManager::onKickout(std::size_t nPlace) {
    if (nPlace == nCaptainPlace) return showSimpleNotice("你是队长");
    if (!isMoneyEnough(costKickout)) return showSimpleNotice("钻石不够");
    const auto* pMember = getFighter(nPlace);
    if (!pMember) return;
    // The id is copied because the team may be replaced while the question is open, which would
    // leave pMember dangling and could put somebody else on this place.
    confirm(text("踢出队员需要花费", costKickout, "钻石，你确定要踢出队员么?"), onWarTeamReject{pMember->userId}, [this, id = pMember->userId](const auto& done) {
        if (!done) return;
        // Removed by id rather than by place. Those after him move up one place when the view is
        // drawn again.
        std::erase_if(team.memberData, [&](const auto& member) { return member.userId == id; });
        updateView();
    });
}

void uiTeamManager::onShowPersonInfo(std::size_t nPlace) {
    if (const auto* pFighter = getFighter(nPlace)) sendEvent(CheckOthersInfo{pFighter->userId});
}
