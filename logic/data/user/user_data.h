#pragma once
#include <optional>
#include <string>

// The settings of this device, in the file "userdata.ini". Every access goes to the file, so a value that one window writes
// is what all others read.
class userData {
public:
    userData();   // hands the stored sound and music switches to the host

    std::optional<int> getLastServersId() const;
    void setLastServersId(int nId);
    std::optional<int> getLastGuidesId() const;
    void setLastGuidesId(int nId);
    std::string getAccountId() const;
    void setAccountId(const std::string& strAccountId);
    std::optional<int> getBattleSettingData() const;
    void setBattleSettingData(const std::string& strSetting);
    bool getMusicState() const;
    void setMusicState(bool bOn);
    bool getSoundState() const;
    void setSoundState(bool bOn);
    bool getPushOn() const;
    void setPushOn(bool bOn);
};
