// What the server knows outlasts it.
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/network/arena.h"
#include "logic/network/battle.h"
#include "logic/network/guild.h"
#include "logic/network/partner.h"
#include "server/game_world.h"
#include "server/world_file.h"
#include "tests/kit/online_player.h"
#include "tests/kit/source_folder.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>

namespace {

namespace fs = std::filesystem;

// The process number in the folder's name keeps test runs side by side apart.
class Memory : public testing::Test {
protected:
    Memory() { fs::create_directories(folder); }
    ~Memory() override { fs::remove_all(folder); }

    // Two parts of it that belong together.
    static worldMemory worldOf(std::int64_t nGold) {
        // Gold and gang gold are opposite numbers, 500 and -500 for instance, so a world put
        // together from two different saves is noticed in goldOf.
        worldMemory memory;
        memory.players["one"].info.userGold = nGold, memory.gangs[1].info.gangGold = -nGold;
        return memory;
    }
    // Works on a copy because operator[] adds what is missing. An empty world therefore counts as
    // 0 and passes the check.
    static std::int64_t goldOf(worldMemory memory) {
        const auto nGold = memory.players["one"].info.userGold;
        EXPECT_EQ(memory.gangs[1].info.gangGold, -nGold);
        return nGold;
    }
    std::int64_t readGold() const { return goldOf(worldFile(strFile).load()); }

    static std::string contentOf(const std::string& strPath) {
        std::stringstream content;
        content << std::ifstream(strPath, std::ios::binary).rdbuf();
        return content.str();
    }

    const fs::path folder = fs::temp_directory_path() / ("idle_game_memory_" + std::to_string(getpid()));
    const std::string strFile = folder / "world.db";
};

constexpr double fEvening = 1'767'294'000, fNextMorning = fEvening + 10 * 3600;

} // namespace

TEST_F(Memory, greetsAHeroTheNextMorning) {
    const auto comeIn = [](player& one) {
        g->bWaitForServer = true;
        one.tap("ui_denglu/Button_2");
        one.pass(1);
        if (one.sees("ui_xuanren")) one.tap("ui_xuanren/bt_create"), one.pass(1);
        ASSERT_TRUE(one.sees("ui_zhucheng"));
    };
    // Each call returns a copy, so evening keeps its values after the first player is gone.
    const auto& he = [] { return *data_manager->PlayerAttrData.getMainPlayerData(); };
    UserInfo evening;
    {
        player one(quietSettings(), {.fTime = fEvening}, strFile);
        comeIn(one);
        // One point of experience short of the maximum of level 10, so that a small gain brings
        // level 11.
        one.server.change([](gameWorld& world, playerRecord& his) { his.info.userLevel = 10, his.info.userExp = world.tables.exps.getPlayerExpDataByLevel(10)->maxExp - 1; });
        one.tap("ui_zhucheng/ui_bb_upleft/Panel_1"), one.tap("ui_playerinfo/bt_down3"), one.pass(1);
        comeIn(one);
        gNetwork->send(onJoinGang{2});
        for (int i = 0; i < 100 && he().userLevel < 11; ++i) one.pass(1);
        one.waitForAnswers();
        evening = he();
        EXPECT_EQ(std::pair(evening.userLevel, evening.gangId), std::pair(11, std::int64_t{2}));
    }
    player one(quietSettings(), {.fTime = fNextMorning}, strFile);
    comeIn(one);
    EXPECT_EQ(one.text("ui_zhucheng/ui_bb_upleft/Text_1"), evening.userName);
    EXPECT_EQ(he().gangId, 2);
    EXPECT_GT(he().userGold, evening.userGold);
    EXPECT_TRUE(one.sees("ui_report"));
}

