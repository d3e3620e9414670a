/*
 * Plays the device for the game on a desktop: it answers what the game asks of its host, and calls
 * the game's entry points when time passes or something is touched. The objects that answer are
 * held in desktopHost::services and handed to the game as one hostServices. Modules get a number
 * when launched, and timers and touches are sent to that number. Everything moves in step(), which
 * the owner must call again and again. The hooks in uiManager are static, so a second host would
 * take them from the first.
 */
#include "host/desktop/desktop_host.h"

#include "host/desktop/platform.h"
#include "host/desktop/settings_file.h"
#include "host/desktop/staged_files.h"
#include "logic/config.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_manager.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <random>
#include <utility>

namespace {

namespace fs = std::filesystem;

// Keeps the launched modules, their timers and the modules that want touches. Most of its state is
// read by desktopHost, which does the calling.
class desktopEngine final : public hostEngine {
public:
    explicit desktopEngine(desktopHost& host) : host(host) {}

    std::string hostCommand(std::string_view strVerb, std::string_view strText) override {
        if (strVerb == "LAUNCH") {
            const int nIndex = ++nModules;
            tModules.emplace(strText, nIndex);
            // The module starts in the next step, not inside the call that launches it, so the
            // caller has the number before the module runs.
            host.later([nIndex] { app_init_mod(nIndex); });
            return std::to_string(nIndex);
        }
        // Takes four parts parted by blanks, the module's name after a colon and then the period
        // in hundredths of a second: ":main 10 a b" calls main every 0.1 seconds. A period that is
        // no number counts as 1, and an unknown module gets no timer.
        if (const auto tParts = splitString(strText, ' '); strVerb == "TIMEOUT" && tParts.size() == 4 && tParts[0].starts_with(':')) {
            const auto it = tModules.find(tParts[0].substr(1));
            if (it != tModules.end()) tTimers.push_back({it->second, toNumber<int>(tParts[1]).value_or(1) / 100.0});
        }
        return "";
    }
    void hostSubscribe(std::string_view strModule, std::string_view, std::string_view strKind, std::string_view) override {
        // Drops the sign before the name. The text mustn't be empty, for substr(1) would throw.
        const auto it = tModules.find(strModule.substr(1));
        if (it == tModules.end()) return;
        // One module is kept for widgets and one for the stage; a later subscriber replaces the
        // earlier.
        if (strKind == "SMT_UI_TOUCH_BEGIN_LISTENER") nTouchModule = it->second;
        if (strKind == "SMT_TOUCH_BEGIN_LISTENER") nStageModule = it->second;
    }
    int get_platform_type() override { return host.settings.nPlatform; }
    // Nothing is sent here; the message only waits in host.sent for whoever looks.
    void send_net_msg(std::string_view strMessage) override { host.sent.emplace_back(strMessage); }
    void set_restart() override { bRestart = true; }
    void print(std::string_view strLine) override {
        // The length is passed along because a string_view needn't end with a zero.
        if (host.settings.eTrace == traceTo::console) std::fprintf(stderr, "   %.*s\r\n", static_cast<int>(strLine.size()), strLine.data());
        if (host.settings.eTrace == traceTo::memory) host.printed.emplace_back(strLine);
    }
    // A seed other than 0 makes runs repeatable; 0 takes the seed from the clock.
    std::uint32_t getRandomSeed() override { return host.settings.nSeed ? host.settings.nSeed : static_cast<std::uint32_t>(host.clock.now()); }

    // fPassed gathers the seconds since the timer last called its module.
    struct timer { int nModule; double fPeriod, fPassed = 0; };
    // The transparent comparison lets find() take a string_view without making a string.
    std::map<std::string, int, std::less<>> tModules;
    std::vector<timer> tTimers;
    // Modules count from 1; -1 means that none has subscribed yet.
    int nModules = 0, nTouchModule = -1, nStageModule = -1;
    bool bRestart = false;

private:
    desktopHost& host;
};

// Sound and shell do nothing but remember; a platform answers for itself.
class desktopServices final : public hostSound, public hostShell, public hostCutscenes {
public:
    explicit desktopServices(desktopHost& host) : host(host) {}

    void createSoundBudget(std::string_view str) override { note("createSoundBudget", str); }
    void play_bgm(std::string_view str) override { note("play_bgm", str); }
    void mute_music(bool b) override { note("mute_music", b); }
    void mute_sound(bool b) override { note("mute_sound", b); }

