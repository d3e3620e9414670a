/*
 * Turns each request into one reply. A request is first served, then its result or the code of a
 * thrown refusal is written as JSON, packed for a few operations. Asking for the version, logging
 * in and creating a role are handled here, since they come before there is a player. Everything
 * else needs a session from an earlier login and an existing player, and goes to the function that
 * the features' tables name for it. That player is brought up to date before the operation runs
 * and put back as he was if it refuses.
 */
#include "server/game_world.h"

#include "logic/network/decode.h"
#include "logic/text/text.h"
#include "server/attributes.h"
#include "server/battle.h"
#include "server/claims.h"
#include "server/gains.h"
#include "server/newcomer.h"
#include "server/partner.h"
#include "server/rivals.h"

#include <algorithm>
#include <chrono>

namespace {

constexpr std::string_view strOldestVersion = "1.0.0";
constexpr std::int64_t nLastRivalId = 10'000;                // players' ids come behind those of all whom nobody plays
constexpr std::int64_t nShortAbsence = 3600, nLongestAbsence = 12 * 3600;   // long enough for a challenge; what is paid of it
constexpr std::int64_t nSleep = 600;                         // a client that plays asks for a fight far more often

// Compares the three parts as numbers from the left, not as text: 1.9.0 is older than 1.10.0,
// though as text it would come behind it.
bool isOlder(std::string_view strVersion, std::string_view strThan) {
    const auto numbers = [](std::string_view str) { return readJoined<std::array<int, 3>>(str, "."); };
    return numbers(strVersion) < numbers(strThan);
}

// 32 hexadecimal digits. They come from random_device and not from the world's seeded generator,
// so a login doesn't shift the draws of the game.
std::string newSession() {
    static constexpr char strDigits[] = "0123456789abcdef";
    std::random_device random;
    std::string strKey;
    while (strKey.size() < 32) strKey += strDigits[random() % 16];
    return strKey;
}

// The first table that knows the name wins. The pointer leads into the feature's own table, not
// into the temporary list of spans, so that table must outlive the call, as a static one does.
const operation* findOperation(std::string_view strName) {
    for (const auto& table : {battleOperations(), equipOperations(), bagOperations(), careerOperations(), partnerOperations(), shopOperations(), activityOperations(), chargeOperations(), guildOperations(),
                              trialsOperations(), arenaOperations(), teamWarOperations(), mailOperations(), profileOperations()})
        if (const auto it = std::ranges::find(table, strName, &operation::strName); it != table.end()) return &*it;
    return nullptr;
}

packedReply packingOf(std::string_view strOperation) {
    if (strOperation == "ZkMain.AutoLogin" || strOperation == "ZkMain.AddUser") return packedReply::login;
    return strOperation == "ZkMain.HangUp" ? packedReply::battle : packedReply::none;
}

} // namespace

// The size is in bytes: a Chinese character takes three in UTF-8, so eight of them fill the 24.
// Taking each byte as unsigned lets those from 0x80 on pass; as negative numbers they would fall
// under the test for blanks and control characters.
bool isName(std::string_view strName) {
    return !strName.empty() && strName.size() <= 24 && std::ranges::none_of(strName, [](unsigned char c) { return c <= ' ' || c == 0x7f || std::string_view("&;,#{}\\").find(static_cast<char>(c)) != std::string_view::npos; });
}

// In the initialisers "settings" is the parameter, so it doesn't matter that the member of that
// name is set up after tables and random.
gameWorld::gameWorld(const serverSettings& settings, worldMemory kept) : worldMemory(std::move(kept)), tables(serverTables::of(settings.strPackage)), random(settings.nSeed), settings(settings) {}

std::int64_t gameWorld::now() const {
    const auto fNow = settings.now ? settings.now() : std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    return static_cast<std::int64_t>(fNow);
}

std::string gameWorld::answer(const serverCall& call, bool bLoopback) {
    // Must come before nLatest is overwritten, for only the old value shows that the clock has
    // gone back since the last request.
    if (now() < nLatest) setBack(*this, now());
    nLatest = now();
    try {
        auto reply = serve(call, bLoopback);
        // emplace leaves a code that is already there: login() gives CODE_NO_ROLE in an ordinary
        // reply, because the session has to go with it.
        reply.emplace("Code", CODE_OK);
        return write(call, std::move(reply));
    } catch (const refusal& refused) {
        return refuse(call, refused.nCode);
    }
}

std::string gameWorld::refuse(const serverCall& call, int nCode) const { return write(call, {{"Code", nCode}}); }

