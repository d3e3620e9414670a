#pragma once
#include <cstdint>
#include <memory>
#include <string>

struct offlineRecord;

// What a login fills in and a return to login empties.
struct accountFields {
    int nChannelId = 255, nPlatfromId = 0;
    std::string strAccountId, strToken;
    bool bChannelLogin = false;
    bool bNetTimeout = false;               // the question about a lost connection is open
    std::string strUserName;
    std::int64_t nUserId = 0, nYayaId = 0;
    int nRaceId = 1;
    std::int64_t nTeamId = 0;               // the guild's short id, 0 for none
    int nActorId = 0;                       // whose equipment the windows show: 0 the hero, 1 to 5 a partner
};

// And what stays.
struct account : accountFields {
    std::string strVersion = "1.0.2";
    std::shared_ptr<const offlineRecord> offlineInfo;   // what he won while he was away
};