    void set_push_onoff(std::string_view strKey, int nOn, std::string_view strTime) override { note("set_push_onoff", strKey, nOn, strTime); }
    void init_onoff_end() override { note("init_onoff_end"); }
    void setOnoff(bool b) override { note("setOnoff", b); }
    void setPlatformInfo(int nMode) override {
        note("setPlatformInfo", nMode);
        if (host.pPlatform) host.pPlatform->setPlatformInfo(nMode);
    }
    void startPayment(std::string_view strProductId, int nPrice, int nGroupId, std::string_view strName, std::string_view strOrderId) override {
        note("startPayment", strProductId, nPrice, nGroupId, strName, strOrderId);
        // The platform gets only name, price and order id; product and group are just noted.
        if (host.pPlatform) host.pPlatform->startPayment(std::string(strName), nPrice, std::string(strOrderId));
    }
    int get_pid() override { return 0; }
    void setSubmitTime(std::string_view str) override { note("setSubmitTime", str); }
    void setAccount(std::string_view str) override { note("setAccount", str); }
    void setRoleName(std::string_view str) override { note("setRoleName", str); }
    void setRoleLevel(int n) override { note("setRoleLevel", n); }
    void saveUid(std::string_view str) override { note("saveUid", str); }
    void setNewRoleFlag(int n) override { note("setNewRoleFlag", n); }
    void setEnterGameFlag(int n) override { note("setEnterGameFlag", n); }
    void setZoneID(int n) override { note("setZoneID", n); }
    void setZoneName(std::string_view str) override { note("setZoneName", str); }
    std::string getDeviceID() override;
    std::string getIOSVersion() override { return "desktop"; }
    std::string getIOSDeviceType() override { return "desktop"; }
    std::string getIOSIDFAID() override { return ""; }
    std::string device_local_path() override { return host.settings.strWritable; }

    void clear_player() override {}
    void play(std::string_view, bool) override {}
    void stop() override {}
    int game_get_cgend() override { return 0; }
    void game_set_cgend(int) override {}

private:
    // Writes a call as one line, its name and then its arguments parted by blanks, such as
    // "setRoleLevel 12".
    template <class... Part> void note(std::string_view strOperation, const Part&... parts) {
        auto strCall = std::string(strOperation);
        ((strCall += " " + text(parts)), ...);
        // Drops the whole list, not just its oldest entries, so whoever reads it must do so before
        // 10000 calls have gathered.
        if (host.asked.size() >= 10000) host.asked.clear();   // a long run
        host.asked.push_back(std::move(strCall));
    }
    desktopHost& host;
    std::string strDeviceId;
};

// The device has one id for good; the server finds the player's account by it.
std::string desktopServices::getDeviceID() {
    const auto path = fs::path(host.settings.strWritable) / "device.id";
    if (!strDeviceId.empty()) return strDeviceId;
    // Looks in memory, then in the file, and makes a new id only if both have none. An empty file
    // counts as none, since getline fails on it. If the new id can't be written, it holds for this
    // run.
    if (std::ifstream file(path); std::getline(file, strDeviceId)) return strDeviceId;
    std::random_device random;
    strDeviceId = text("desktop-", random(), "-", random());
    std::ofstream(path) << strDeviceId << '\n';
    return strDeviceId;
}

class desktopFiles final : public hostFiles {
public:
    explicit desktopFiles(const std::string& strWritable) : ini(strWritable) {}

    std::optional<std::string> read_file(const std::string& strPath) override {
        std::ifstream file(strPath, std::ios::binary);
        // On Linux a folder can be opened like a file, so it is refused by name. No value means
        // that it can't be read; an empty file gives an empty string.
        if (!file || fs::is_directory(strPath)) return {};
        return std::string(std::istreambuf_iterator(file), {});
    }
    // The flush comes before the stream is tested, so that a full disk shows in the result; the
    // destructor would swallow the error.
    bool write_file(const std::string& strPath, std::string_view str) override { return static_cast<bool>(std::ofstream(strPath, std::ios::binary) << str << std::flush); }
    bool append_file(const std::string& strPath, std::string_view str) override { return static_cast<bool>(std::ofstream(strPath, std::ios::binary | std::ios::app) << str << std::flush); }
    void remove_file(const std::string& strPath) override { std::error_code error; fs::remove(strPath, error); }
    bool rename_file(const std::string& strFrom, const std::string& strTo) override {
        std::error_code error;
        // A file that already has the new name is replaced.
        fs::rename(strFrom, strTo, error);
        return !error;
    }
    bool make_folder(const std::string& strPath) override {
        std::error_code error;
        fs::create_directories(strPath, error);
        // create_directories returns false for a folder that exists, so the answer comes from
        // looking whether it is there.
        return fs::is_directory(strPath, error);
    }
    std::vector<std::string> list_files(const std::string& strFolder) override {
        std::vector<std::string> tFiles;
        std::error_code error;
        // Goes through subfolders too and returns paths relative to strFolder. A folder that can't
        // be opened gives an empty list.
        for (const auto& entry : fs::recursive_directory_iterator(strFolder, error))
            if (entry.is_regular_file()) tFiles.push_back(fs::relative(entry.path(), strFolder).string());
        return tFiles;
    }