std::string gameWorld::write(const serverCall& call, json reply) const {
    reply["UseTime"] = "0";
    // Goes by the operation and not by the outcome, so a refused login is packed just like a
    // granted one.
    const auto ePacked = settings.bPacked ? packingOf(call.getOperation()) : packedReply::none;
    return ePacked == packedReply::none ? reply.dump() : encodePackedReply(ePacked, reply);
}

json gameWorld::serve(const serverCall& call, bool bLoopback) {
    const auto strOperation = call.getOperation();
    if (strOperation == "ZkMain.Version") {
        if (isOlder(call.text("Version"), strOldestVersion)) throw refusal{CODE_OLD_VERSION};
        return json::object();
    }
    if (strOperation == "ZkMain.AutoLogin") return login(call, bLoopback);
    // Throws for an unknown session. Creating a role comes after this but before the search for a
    // player, who doesn't exist yet.
    const auto& strAccount = accountOf(call.getSession());
    if (strOperation == "ZkMain.AddUser") return createRole(strAccount, call);
    const auto* pOperation = findOperation(strOperation);
    if (!pOperation) throw refusal{};
    const auto it = players.find(strAccount);
    if (it == players.end()) throw refusal{CODE_NO_ROLE};

    auto& player = it->second;
    renewPlayer(player);
    // Copied after the renewal, so what a new day brought stays even when the operation refuses.
    // Only this player is put back, not guilds or other players; an operation therefore makes its
    // checks before it changes those.
    const auto before = player;
    try {
        // A long silence is kept to be paid as absence at the next login. Silent for 900 seconds,
        // then active, then logging in 30 seconds later makes 930. A refusal restores nLastSeen
        // too, so the next request still finds the silence.
        if (const auto nSilent = now() - player.nLastSeen; nSilent >= nSleep) player.nSlept += nSilent;
        player.nLastSeen = now();
        return pOperation->run(*this, player, call);
    } catch (const refusal&) {
        player = before;
        throw;
    }
}

// The reference is to the map's key and stays good while openSession() changes the value beside
// it; createRole() relies on that. Sessions aren't part of the kept memory, so after a restart the
// old ones get CODE_LOGIN_AGAIN.
const std::string& gameWorld::accountOf(std::string_view strSession) const {
    const auto it = std::ranges::find_if(sessions, [&](const auto& one) { return one.second == strSession; });
    if (it != sessions.end()) return it->first;
    throw refusal{replaced.contains(strSession) ? CODE_OTHER_DEVICE : CODE_LOGIN_AGAIN};
}

void gameWorld::openSession(const std::string& strAccount) {
    auto& strSession = sessions[strAccount];
    if (!strSession.empty()) replaced.insert(strSession);
    strSession = newSession();
}

// ---- Those whom nobody plays

const std::vector<playerRecord>& gameWorld::getRivals() {
    if (rivals.empty()) rivals = makeRivals(*this);
    return rivals;
}
// Players first, then the rivals, who are made here if nobody has asked for them yet. Null if the
// id belongs to neither.
playerRecord* gameWorld::findPlayer(userId id) {
    for (auto& [strAccount, player] : players)
        if (player.info.userId == id) return &player;
    getRivals();
    const auto it = std::ranges::find(rivals, id, [](const auto& one) { return one.info.userId; });
    return it == rivals.end() ? nullptr : &*it;
}
// Built only while it is empty, from the rivals alone, the strongest first; at equal strength the
// higher id leads. Afterwards the order is whatever the callers make of it.
std::vector<userId>& gameWorld::getLadder() {
    if (!ladder.empty()) return ladder;
    std::vector<std::pair<std::int64_t, userId>> tOrder;
    for (const auto& rival : getRivals()) tOrder.emplace_back(heroAttributes(tables, rival).fightVal, rival.info.userId);
    std::ranges::sort(tOrder, std::greater());
    for (const auto& [nForce, id] : tOrder) ladder.push_back(id);
    return ladder;
}

// ---- Coming in

json gameWorld::login(const serverCall& call, bool bLoopback) {
    // No account service vouches for anybody here, so only this machine's own players are believed.
    if (!bLoopback) throw refusal{CODE_LOGIN_AGAIN};
    if (call.has("Version") && isOlder(call.text("Version"), strOldestVersion)) throw refusal{CODE_OLD_VERSION};
    const auto strAccount = call.has("AccountId") ? std::string(call.text("AccountId")) : text("device-", call.text("DeviceId"));
    openSession(strAccount);
    // The session is opened even without a role, since ZkMain.AddUser can only be called with one.
    if (!players.contains(strAccount)) return {{"Code", CODE_NO_ROLE}, {"_GJS", sessions[strAccount]}};
    return enter(strAccount);
}

