/*
 * Runs the game inside a test, in a writable folder of its own, against a server in the same
 * process, and plays it through the widgets. Construction goes from host to server to game, each
 * needing the one before. Input goes straight to the widgets, while game time moves on in pass, in
 * small steps of the host. Faults of layouts gather in the widgets and become test failures when
 * the player is destroyed.
 */
#include "tests/kit/player.h"

#include "host/desktop/view.h"
#include "logic/network/network.h"
#include "logic/text/joined_text.h"
#include "logic/ui/kit/ui_manager.h"
#include "tests/kit/source_folder.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace {

// The days and hours of the tests are those of one place, wherever they run. Another one, and another Thursday there, can be
// named: TEST_DAY=2026-7-9,Europe/Berlin
const auto tDayAndZone = [] {
    const auto* str = std::getenv("TEST_DAY");
    // Without TEST_DAY this gives "2026-1-1" and "UTC0". It is worked out while the program loads,
    // so the zone is set before a test starts.
    const auto t = readJoined<std::array<std::string, 2>>(str ? str : "2026-1-1,UTC0", ",");
    ::setenv("TZ", t[1].c_str(), 1);
    return t;
}();

desktopSettings forTest(desktopSettings wanted) {
    wanted.strPackage = sourceFolder();
    wanted.strDrafts = std::string(sourceFolder()) + "/build/drafts";
    wanted.eTrace = traceTo::memory;
    // Zero and empty mean that the test has no wish here, so a seed or time of 0 can't be asked
    // for.
    if (wanted.nSeed == 0) wanted.nSeed = 1;
    if (wanted.fTime == 0) wanted.fTime = static_cast<double>(toInter(toDatetimeFromString(tDayAndZone[0] + " 6:0:0")));
    if (wanted.strWritable.empty()) {
        const auto* pTest = testing::UnitTest::GetInstance()->current_test_info();
        // Suite, test and process id keep tests that run side by side apart. Two players in one
        // test would get the same folder, and the second would clear it under the first, so one of
        // them needs a folder named by the test.
        wanted.strWritable = std::filesystem::temp_directory_path() / (std::string("idle_game_") + pTest->test_suite_name() + "_" + pTest->name() + "_" + std::to_string(getpid()));
        std::filesystem::remove_all(wanted.strWritable);
    }
    return wanted;
}

// The game finds its server in the list, and the notice board by its address. The server knows the player by his device.
configuration knowing(const gameServer& server, configuration settings, const std::string& strWritable) {
    // Called while the arguments of the program are made, so these files are written and closed
    // before the game starts.
    std::ofstream(std::filesystem::path(strWritable) / "servers_list.txt") << server.getServerList();
    std::ofstream(std::filesystem::path(strWritable) / "device.id") << "test";
    settings.strNoticeUrl = server.getNoticeUrl();
    if (!settings.IS_NOTICE_ENABLED) std::ofstream(std::filesystem::path(strWritable) / "userdata.ini", std::ios::app) << "[userData]\nguidesId=2\n";   // a quiet start has no guide either
    return settings;
}

} // namespace

player::player(configuration settings, desktopSettings wanted, std::string strMemory)
    : host(forTest(std::move(wanted))),
      server({.strPackage = sourceFolder(), .now = [this] { return host.clock.now(); }, .strFile = std::move(strMemory), .bPacked = settings.IS_PB_ENABLED, .bPlatform = settings.IS_CHANNEL_ENABLED}),
      game(std::make_unique<program>(host.host, knowing(server, settings, host.settings.strWritable))) {
    // One step without any time lets the game run once before the test looks at it.
    host.step(0);
}

player::~player() {
    // Has to come before the game goes, while its windows are still open. The faults are read
    // after that, so those from its shutdown count too.
    expectTidy();
    game.reset();
    for (const auto& strFault : host.widgets.faults())
        if (std::ranges::none_of(tExpected, [&](const auto& str) { return strFault.find(str) != strFault.npos; })) ADD_FAILURE() << strFault;
    // With an error code the removal doesn't throw, which in a destructor would end the whole test
    // program.
    std::error_code error;
    std::filesystem::remove_all(host.settings.strWritable, error);
}

int player::find(std::string_view strPath) const {
    const int w = host.widgets.findPath(strPath);
    if (w < 0) ADD_FAILURE() << "there is no " << strPath;
    return w;
}

