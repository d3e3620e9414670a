// Files, settings, tables, timers and figures of the stand-in.
#include "host/desktop/player_folder.h"
#include "host/desktop/window.h"
#include "tests/host/stand_in.h"

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

TEST_F(StandIn, keepsSettings) {
    auto& files = host.host.files;
    const auto file = folder / "writable/userdata.ini";
    ASSERT_TRUE(files.load_ini_file("userdata.ini"));                    // there is none yet
    EXPECT_EQ(files.get_string_ini("a", "key"), std::nullopt);
    files.set_value_ini("a", "key", "x=1");
    files.set_value_ini("a", "empty", "");
    files.set_value_ini("a", "forged", "1\nother=2");                    // would be a key of its own
    files.save_ini_file("userdata.ini");
    files.close_ini_file();
    EXPECT_EQ(files.get_string_ini("a", "key"), std::nullopt);
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    ASSERT_TRUE(files.load_ini_file("userdata.ini"));
    EXPECT_EQ(files.get_string_ini("a", "key"), "x=1");
    EXPECT_EQ(files.get_string_ini("a", "empty"), "");
    EXPECT_EQ(files.get_string_ini("a", "forged"), std::nullopt);
    EXPECT_EQ(files.get_string_ini("a", "other"), std::nullopt);
    EXPECT_EQ(files.get_string_ini("b", "key"), std::nullopt);
}

TEST_F(StandIn, readsTables) {
    auto& tables = host.host.tables;
    write("data/names.txt", "id\tname\n1\t铁卫\t\r\n\n2");
    EXPECT_EQ(tables.load_xls_file("data/names.txt"), 4);
    EXPECT_EQ(tables.get_row_count(1), 3);                               // an empty cell at the end counts
    EXPECT_EQ(tables.get_string_xls(1, 1), "铁卫");
    EXPECT_EQ(tables.get_string_xls(1, 9), "");
    EXPECT_EQ(tables.get_row_count(9), 0);
    EXPECT_EQ(tables.load_xls_file("data/none.txt"), 0);

    write("writable/data/names.txt", "updated");                         // a fetched file comes before the package's ...
    EXPECT_EQ(tables.load_xls_file("data/names.txt"), 1);
    write("data/servers_list.txt", "a\nb"), write("writable/data/servers_list.txt", "a\nb\nc"), write("writable/servers_list.txt", "fetched");
    EXPECT_EQ(tables.load_xls_file("data/servers_list.txt"), 1);         // ... and the server list lies in the folder itself,
    tableFiles given(folder / "writable", folder, "a\nb\nc\nd");
    EXPECT_EQ(given.load_xls_file("data/servers_list.txt"), 4);          // unless it is given
}

// An update is put into effect whole or not at all, whenever the game was ended before.
TEST_F(StandIn, appliesStagedFilesAtTheStart) {
    const auto restart = [&] { desktopHost next({.strPackage = folder, .strWritable = folder / "writable", .eTrace = traceTo::memory}); };
    const auto content = [&](const char* strFile) { return host.host.files.read_file(folder / "writable" / strFile).value_or("none"); };
    write("writable/version.txt", "10018-1"), write("writable/data/a.txt", "old");
    write("writable/temp/data/a.txt", "new"), write("writable/temp/data/new/b.txt", "new");
    restart();
    EXPECT_EQ(content("data/a.txt"), "old");                             // the update wasn't finished
    write("writable/temp/version.txt", "10019-1");
    restart();
    EXPECT_EQ(content("data/a.txt") + content("data/new/b.txt") + content("version.txt"), "newnew10019-1");
    EXPECT_FALSE(std::filesystem::exists(folder / "writable/temp"));
}

