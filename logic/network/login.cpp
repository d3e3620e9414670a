/*
 * Builds the version check, the login and the creation of a role, and fills the local state from
 * the answers to the last two. Both hand their answer to readLogin, which stores the parsed player
 * data and copies his identity into gAccount. The session has to be in gNetwork before further
 * requests, because network::post adds it to each text.
 */
#include "logic/network/login.h"

#include "logic/account.h"
#include "logic/config.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/read_battle.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"

namespace {

// The offline gains come last: they are added to the rest.
const UserInfo* readLogin(const replyView& reply) {
    parseUserInfo(reply);
    parseBodyEquipData(reply);
    parseBagPackEquip(reply);
    parseBagProp(reply);
    gAccount->offlineInfo = parseOfflineInfo(reply);
    // The copies in gAccount are taken from the parsed record, so this has to follow
    // parseUserInfo. Without a player they keep their old values and the caller gets nullptr.
    const auto* pUser = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pUser) return nullptr;
    gAccount->nUserId = static_cast<std::int64_t>(pUser->userId);
    gAccount->strUserName = pUser->userName;
    gAccount->nRaceId = pUser->raceId;
    gAccount->nTeamId = pUser->gangId;
    return pUser;
}

void chooseLoginServer(int nServerId) {
    if (nServerId != 0) gNetwork->setServerId(nServerId);
}

} // namespace

void onCheckVersion::write(requestText& text) const {
    chooseLoginServer(nServerId);
    text.add("Version", sVersion);
}

void onLogin::write(requestText& text) const {
    // The server must be chosen before this line: setServerId replaces the group along with the
    // address.
    chooseLoginServer(nServerId);
    text.add("GroupId", gNetwork->getServerGroup());
    text.add("ChannelId", nChannelId);
    text.add("PlatformId", nPlatfromId);
    text.add("DeviceId", strDeviceId);
    text.add("DeviceOsver", strDeviceOsVer);
    text.add("DeviceType", strDeviceType);
    text.add("DeviceIdfavalue", strDeviceIFAID);
    // Optional fields are left out when empty, not sent without a value; token and version also
    // need their switch in the configuration.
    if (!strAccountId.empty()) text.add("AccountId", strAccountId);
    if (g->IS_CHANNEL_ENABLED && !gAccount->strToken.empty()) text.add("Token", gAccount->strToken);
    if (g->IS_VERSION_ENABLED && !gAccount->strVersion.empty()) text.add("Version", gAccount->strVersion);
}

// The code is ignored, so the session is also taken from an answer with CODE_NO_ROLE, and onCreate
// can go on with it.
void onLogin::always(int, const replyView& reply) const { gNetwork->strSession = reply.text("_GJS"); }

std::optional<userId> onLogin::read(const replyView& reply) const {
    const auto* pUser = readLogin(reply);
    if (!pUser) return {};
    // An answer without an account id leaves the remembered and the saved one as they are.
    if (!pUser->AccountId.empty()) {
        gAccount->strAccountId = pUser->AccountId;
        g_shell->saveUid(pUser->AccountId);
    }
    return pUser->userId;
}

void onCreate::write(requestText& text) const {
    text.addTyped("UserName", strUserName);
    text.add("RaceId", nRaceId);
}

std::optional<userId> onCreate::read(const replyView& reply) const {
    // There is no always here as in onLogin, so the session is taken on success, before the rest
    // is parsed.
    gNetwork->strSession = reply.text("_GJS");
    const auto* pUser = readLogin(reply);
    return pUser ? std::optional(pUser->userId) : std::nullopt;
}
