/*
 * Keeps settings in an ini file through the host's file service, which is opened and closed again
 * for each access. The public getters and setters only choose section, key and default;
 * readSetting and writeSetting do the work. The music and sound setters also mute or unmute the
 * sound manager, so gHost and g_soundmgr must exist before a userData is constructed.
 */
#include "logic/data/user/user_data.h"

#include "logic/globals.h"
#include "logic/text/split_string.h"

#include <algorithm>

namespace {

constexpr std::string_view strFile = "userdata.ini";

std::optional<std::string> readSetting(std::string_view strSection, std::string_view strKey) {
    auto& files = gHost->files;
    // Without a file there is no value, and callers fall back on their defaults.
    if (!files.load_ini_file(strFile)) return {};
    auto strValue = files.get_string_ini(strSection, strKey);
    files.close_ini_file();
    return strValue;
}

// A control character would make a key of its own.
void writeSetting(std::string_view strSection, std::string_view strKey, const std::string& strValue) {
    // One such character drops the whole write, and the stored value stays. The parameter is
    // unsigned because bytes of UTF-8 text would be negative as signed char and count as below
    // 0x20.
    if (std::ranges::any_of(strValue, [](unsigned char c) { return c < 0x20 || c == 0x7f; })) return;
    auto& files = gHost->files;
    if (!files.load_ini_file(strFile)) return;
    files.set_value_ini(strSection, strKey, strValue);
    files.save_ini_file(strFile);
    files.close_ini_file();
}

std::optional<int> readNumber(std::string_view strSection, std::string_view strKey, int nMissing) {
    const auto strValue = readSetting(strSection, strKey);
    // nMissing stands in for an absent setting only; a stored text that isn't a number gives none.
    return strValue ? toNumber<int>(*strValue) : nMissing;
}

// A switch that was never stored is on; a stored one is on only if it reads as 1.
bool readSwitch(std::string_view strSection, std::string_view strKey) { return readNumber(strSection, strKey, 1) == 1; }
void writeSwitch(std::string_view strSection, std::string_view strKey, bool bOn) { writeSetting(strSection, strKey, bOn ? "1" : "0"); }

} // namespace

userData::userData() {
    // Setting what was just read applies the stored switch to the sound manager. It also writes
    // the value back, so a missing switch gets stored as on.
    setSoundState(getSoundState());
    setMusicState(getMusicState());
}

std::optional<int> userData::getLastServersId() const { return readNumber("userData", "serversId", 1); }
void userData::setLastServersId(int nId) { writeSetting("userData", "serversId", std::to_string(nId)); }
std::optional<int> userData::getLastGuidesId() const { return readNumber("userData", "guidesId", 0); }
void userData::setLastGuidesId(int nId) { writeSetting("userData", "guidesId", std::to_string(nId)); }
std::string userData::getAccountId() const { return readSetting("userData", "accountId").value_or(""); }
void userData::setAccountId(const std::string& strAccountId) { writeSetting("userData", "accountId", strAccountId); }

std::optional<int> userData::getBattleSettingData() const {
    const auto strValue = readSetting("userData", "battleSettingData");
    return strValue ? toNumber<int>(*strValue) : std::nullopt;
}
void userData::setBattleSettingData(const std::string& strSetting) { writeSetting("userData", "battleSettingData", strSetting); }

bool userData::getMusicState() const { return readSwitch("soundmgr", "music"); }
void userData::setMusicState(bool bOn) {
    g_soundmgr->mute_music(!bOn);
    writeSwitch("soundmgr", "music", bOn);
}
bool userData::getSoundState() const { return readSwitch("soundmgr", "sound"); }
void userData::setSoundState(bool bOn) {
    g_soundmgr->mute_sound(!bOn);
    writeSwitch("soundmgr", "sound", bOn);
}
bool userData::getPushOn() const { return readSwitch("pushData", "pushOn"); }
void userData::setPushOn(bool bOn) { writeSwitch("pushData", "pushOn", bOn); }