    bool load_ini_file(std::string_view strName) override { return ini.load(strName); }
    std::optional<std::string> get_string_ini(std::string_view strSection, std::string_view strKey) override { return ini.get(strSection, strKey); }
    void set_value_ini(std::string_view strSection, std::string_view strKey, std::string_view strText) override { ini.set(strSection, strKey, strText); }
    void save_ini_file(std::string_view strName) override { ini.save(strName); }
    void close_ini_file() override { ini.close(); }

private:
    settingsFile ini;
};

// Prepares the writable folder before any other part of the host uses it. Staged files are applied
// first, so dropOldTables meets the folder as they leave it.
desktopSettings completed(desktopSettings settings) {
    if (settings.strWritable.empty()) settings.strWritable = (fs::temp_directory_path() / "idle_game").string();
    std::error_code error;
    fs::create_directories(settings.strWritable, error);   // without it the game goes on, and forgets
    applyStagedFiles(settings.strWritable);
    dropOldTables(settings.strWritable, configuration().nPackageVersion);
    return settings;
}

} // namespace

// Holds the objects behind the host's interfaces. Members are built in the order of their
// declaration, whatever the order in the constructor.
struct desktopHost::services {
    explicit services(desktopHost& host)
        : engine(host), widgets(host.widgets, host.scene), stage(host.scene), others(host), files(host.settings.strWritable),
          tables(host.settings.strWritable, host.settings.strPackage, host.settings.strServerList),
          all{engine, host.clock, widgets, stage, stage, stage, others, others, others, tables, files, host.messaging} {}

    desktopEngine engine;
    desktopWidgets widgets;
    desktopStage stage;
    desktopServices others;
    desktopFiles files;
    tableFiles tables;
    // Must stay after the objects it is made from. stage and others each fill three places in it,
    // as one object answers for several interfaces.
    const hostServices all;
    // Calls put off by later() until the next step.
    std::vector<std::function<void()>> tLater;
};

desktopHost::desktopHost(desktopSettings wanted)
    : settings(completed(std::move(wanted))), widgets(settings.strPackage + "/layouts", scene.width, scene.height, settings.strDrafts),
      all(std::make_unique<services>(*this)), host(all->all) {
    // A given time makes a run repeatable; without one the clock starts at the real time.
    clock.set(settings.fTime > 0 ? settings.fTime : std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count());
    uiManager::onMisfit = [this](widget list, const std::string& strWhy) {
        // A list whose node is marked as missing isn't reported for not fitting as well.
        if (!widgets.at(list.nIndex).bMissing) widgets.tell(widgets.path(list.nIndex) + " " + strWhy);
    };
    uiManager::onListen = [this](int eKind, widget w) { widgets.expectTouch(w.nIndex, eKind != TouchClick); };
    widgets.onTouch = [this](touchKind eKind, int w, const std::string& strName, double x, double y) {
        // The value of touchKind is the index, so the entries must stand in the order of that
        // enumeration.
        constexpr decltype(&app_utouch_begin) tEntries[] = {app_utouch_begin, app_utouch_end, app_utouch_move, app_utouch_enter, app_utouch_leave, app_utouch_click};
        tEntries[static_cast<int>(eKind)](all->engine.nTouchModule, w, strName, x, y, 1);
    };
    widgets.onStage = [this](touchKind eKind, double x, double y, double dx, double dy) {
        // The stage knows only begin, move and end; other kinds are passed over.
        if (eKind == touchKind::begin) app_touch_begin(all->engine.nStageModule, 1, x, y);
        if (eKind == touchKind::move) app_touch_move(all->engine.nStageModule, 1, x, y, dx, dy);
        if (eKind == touchKind::end) app_touch_end(all->engine.nStageModule, 1, x, y);
    };
}
// The hooks hold this host's address and would otherwise be called after its end.
desktopHost::~desktopHost() { uiManager::onListen = nullptr, uiManager::onMisfit = nullptr; }

void desktopHost::later(std::function<void()> call) { all->tLater.push_back(std::move(call)); }
bool desktopHost::isRestarting() const { return all->engine.bRestart; }
bool desktopHost::hasPrinted(std::string_view strPart) const {
    return std::ranges::any_of(printed, [&](const auto& strLine) { return strLine.find(strPart) != strLine.npos; });
}

// The order matters: time passes first, so the calls, messages and timers that follow see the new
// time and the moved widgets.
void desktopHost::step(double fSeconds) {
    clock.pass(fSeconds);
    widgets.step(fSeconds);
    scene.step(fSeconds);
    // The list is emptied before its calls run, so a call may use later() itself; what it adds
    // waits for the next step.
    for (const auto& call : std::exchange(all->tLater, {})) call();
    messaging.step();
    // Counts by index and asks the size anew, because a timeout may start another timer and make
    // the vector move its elements.
    for (std::size_t i = 0; i < all->engine.tTimers.size(); ++i) {
        auto& timer = all->engine.tTimers[i];
        timer.fPassed += fSeconds;
        // Ten steps of 0.01 add up to slightly less than 0.1. Against 0.0999 the timer is due in
        // the tenth step; against 0.1 it would wait for the eleventh.
        if (timer.fPassed < timer.fPeriod * 0.999) continue;   // a hundredth is no exact fraction
        // Hands over the time really passed and starts again from 0. A timer is called at most
        // once a step: with a period of 0.1, a step of 1 second gives one call with 1, not ten.
        // timer isn't touched after the call, which may have moved it.
        app_timeout(timer.nModule, std::exchange(timer.fPassed, 0));
    }
}