TEST_F(Memory, keepsEverythingThatWasPlayed) {
    onlinePlayer he;
    he.change([](playerRecord& rich) { rich.info.userLevel = 40, rich.info.userMoney = 9000; });
    EXPECT_TRUE(he.ask(onJoinGang{2}));
    EXPECT_TRUE(he.ask(getPartnerTask()));
    EXPECT_TRUE(he.ask(onGetCompeteData()));
    he.one.server.change([&](gameWorld& world, playerRecord&) {
        const auto all = toJson(world.getMemory());
        EXPECT_EQ(toJson(readMemory(all)), all);
        EXPECT_TRUE(worldFile(strFile).load().players.empty());
        worldFile file(strFile);
        file.load();
        EXPECT_TRUE(file.save(all));
        // The object above has held the file since its load. It is gone when this function ends,
        // which lets the last line of the test open the file again.
        EXPECT_THROW(worldFile(strFile).load(), std::runtime_error) << "it belongs to one server at a time";
    });
    EXPECT_EQ(worldFile(strFile).load().players.at("device-test").info.userName, "云中鹤");
}

TEST_F(Memory, readsAnOlderHero) {
    // The key that matches no field is passed over, and a list shorter than doneActivityData
    // leaves the remaining entries empty.
    const auto old = readMemory(nlohmann::json::parse(R"({"players": {"one": {"info": {"userName": "云中鹤", "doneActivityData": [[], [7]]}, "forgotten": 1}}})"));
    const auto& info = old.players.at("one").info;
    EXPECT_EQ(info.userName, "云中鹤");
    EXPECT_EQ(info.doneActivityData[1], claimList{7});
    EXPECT_EQ(info.doneActivityData[EAF_COUNT], claimList{});
    EXPECT_EQ(old.players.at("one").trials.league.sweepTime, -1) << "a field that is new has its default";
}

// A process that does nothing but write is killed a hundred times. What it had reported as written is there, and whole.
TEST_F(Memory, isWholeWheneverItIsKilled) {
    std::int64_t nWritten = 0;
    for (int nRound = 0; nRound < 100; ++nRound) {
        int tPipe[2];
        ASSERT_EQ(pipe(tPipe), 0);
        const auto child = fork();
        if (child == 0) {
            worldFile file(strFile);
            // The child goes on from the number it finds, saves the next and reports it only after
            // that. If it is killed in between, the file is one ahead of the report, which is why
            // nWritten + 1 is accepted below.
            for (auto nGold = goldOf(file.load()) + 1;; ++nGold)
                if (!file.save(toJson(worldOf(nGold))) || write(tPipe[1], &nGold, sizeof nGold) < 0) _exit(1);
        }
        // If the parent kept this end open, the loop that empties the pipe would wait forever
        // instead of seeing its end.
        close(tPipe[1]);
        ASSERT_GT(read(tPipe[0], &nWritten, sizeof nWritten), 0);
        // The pause stays below 3000 microseconds and varies, so that the kill meets different
        // points of a save: round 30 waits 2910, round 31 only 7.
        std::this_thread::sleep_for(std::chrono::microseconds(nRound * 97 % 3000));
        kill(child, SIGKILL);
        while (read(tPipe[0], &nWritten, sizeof nWritten) > 0) {}
        close(tPipe[0]);
        // The child has to be gone before the file is opened again, as a file still in use can't
        // be loaded.
        waitpid(child, nullptr, 0);
        const auto nFound = readGold();
        ASSERT_TRUE(nFound == nWritten || nFound == nWritten + 1) << nFound << " instead of " << nWritten;
    }
}