void player::pass(double fSeconds) {
    // Rounded, not cut off: 0.29 * 100 is a little under 29 as a double and would lose a tick.
    // Less than half a hundredth passes no time at all.
    for (int n = static_cast<int>(std::lround(fSeconds * 100)); n > 0; --n) host.step(0.01);
}

void player::waitForAnswers() {
    // At least one tick passes, even if the network is idle already. There is no limit of its own:
    // it goes on until the network is idle.
    do pass(0.01); while (!gNetwork->isIdle());
}

void player::tap(std::string_view strPath) {
    const int w = find(strPath);
    if (w < 0) return;
    const auto box = host.widgets.onScreen(w);
    const double x = box.x + box.w / 2, y = box.y + box.h / 2;
    const int nHit = host.widgets.hit(x, y);
    // The middle of the widget must meet the widget itself; a child or a window over it is a
    // failure. The tap is still made, and goes to whatever lies there.
    if (nHit != w) ADD_FAILURE() << strPath << " can't be tapped: a finger there meets " << host.widgets.path(nHit);
    host.widgets.press(x, y);
    host.widgets.lift(x, y);
}

void player::drag(std::string_view strPath, double dx, double dy, double fSeconds) {
    const int w = find(strPath);
    if (w < 0) return;
    const auto box = host.widgets.onScreen(w);
    const double x = box.x + box.w / 2, y = box.y + box.h / 2;
    // The longer direction decides: 250 across and 40 down make ceil(2.5) = 3 moves of about 83
    // across. No distance makes no moves, just a press and a lift.
    const int nMoves = static_cast<int>(std::ceil(std::max(std::abs(dx), std::abs(dy)) / 100));   // a finger doesn't leap
    host.widgets.press(x, y);
    for (int n = 1; n <= nMoves; ++n) host.widgets.drag(x + dx * n / nMoves, y + dy * n / nMoves);
    // The time goes by with the finger still down at the end of its way, and on the clock alone,
    // without steps of the host.
    host.clock.pass(fSeconds);
    host.widgets.lift(x + dx, y + dy);
}

void player::type(std::string_view strText) {
    ASSERT_TRUE(host.widgets.input.bOpen) << "no input is open";
    // What was in the input is replaced, not added to.
    host.widgets.input.str.clear();
    host.widgets.input.type(strText);
    host.widgets.input.end();
}

std::string player::text(std::string_view strPath) const { return host.widgets.at(find(strPath)).strText; }
// Looks the widget up without find, so a missing one is not reported as a failure here.
bool player::sees(std::string_view strPath) const { return host.widgets.isShown(host.widgets.findPath(strPath)); }

std::string player::pointedAt() {
    constexpr std::pair<double, double> tTips[] = {{75, 26}, {75, 90}, {90, 54}, {70, 50}};   // of the arrows
    auto& tree = host.widgets;
    const int nHand = tree.findPath("ui_yingdao01");
    const auto box = tree.onScreen(tree.findPath("ui_yingdao01/Panel_2"));
    for (int n = 1; n <= 4; ++n) {
        if (!sees("ui_yingdao01/arrow_" + std::to_string(n))) continue;
        // The hand would be hit itself, so it is hidden for the lookup and shown again at once.
        // With its panel at (100, 200), arrow 3 points at (190, 254).
        g_uimgr->set_window_visible(nHand, false);
        const int w = tree.hit(box.x + tTips[n - 1].first, box.y + tTips[n - 1].second);
        g_uimgr->set_window_visible(nHand, true);
        return tree.at(w).strName;
    }
    return "";
}

std::string player::takeNotice() {
    // Read before the tap, which takes the notice away.
    auto strNotice = text("ui_tips_small/text_1");
    tap("ui_tips_small");
    return strNotice;
}

void player::expectTidy() {
    // Hidden windows are passed over. The path in front of each fault tells which window it
    // belongs to.
    for (const int root : host.widgets.family(-1).children)
        if (host.widgets.isShown(root))
            for (const auto& strFault : host.widgets.untidy(root)) host.widgets.tell(host.widgets.path(root) + ": " + strFault);
}

void player::picture(const std::string& strFile) {
    expectTidy();
    saveScreen(host.scene, host.widgets, strFile);
}
