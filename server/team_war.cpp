// Team wars: five against five, at two and at eight in the evening, five matches each.
#include "logic/data/arena/arena_rules.h"
#include "logic/data/arena/team_award_data.h"
#include "logic/data/arena/war_times.h"
#include "logic/text/text.h"
#include "server/battle.h"
#include "server/mail.h"
#include "server/rivals.h"

#include <algorithm>

namespace {

constexpr std::int64_t nSearchTime = 60;
// The members besides the player himself; with him a side has five.
constexpr std::size_t nMembers = 4;

json fighterJson(const gameWorld& world, const playerRecord& player) {
    const auto row = rankRow(world, player, 0);
    // The array has no keys, so the client goes by position, and the order here is part of the
    // protocol.
    return json::array({row["UserId"], row["UserName"], row["RaceId"], row["AttackForce"], row["Occupation"], row["Equipment"]});
}

// Players of about his level.
void fillTeam(gameWorld& world, playerRecord& player, std::size_t nSize) {
    // Members already in the team stay and count towards nSize, so a second call only fills the
    // gaps, and a call on a full team changes nothing.
    auto& tTeam = player.war.members;
    std::vector<const playerRecord*> tNear;
    for (const auto& rival : world.getRivals()) tNear.push_back(&rival);
    std::ranges::shuffle(tNear, world.random);
    // The distance in levels is divided into bands of six, and the stable sort keeps the shuffled
    // order within a band. For a player of level 40, rivals of 36 and 45 are both in band 0 and
    // equally likely, while one of 33 comes after them in band 1.
    std::ranges::stable_sort(tNear, {}, [&](const auto* pRival) { return std::abs(pRival->info.userLevel - player.info.userLevel) / 6; });
    for (const auto* pRival : tNear)
        if (tTeam.size() < nSize && std::ranges::count(tTeam, pRival->info.userId) == 0) tTeam.push_back(pRival->info.userId);
}

// A registered player is taken into a team after a while; its first member leads it.
bool hasTeam(gameWorld& world, playerRecord& player) {
    auto& war = player.war;
    if (war.nRegistered == 0) return false;
    // Asking can change the record: once 60 seconds have passed, the first question fills the
    // team. A captain is left out of this; he fills his own through warTeamAppend, and counts as
    // having a team even while he is alone.
    if (!war.bCaptain && war.members.empty() && world.now() >= war.nRegistered + nSearchTime) fillTeam(world, player, nMembers);
    return !war.members.empty() || war.bCaptain;
}

json teamJson(gameWorld& world, const playerRecord& player) {
    auto members = json::array();
    json captain;
    const auto& war = player.war;
    // A captain stands in his own place. Otherwise the player is an ordinary member, and the first
    // of war.members who can still be found takes the captain's, for which the null in captain
    // serves as the mark. Ids that find nobody are skipped.
    if (war.bCaptain) captain = fighterJson(world, player);
    else members.push_back(fighterJson(world, player));
    for (const auto id : war.members)
        if (const auto* pRival = world.findPlayer(id)) captain.is_null() ? void(captain = fighterJson(world, *pRival)) : members.push_back(fighterJson(world, *pRival));
    return {{"Member", members}, {"Captain", captain}};
}

json warInfo(gameWorld& world, playerRecord& player, const serverCall&) {
    // Asked before the reply is put together, because it may fill the team. Registration is kept
    // in seconds and sent in milliseconds; 0 stands for not registered in both.
    const bool bTeam = hasTeam(world, player);
    return {{"WarData", {{"JoinWar", int{player.war.nRegistered != 0}}, {"Captain", int{player.war.bCaptain}}, {"Team", int{bTeam}}}}, {"Time", player.war.nRegistered * 1000}};
}

json warRegistered(gameWorld& world, playerRecord& player, const serverCall&) {
    if (player.war.nRegistered != 0) throw refusal{};
    // Assigning a whole new record also clears captaincy and members, so nothing of an earlier war
    // stays behind.
    player.war = {.nRegistered = world.now()};
    return json::object();
}

json warLogout(gameWorld&, playerRecord& player, const serverCall&) {
    if (player.war.nRegistered == 0) throw refusal{};
    player.war = {};
    return json::object();
}

json warTeam(gameWorld& world, playerRecord& player, const serverCall&) {
    // Someone who has registered on his own has to log out first before he can lead a team.
    if (player.war.nRegistered != 0) throw refusal{};
    player.payMoney(createTeamWarMoney);
    player.war = {.nRegistered = world.now(), .bCaptain = true};
    return teamJson(world, player);
}

json warTeamShow(gameWorld& world, playerRecord& player, const serverCall&) {
    if (!hasTeam(world, player)) throw refusal{CODE_NOT_YET};
    return teamJson(world, player);
}

json warTeamAppend(gameWorld& world, playerRecord& player, const serverCall&) {
    if (!player.war.bCaptain) throw refusal{CODE_NOT_YET};
    // Brings the team up to four again. The choice is random and remembers no rejections, so
    // someone just sent away can come back.
    fillTeam(world, player, nMembers);
    return teamJson(world, player);
}

json warTeamReject(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto it = std::ranges::find(player.war.members, userId{call.number("WarUserId")});
    // The same refusal covers a player who is no captain and an id that is not in his team. Past
    // this line the iterator is valid, so it can be erased once the fee is paid.
    if (!player.war.bCaptain || it == player.war.members.end()) throw refusal{CODE_GONE};
    player.payMoney(costKickout);
    player.war.members.erase(it);
    return json::object();
}

} // namespace

