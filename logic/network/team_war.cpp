/*
 * Reads the state of a team war and its teams, and pays for founding a team and for rejecting a
 * member once the answer is there. The answers with a team all go through parseWarTeam.
 */
#include "logic/network/team_war.h"

#include "logic/data/arena/arena_rules.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"

namespace {

// [id, name, race, fight value, careers, equipment]
rankPlayer readWarFighter(const replyView& row) {
    auto tFields = row.list();
    // Pads a short row, so that the six indexes below are valid.
    tFields.resize(6);
    // serial() refuses a number that isn't whole, so a damaged id becomes 0 and not a rounded one.
    return {.userId = userId{tFields[0].serial().value_or(0)},
            .userName = tFields[1].text(),
            .raceId = tFields[2].number<int>().value_or(0),
            .jobDatas = splitJobData(tFields[4].text()),
            .fightVal = tFields[3].number().value_or(0),
            .equipsInfo = splitEquipsInfo(tFields[5].text())};
}

warTeam parseWarTeam(const replyView& reply) {
    warTeam team;
    for (const auto& row : reply["Member"].list()) team.memberData.push_back(readWarFighter(row));
    // A missing or empty "Captain" leaves captainData without a value, not with a fighter of
    // zeros.
    if (const auto captain = reply["Captain"]; !captain.list().empty()) team.captainData = readWarFighter(captain);
    return team;
}

} // namespace

teamInfo onWarInfo::read(const replyView& reply) const {
    const auto war = reply["WarData"];
    return {war.number("JoinWar") == 1, war.number("Captain") == 1, war.number("Team") == 1, reply.number("Time")};
}

warTeam onWarTeam::read(const replyView& reply) const {
    pay({.nMoney = createTeamWarMoney});
    return parseWarTeam(reply);
}
warTeam onWarTeamShow::read(const replyView& reply) const { return parseWarTeam(reply); }
warTeam onWarTeamAppend::read(const replyView& reply) const { return parseWarTeam(reply); }

void onWarTeamReject::read(const replyView&) const { pay({.nMoney = costKickout}); }
