#pragma once
#include "logic/network/team_war.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/ui/shared/ui_figure.h"

#include <deque>

// The player's team for the next war: four members and their captain. A captain fills it and puts people out; a member may
// leave it.
class uiTeamManager final : public uiPart {
public:
    uiTeamManager(uiPart& owner, widget panel);
    void showTeam() { show(false); }
    void managerTeam() { show(true); }
    void setTeam(warTeam told);
    std::function<void()> loggedOut;         // the player has left the team

private:
    // The team that is held, and soon that of the server.
    void show(bool bLeads);
    void keep(const reply<warTeam>& answer) { if (answer) setTeam(*answer); }
    void updateView();
    const rankPlayer* getFighter(std::size_t nPlace) const;
    void onAddPlayer();
    void onKickout(std::size_t nPlace);
    void onShowPersonInfo(std::size_t nPlace);

    struct place {
        widget node;
        uiFigure figure;
    };
    warTeam team;
    bool bCaptain = false;
    std::deque<place> tPlaces;               // the last one is the captain's
    widget btnAdd = child("Button_6");
};