json gameWorld::createRole(const std::string& strAccount, const serverCall& call) {
    const auto strName = call.text("UserName");
    const auto nRaceId = static_cast<int>(call.number("RaceId"));
    const bool bTaken = std::ranges::any_of(players, [&](const auto& one) { return one.second.info.userName == strName; }) ||
                        std::ranges::any_of(tables.rivals.all(), [&](const auto& one) { return one.second.strName == strName; });
    if (players.contains(strAccount) || !tables.races.get_data(nRaceId)) throw refusal{};
    if (!isName(strName)) throw refusal{CODE_NAME};
    if (bTaken) throw refusal{CODE_NAME_TAKEN};

    if (nOpenTime == 0) nOpenTime = now();
    auto player = makeNewcomer(*this, nRaceId);
    auto& info = player.info;
    // The first player gets 10001. Counting the players gives a fresh id only as long as none is
    // ever removed.
    info.userId = userId{nLastRivalId + static_cast<std::int64_t>(players.size()) + 1}, info.userName = strName, info.AccountId = strAccount;
    info.openServerTime = nOpenTime;
    players.emplace(strAccount, std::move(player));
    // This ends the session that the request came with; the client goes on with the one in the
    // reply.
    openSession(strAccount);
    return enter(strAccount);
}

// A new day, or somebody else, may have changed things for him.
void gameWorld::renewPlayer(playerRecord& player) {
    // Read first: a renewal that moved nDay on to today would hide the new day from the last two
    // steps. nLastSeen, too, must still be the old one here, so the callers set it afterwards.
    const bool bNewDay = player.counted.nDay != today();
    renewActivities(*this, player);
    gangOf(*this, player);
    settleWars(*this, player);
    renewLeague(*this, player);
    if (bNewDay) askForHelp(*this, player);
    if (bNewDay || now() - player.nLastSeen >= nShortAbsence) fightForPlaces(*this, player, bNewDay);
}

json gameWorld::enter(const std::string& strAccount) {
    strLastAccount = strAccount;
    auto& player = players.at(strAccount);
    renewPlayer(player);
    player.info.loginTime = now();
    auto& online = player.info.onlineData;
    // Counts days in a row, once a day. With 3 on Monday, a login on Tuesday makes 4, and the next
    // one on Thursday starts again at 1.
    if (online.dayTime != today()) online = {today(), nextDayOf(online.dayTime) == today() ? online.number + 1 : 1};

    std::vector<ownedEquip> tWorn, tBag;
    for (const auto& piece : player.equips) (piece.nActorId == ownedEquip::nInBag ? tBag : tWorn).push_back(piece);
    std::erase_if(tWorn, [](const auto& piece) { return piece.nActorId != 0; });   // partners' come with the partners
    // The player as he was when he left: the client adds what he has won since.
    json reply{{"_GJS", sessions[strAccount]}, {"UserInfo", userJson(tables, player)}, {"BodyEquipment", equipsJson(tables, tWorn)}, {"BagEquipment", equipsJson(tables, tBag)}, {"Prop", propsJson(tables, player.goods)}};
    // The exchange empties nSlept, so a silence is paid once. 50,000 seconds away count as 43,200;
    // less than a minute brings nothing.
    const auto nAway = std::min(now() - player.nLastSeen + std::exchange(player.nSlept, 0), nLongestAbsence);
    if (nAway >= 60)
        if (auto offline = idleJson(*this, player, nAway)) {
            (*offline)["OfflineTimes"] = nAway;
            reply["Offline"] = std::move(*offline);
        }
    player.nLastSeen = now();
    return reply;
}

// Throws std::out_of_range while nobody has entered since the server started.
playerRecord& gameWorld::getLastPlayer() { return players.at(strLastAccount); }
void gameWorld::grant(std::string_view strRewards) {
    gains won(*this, getLastPlayer());
    for (const auto& reward : splitRewardList(strRewards)) won.add(reward);
}

// What stands between the tags is shown as it is, in the game's own rich text.
std::string gameWorld::getNotice() const {
    return text("<html><body>", richColour("255 207 84", "欢迎来到晨曦大陆"), strLineBreak, strLineBreak, "您的英雄会自己战斗、升级、收集装备，您离开时也不例外。", strLineBreak,
                "击败每张地图的BOSS，就能开启下一张地图。", strLineBreak, strLineBreak, richColour("120 220 120", "本周公告"), strLineBreak, "青石原野的史莱姆大王又出现了，请各位勇士多加小心。", strLineBreak,
                "在礼包中输入礼包码", richColour("255 207 84", "CHENXI666"), "，就能领取一份礼物。</body></html>");
}