// The first war that has ended since he registered is over now; a mail tells how it went.
void settleWars(gameWorld& world, playerRecord& player) {
    auto& war = player.war;
    if (war.nRegistered == 0) return;
    // Goes day by day from the registration and takes the first start strictly after it, so
    // tWarTimes has to be in ascending order and not empty. With starts at 14:00 and 20:00,
    // registering at 15:00 leads to the 20:00 war, and registering at 21:00 to 14:00 on the next
    // day.
    std::int64_t nEnd = 0;
    for (auto nDay = dayStampOf(war.nRegistered); nEnd == 0; nDay = nextDayOf(nDay))
        for (const auto nStart : tWarTimes)
            if (nEnd == 0 && nDay + nStart > war.nRegistered) nEnd = nDay + nStart + warNeedTime;
    if (world.now() < nEnd) return;
    // The team may still have gaps, or be empty if nobody asked for it since the registration, so
    // it is completed before the matches.
    fillTeam(world, player, nMembers);

    int nWon = 0;
    // Each lost match overwrites the one before, so the mail carries the fight of the last defeat
    // only, and null means that no match was lost.
    json lost;
    for (int nMatch = 0; nMatch < teamAwardData::nMatches; ++nMatch) {
        fightSides sides;
        // Takes just the first fighter of what playersSide returns, so each player of a team
        // counts for one fighter.
        const auto addHero = [&](std::vector<fighterData>& side, const playerRecord& one) { side.push_back(std::move(playersSide(world, one, &skillEntry::Attack).front())); };
        addHero(sides[0], player);
        for (const auto id : war.members)
            if (const auto* pRival = world.findPlayer(id)) addHero(sides[0], *pRival);
        // Held by reference, since tOthers points into it. Opponents are within 11 levels of the
        // player and not in his team.
        const auto& tRivals = world.getRivals();
        std::vector<const playerRecord*> tOthers;
        for (const auto& rival : tRivals)
            if (std::abs(rival.info.userLevel - player.info.userLevel) < 12 && std::ranges::count(war.members, rival.info.userId) == 0) tOthers.push_back(&rival);
        // With nobody in range the last rival has to do, so there must be at least one. Opponents
        // are then drawn with repetition until there are five, so the same one can stand there
        // several times.
        if (tOthers.empty()) tOthers = {&tRivals.back()};
        while (sides[1].size() <= nMembers) addHero(sides[1], *tOthers[static_cast<std::size_t>(world.draw(0, static_cast<int>(tOthers.size()) - 1))]);
        const auto result = fight(world.tables, sides, world.random);
        if (result.log.result.Win) ++nWon;
        else lost = fightJson(result, EBT_MAIL_RECORD);
    }
    // The award depends on captaincy and on the number of wins; without a row for them no mail is
    // sent. The defeat goes into a mail of its own, with a fight to watch and no reward.
    if (const auto* pAward = world.tables.wars.get_data(war.bCaptain, nWon)) sendMail(world, player, MAIL_TYPE_WAR_SUCCESS, text("您的队伍在团战中赢得了", nWon, "场胜利。"), pAward->awardInfo);
    if (!lost.is_null()) sendMail(world, player, MAIL_TYPE_WAR_FAIL, "您的队伍在团战中输掉了一场比赛。", {}, std::move(lost));
    // Clears the registration, so that the war is settled once and the player has to register
    // again for the next.
    war = {};
}

operationTable teamWarOperations() {
    static constexpr operation all[] = {{"ZkOther.WarInfo", warInfo}, {"ZkOther.WarRegistered", warRegistered}, {"ZkOther.WarLogout", warLogout}, {"ZkOther.WarTeam", warTeam},
                                        {"ZkOther.WarTeamShow", warTeamShow}, {"ZkOther.WarTeamAppend", warTeamAppend}, {"ZkOther.WarTeamReject", warTeamReject}};
    return all;
}