TEST_F(Memory, setsAsideWhatItCantUse) {
    {
        worldFile file(strFile);
        file.load();
        ASSERT_TRUE(file.save(toJson(worldOf(500))));
    }
    const auto strGood = contentOf(strFile);
    std::vector<std::string> tDamaged{strGood.substr(0, strGood.size() / 2), "no database at all"};
    for (std::size_t n = 0; n < strGood.size(); n += 61) tDamaged.push_back(strGood), tDamaged.back()[n] ^= 0x21;
    auto newer = strGood;
    newer[60] = 1;                                                    // the highest byte of the game's version
    tDamaged.push_back(newer);

    std::size_t nAside = 0;
    for (const auto& str : tDamaged) {
        fs::remove_all(folder), fs::create_directories(folder);
        std::ofstream(strFile, std::ios::binary) << str;
        // The first name for a file set aside is already taken, so the damaged one has to go to .2
        // and leave this one as it was.
        std::ofstream(strFile + ".1") << "an earlier one";
        const auto nFound = readGold();
        EXPECT_EQ(contentOf(strFile + ".1"), "an earlier one");
        if (nFound == 500) continue;                                  // the damage lies where nothing is kept
        ++nAside;
        EXPECT_EQ(nFound, 0);
        ASSERT_EQ(contentOf(strFile + ".2"), str);
    }
    // Makes sure that enough of the damage really mattered; a series of harmless changes would
    // otherwise pass unnoticed.
    EXPECT_GT(nAside, 20u);
    EXPECT_EQ(contentOf(strFile + ".2"), newer);
}

TEST_F(Memory, playsOnWhenNothingCanBeWritten) {
    gameServer elsewhere({.strPackage = sourceFolder(), .strFile = folder / "missing/world.db", .fKeepPause = 0});
    const auto waitUntil = [](auto isSo) {
        for (int i = 0; i < 500 && !isSo(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return isSo();
    };
    EXPECT_TRUE(waitUntil([&] { return !elsewhere.isKept(); }));

    // A full disk, and then one with room again.
    worldFile file(strFile);
    file.load();
    ASSERT_TRUE(file.save(toJson(worldOf(1))));
    // Writing beyond the limit raises SIGXFSZ, which ends the process by default. When it is
    // ignored, the write fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // The hard limit keeps its value, since an ordinary process that lowers it can't raise it
    // again.
    const rlimit full{.rlim_cur = 4096, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    const bool bSaved = file.save(toJson(worldOf(2)));
    // The limit is lifted before the result is checked, so that the report of a failure can't run
    // into it.
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_FALSE(bSaved);
    EXPECT_TRUE(file.save(toJson(worldOf(3))));
    // Replaces the object that holds the file with one that has not loaded it, so that readGold
    // can.
    file = worldFile(strFile);
    EXPECT_EQ(readGold(), 3);
}

// Nothing that he waits for becomes longer: it was noted for a time that is yet to come.
TEST_F(Memory, aClockThatWasSetBackMakesNobodyWait) {
    onlinePlayer he;
    const auto rivals = he.ask(onGetCompeteData())->other;
    const auto challenge = [&] { return he.ask(onGetPvpData{rivals.front().userId, rivals.front().rank}).nCode; };
    EXPECT_EQ(challenge(), CODE_OK);
    EXPECT_EQ(challenge(), CODE_USED_UP);
    // The next attempt is still refused, but 600 seconds are enough after that, not the 30 days by
    // which the clock went back.
    he.one.host.clock.set(he.one.host.clock.now() - 30 * 24 * 3600);
    he.loginAgain();
    EXPECT_EQ(challenge(), CODE_USED_UP);
    he.one.host.clock.pass(600);
    EXPECT_EQ(challenge(), CODE_OK);

    worldMemory memory = worldOf(5000);
    memory.nLatest = 2'000'000'000;
    memory.nOpenTime = 1'700'000'000, memory.players["one"].mails = {{.nTime = 1'999'999'000}}, memory.gangs[1].nNextGuest = 2'000'000'240;
    // The clock says 1'800'000'000 although 2'000'000'000 had been reached. What lies in the past
    // stays, the mail from the future is moved to now, and the guest who was due 240 seconds after
    // the latest time is due 240 seconds from now.
    setBack(memory, 1'800'000'000);
    EXPECT_EQ(memory.nOpenTime, 1'700'000'000);
    EXPECT_EQ(memory.players["one"].mails.front().nTime, 1'800'000'000);
    EXPECT_EQ(memory.gangs[1].nNextGuest, 1'800'000'240);
    EXPECT_EQ(goldOf(memory), 5000);
}