// The app came anew from the shop: what was fetched for the one before must not hide its tables.
TEST_F(StandIn, prefersANewAppsOwnTables) {
    write("data/names.txt", "1\n2\n3"), write("writable/data/names.txt", "old");
    const auto countRows = [&](const char* strVersion) {
        write("writable/version.txt", strVersion);
        desktopHost next({.strPackage = folder, .strWritable = folder / "writable", .eTrace = traceTo::memory});
        return next.host.tables.load_xls_file("data/names.txt");
    };
    EXPECT_EQ(countRows("10018-3"), 1);
    EXPECT_EQ(countRows("10017-9"), 3);
}

// The second one writes nothing there.
TEST_F(StandIn, oneGameAtATimeHasThePlayersFolder) {
    ::setenv("XDG_DATA_HOME", folder.c_str(), 1);
    const auto his = folder / "idle_game";
    std::filesystem::create_directories(his);
    const int first = ::open(his.c_str(), O_RDONLY);
    ASSERT_EQ(::flock(first, LOCK_EX), 0);
    EXPECT_THROW(openPlayerFolder(), std::runtime_error);
    EXPECT_TRUE(std::filesystem::is_empty(his));
    ::close(first);
    EXPECT_EQ(std::filesystem::path(openPlayerFolder()).parent_path(), his);
    ::unsetenv("XDG_DATA_HOME");
}

TEST_F(StandIn, figuresTellWhenTheyHit) {
    auto& objects = host.host.objmgr;
    const int id = objects.create_obj("js_tiewei.sklxml", 1, 2, 3, 0, 1);
    EXPECT_GT(id, 0);
    EXPECT_EQ(objects.create_obj("", 0, 0, 0, 0, 1), -1);
    const auto events = [&](std::string_view strAnimation, bool bLoop, double fSpeed, double fSeconds) {
        std::string strEvents;
        objects.play_anim(id, strAnimation, bLoop, fSpeed);
        host.step(fSeconds);
        while (const int nEvent = objects.get_next_event(id)) strEvents += std::to_string(nEvent);
        return strEvents;
    };
    EXPECT_EQ(events("attack_bow", false, 1, 0.35), "2");              // the missile leaves before the blow lands
    EXPECT_EQ(events("attack_bow", false, 1, 0.45), "21");
    EXPECT_EQ(events("attack_sword", false, 2, 0.25), "1");
    EXPECT_EQ(events("stand", true, 1, 5), "");
    EXPECT_EQ(events("hit", false, 1, 5), "");
    EXPECT_EQ(events("jump_a", false, 1, 5), "");
    objects.play_anim(id, "skill_fire", false, 1), host.step(1);
    EXPECT_EQ(events("dead", false, 1, 5), "");                          // a new animation drops what was left of the last
    objects.del_obj(id);
    EXPECT_EQ(objects.get_posx(id) + objects.get_next_event(id), 0);
}

TEST_F(StandIn, aModelGoesWithItsWidget) {
    const int w = open(R"(<node><panel name="model" w="200" h="300"/></node>)"), panel = ui.get_child_window(w, "model");
    const int first = ui.create_window_model(panel, "js_tiewei.sklxml", ""), second = ui.create_window_model(panel, "js_manqi.sklxml", "stand");
    EXPECT_GT(second, first);
    EXPECT_EQ(host.scene.objects.size(), 1u);                            // the second takes the place of the first
    host.host.objmgr.replaceAvatarUnit(second, "js_ntr6_sword_1_0_0");
    EXPECT_EQ(host.scene.at(second).units.size(), 1u);
    ui.del_window(w);
    EXPECT_TRUE(host.scene.objects.empty());
}

// Where nobody can see a window the game plays by itself, and Ctrl-C ends it.
TEST(Display, whereThereIsNoneNothingHoldsTheGame) {
    ::setenv("SDL_VIDEODRIVER", "dummy", 1);
    EXPECT_FALSE(hasDisplay());
    ::unsetenv("SDL_VIDEODRIVER");
    struct sigaction today {};
    ::sigaction(SIGINT, nullptr, &today);
    EXPECT_EQ(today.sa_handler, SIG_DFL);
    ::signal(SIGINT, SIG_DFL);
}
