/*
 * Checks that user settings outlast the program and that unusable values do no harm. The first
 * test changes settings, replaces the program while the host stays, and reads them again; the
 * second writes a broken file by hand. Both read through the global data manager, which belongs to
 * whichever program is running.
 */
#include "logic/data/data_manager.h"
#include "logic/data/user/user_data.h"
#include "logic/globals.h"
#include "tests/kit/player.h"

#include <algorithm>
#include <fstream>

TEST(Settings, surviveARestart) {
    player one(settingsFor(GPLATFORM_WINDOW));
    const auto settings = []() -> userData& { return data_manager->UserData; };
    EXPECT_EQ(settings().getLastServersId(), 1);
    EXPECT_EQ(settings().getLastGuidesId(), 0);
    EXPECT_EQ(settings().getAccountId(), "");
    EXPECT_EQ(settings().getBattleSettingData(), std::nullopt);
    EXPECT_TRUE(settings().getMusicState() && settings().getSoundState() && settings().getPushOn());

    settings().setLastServersId(7), settings().setLastGuidesId(12), settings().setAccountId("铁卫=1"), settings().setBattleSettingData("0");
    settings().setMusicState(false), settings().setPushOn(false);
    // The line break would add a second server entry to the file. The whole value is dropped: the
    // name before it and server 7 are what comes back.
    settings().setAccountId("forged\nserversId=99");
    // The old program has to go first; a plain assignment would build the new one while the old
    // still lives.
    one.game.reset();
    one.host.asked.clear();
    one.game = std::make_unique<program>(one.host.host, settingsFor(GPLATFORM_WINDOW));
    EXPECT_EQ(settings().getLastServersId(), 7);
    EXPECT_EQ(settings().getLastGuidesId(), 12);
    EXPECT_EQ(settings().getAccountId(), "铁卫=1");
    EXPECT_EQ(settings().getBattleSettingData(), 0);
    EXPECT_FALSE(settings().getMusicState() || settings().getPushOn());
    EXPECT_TRUE(settings().getSoundState());
    // The device is silent before the music starts.
    const auto at = [&](std::string_view strCall) { return std::ranges::find(one.host.asked, strCall) - one.host.asked.begin(); };
    EXPECT_LT(at("mute_music 1"), at("play_bgm bg1.mp3"));
    // A missing call yields the size of the list, so this line proves that both calls were found.
    EXPECT_LT(at("play_bgm bg1.mp3"), std::ssize(one.host.asked));
}

TEST(Settings, tolerateWhatIsNoSetting) {
    player one;
    std::ofstream(one.host.settings.strWritable + "/userdata.ini") << "[userData]\nserversId=many\nbattleSettingData=x\n[soundmgr]\nmusic=2\n";
    EXPECT_EQ(data_manager->UserData.getLastServersId(), std::nullopt);
    EXPECT_EQ(data_manager->UserData.getBattleSettingData(), std::nullopt);
    EXPECT_FALSE(data_manager->UserData.getMusicState());
}
