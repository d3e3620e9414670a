// The update by itself, over a small folder and with servers that answer at once: what it leaves behind, wherever it ends.
#include "logic/update/resource_update.h"

#include "host/desktop/staged_files.h"
#include "logic/config.h"
#include "logic/update/file_tools.h"
#include "server/update_servers.h"
#include "tests/kit/player.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace {

namespace fs = std::filesystem;

// Thrown from inside a file change to unwind the whole update at that point. It is a type of its
// own so that the catch in the test takes this exception and no other.
struct killed {};

// The real files, until the program dies: in the middle of its n-th change. It may also find one place that can't be written.
class mortalFiles final : public hostFiles {
public:
    // nLife is the number of the change that dies: with 1 the first change throws, with 3 two go
    // through and the third throws. The default is large so that the update can run to its end.
    // The wrapped files are held by reference and must outlive this object.
    explicit mortalFiles(hostFiles& files, int nLife = 1'000'000) : files(files), nLife(nLife) {}
    std::optional<std::string> read_file(const std::string& strPath) override { return files.read_file(strPath); }
    bool write_file(const std::string& strPath, std::string_view str) override {
        // A life of 1 means live() will throw on the next line, so half the content is written
        // first, as a real crash might leave it: of "new a" only "ne" reaches the disk.
        if (nLife == 1) files.write_file(strPath, str.substr(0, str.size() / 2));
        return live(), files.write_file(strPath, str);
    }
    bool append_file(const std::string& strPath, std::string_view str) override {
        if (nLife == 1) files.append_file(strPath, str.substr(0, str.size() / 2));
        return live(), files.append_file(strPath, str);
    }
    void remove_file(const std::string& strPath) override { live(), files.remove_file(strPath); }
    // live() comes first, so a refused rename counts as a change too. The target is compared by
    // its ending, because callers pass full paths.
    bool rename_file(const std::string& strFrom, const std::string& strTo) override { return live(), !strTo.ends_with(strLocked) && files.rename_file(strFrom, strTo); }
    bool make_folder(const std::string& strPath) override { return live(), files.make_folder(strPath); }
    std::vector<std::string> list_files(const std::string& strFolder) override { return files.list_files(strFolder); }
    bool load_ini_file(std::string_view) override { return false; }
    std::optional<std::string> get_string_ini(std::string_view, std::string_view) override { return {}; }
    void set_value_ini(std::string_view, std::string_view, std::string_view) override {}
    void save_ini_file(std::string_view) override {}
    void close_ini_file() override {}

    // Ending of the rename target that fails. Only rename_file looks at it; a direct write to the
    // same path still goes through.
    std::string strLocked = "(none)";

private:
    void live() {
        // Throws just once, when the count reaches zero. Later calls take it below zero and pass.
        if (--nLife == 0) throw killed();
    }
    hostFiles& files;
    int nLife;
};

class ResourceUpdate : public testing::Test {
protected:
    ResourceUpdate() {
        one.pass(0.1);
        g->OPEN_DOWNLOAD_ON = true;
        g->strServerDir = strUpdateFolder;
        reset({{"a.txt", "old a"}, {"data/b.txt", "old b"}, {"data/c.txt", "same c"}, {"version.txt", "10018-1"}});
    }
    ~ResourceUpdate() override { fs::remove_all(W); }

    using fileSet = std::map<std::string, std::string>;
    void reset(const fileSet& tFiles) {
        // Emptied first, so that nothing staged by an earlier round in the same test leaks into
        // the next one.
        fs::remove_all(W);
        for (const auto& [strName, strContent] : tFiles) {
            fs::create_directories((W / strName).parent_path());
            std::ofstream(W / strName) << strContent;
        }
    }
    // Names are relative to W and include temp/ and other leftovers, so comparing the whole set
    // also catches files that should be gone.
    fileSet onDisk() const {
        fileSet tFiles;
        for (const auto& strName : one.host.host.files.list_files(W.string())) tFiles[strName] = *one.host.host.files.read_file((W / strName).string());
        return tFiles;
    }

    updateTools tools(hostFiles& files) {
        // Three kinds of request are told apart: one with nBytes gets the version text, one
        // without onBody gets the page as a string (empty if there is none), and one with onBody
        // gets the page handed over in one piece. That last is whole only if the page exists and
        // onBody accepts it.
        const auto transfer = [this](const transferRequest& request) {
            // The request is copied, since this function is called after the outer one has
            // returned. It has its result at the first call, so no waiting is simulated.
            return [this, request]() -> std::optional<transferResult> {
                if (request.nBytes) return transferResult{.strRecv = strVersion};
                // Noted on each attempt, even for a path without a page, which lets tests count
                // retries. Version requests have returned already and don't show up here.
                tAsked.push_back(request.strPath);
                const auto it = tPages.find(request.strPath);
                if (!request.onBody) return transferResult{.strRecv = it == tPages.end() ? "" : it->second};
                return transferResult{.bWhole = it != tPages.end() && request.onBody(it->second)};
            };
        };
        return {files, transfer, [&files](const auto& strFile) { return file_md5(files, strFile); },
                [&files](const auto& strArchive, const auto& strEntry, const auto& strFolder) { return unzipFile(files, strArchive, strEntry, strFolder); }, [this] { ++nRestarts; }};
    }
    // From the start of the app to its next start, or as far as it comes in a minute.
    void run(resourceUpdate& update) {
        update.init_download_path(W.string());
        // The version check has to be over before the download starts. A start that returns true
        // is not waited for.
        if (!update.check_version_start()) pass(update, [&] { return update.isOver(); });
        if (!update.check_download_start()) pass(update, [&] { return update.isOver(); });
    }
    template <class Until> void pass(resourceUpdate& update, Until until) {
        // 6000 steps of 10 ms make a minute of update time without any real sleeping. It can also
        // end with the condition unmet, so callers check the outcome themselves.
        for (int i = 0; i < 6000 && !until(); ++i) update.downloadprocess(10ms);
    }
    void runOnce(hostFiles& files) {
        // A fresh object for each run: as after a real restart, only what is on disk carries over
        // to the next one.
        resourceUpdate update(tools(files));
        run(update);
    }

    player one;
    // Built from the member above it, as tPages is from offer, so the order of these declarations
    // matters.
    const fs::path W = one.host.settings.strWritable + "_update";
    const updateOffer offer{.nVersion = 10019, .tFiles = {{"a.txt", "new a"}, {"data/b.txt", "new b"}, {"data/c.txt", "same c"}, {"new/d.txt", "new d"}}, .nList = 2, .strServerList = "id\tname\taddress\tport\n5\t新大陆\tone.example\t80\n"};
    std::map<std::string, std::string> tPages = pagesOf(offer);
    // Ten characters stand before the version, as in comparesVersions, and nine zero bytes follow
    // it.
    std::string strVersion = "version   10019-2" + std::string(9, '\0');
    std::vector<std::string> tAsked;
    int nRestarts = 0;
};

} // namespace

TEST_F(ResourceUpdate, killedAnywhereLeavesOldFilesOrNewOnes) {
    const fileSet tOld = onDisk(), tNew{{"a.txt", "new a"}, {"data/b.txt", "new b"}, {"data/c.txt", "same c"}, {"new/d.txt", "new d"}, {"version.txt", "10019-2"}};
    const auto game = [](fileSet tFiles) {     // what the game plays with; the server list may be newer than the rest
        std::erase_if(tFiles, [](const auto& file) { return file.first.starts_with("temp/") || file.first == "tempfile" || file.first == "servers_list.txt"; });
        return tFiles;
    };
    int nOld = 0, nNew = 0;
    // Dies at the first change, then at the second, and so on, until a run survives long enough to
    // ask for its restart.
    for (int nLife = 1; nRestarts == 0; ++nLife) {
        reset(tOld);
        mortalFiles dying(one.host.host.files, nLife);
        try {
            runOnce(dying);
        } catch (const killed&) {
        }
        // Plays the part of the next start, which moves staged files into place. It works on the
        // real files, so it is not cut off itself.
        applyStagedFiles(W);
        const auto tLeft = game(onDisk());
        (tLeft == tNew ? nNew : nOld) += 1;
        // A mixture of old and new files is the one outcome that must not occur.
        EXPECT_TRUE(tLeft == tOld || tLeft == tNew) << "after change " << nLife;

        // The second run needs its own count. The first one's is put back afterwards, because the
        // loop ends on it.
        const int nBefore = std::exchange(nRestarts, 0);
        mortalFiles living(one.host.host.files);
        runOnce(living);
        applyStagedFiles(W);
        // Whatever the dead run left behind must not hinder the next update, nor may a finished
        // update be spoilt by running again.
        EXPECT_EQ(game(onDisk()), tNew) << "after change " << nLife;
        nRestarts = nBefore;
    }
    // Guards the test itself: it shows that many of the deaths came before the update was
    // complete.
    EXPECT_GT(nOld, 10);
    EXPECT_GE(nNew, 1);
}

TEST_F(ResourceUpdate, fetchesOnlyWhatDiffers) {
    mortalFiles files(one.host.host.files);
    runOnce(files);
    EXPECT_EQ(nRestarts, 1);
    // The order counts: server list, then the list of digests, then the files that differ.
    // data/c.txt is missing here because its content already matches.
    EXPECT_EQ(tAsked, (std::vector<std::string>{"/game/2servers_list.txt", "/game/10019/10019-md5file.txt.zip", "/game/10019/10019-a.txt.zip", "/game/10019/10019-data/b.txt.zip", "/game/10019/10019-new/d.txt.zip"}));
    const auto tStaged = onDisk();
    EXPECT_EQ(tStaged.at("a.txt"), "old a");                       // until the next start
    EXPECT_EQ(tStaged.at("temp/version.txt"), "10019-2");
    // The server list goes straight to its place instead of being staged, so it is usable before
    // the restart.
    EXPECT_EQ(tStaged.at("servers_list.txt"), offer.strServerList);
    EXPECT_FALSE(tStaged.contains("temp/a.txt.zip") || tStaged.contains("temp/md5file.txt") || tStaged.contains("tempfile"));
}

// An error page may come like a file.
TEST_F(ResourceUpdate, waitsForAListThatNamesServers) {
    mortalFiles files(one.host.host.files);
    // A reference into tPages, so assigning to it changes what the server answers while the update
    // is running.
    auto& strPage = tPages["/game/2servers_list.txt"];
    strPage = "<html>\tbusy\t</html>";
    resourceUpdate update(tools(files));
    update.init_download_path(W.string());
    update.check_version_start();
    // A second request shows that the first answer was turned down and the list asked for again.
    pass(update, [&] { return tAsked.size() == 2; });
    EXPECT_FALSE(onDisk().contains("servers_list.txt"));
    strPage = offer.strServerList;
    pass(update, [&] { return update.isOver(); });
    EXPECT_EQ(onDisk()["servers_list.txt"], offer.strServerList);
}

TEST_F(ResourceUpdate, readsTheVersionFromAPageWhenItIsLookedAt) {
    mortalFiles files(one.host.host.files);
    g->OPEN_DOWNLOAD_DEBUG = true;
    tPages["/game/version.txt"] = "10019\n";
    // With no version text from the server, the number can only come from the page. That page
    // names no list number, and 1 is expected in its place.
    strVersion.clear();
    runOnce(files);
    EXPECT_EQ(onDisk().at("temp/version.txt"), "10019-1");
    EXPECT_EQ(nRestarts, 1);
}

TEST_F(ResourceUpdate, turnsFilesIntoFoldersAndBack) {
    mortalFiles files(one.host.host.files);
    for (const std::string strWhere : {"", "temp/"}) {         // of the game, or of an update that was cut off
        // a.txt is a folder where the offer has a file, and new is a file where the offer needs a
        // folder. The local list number is already 2, so no server list is fetched and none
        // appears in the expected files.
        reset({{strWhere + "a.txt/old/er", "old"}, {strWhere + "new", "old"}, {"version.txt", "10018-2"}});
        runOnce(files);
        applyStagedFiles(W);
        EXPECT_EQ(onDisk(), (fileSet{{"a.txt", "new a"}, {"data/b.txt", "new b"}, {"data/c.txt", "same c"}, {"new/d.txt", "new d"}, {"version.txt", "10019-2"}})) << strWhere;
    }
}

TEST_F(ResourceUpdate, comparesVersions) {
    mortalFiles files(one.host.host.files);
    const struct { std::string_view strLocal, strServer, strAfter; bool bUpdate, bList; } tCases[] = {
        {"10018-1", "10018-2", "10018-2", false, true},        // only the list is newer
        {"10020-2", " 10019 - 2 ", "10020-2", false, false},   // a local version above the server's stays
        {"10017-9", "10018-1", "10018-1", false, true},        // older than the app itself: ignored whole
        {"gibberish", "10018-0", "gibberish", false, false},
        {"10018-2", "10019-2", "10018-2", true, false},        // its own file comes with the others
    };
    for (const auto& [strLocal, strServer, strAfter, bUpdate, bList] : tCases) {
        reset({{"version.txt", std::string(strLocal)}});
        strVersion = "0123456789" + std::string(strServer);
        auto tNewer = offer;
        // The list number is part of the page's path, as in /game/2servers_list.txt, so the pages
        // must be built for the number the server announces.
        tNewer.nList = strServer.ends_with("1") ? 1 : 2;
        tPages = pagesOf(tNewer);
        nRestarts = 0;
        runOnce(files);
        EXPECT_EQ(nRestarts, bUpdate) << strLocal << " " << strServer;
        // Read without applying staged files, which is why the last case still shows 10018-2
        // although its update went through.
        EXPECT_EQ(onDisk().at("version.txt"), strAfter);
        EXPECT_EQ(onDisk().contains("servers_list.txt"), bList) << strLocal << " " << strServer;
    }
}

// One name that leads out of the folder, or to what the game keeps for itself, and nothing of the list is taken.
TEST_F(ResourceUpdate, refusesHostileNames) {
    mortalFiles files(one.host.host.files);
    for (const std::string strName : {"../out.txt", "a/../../out.txt", "/tmp/out.txt", "a//b", "./a", "a\\b", "c:a", "a b", "a\nb", "", "version.txt", "servers_list.txt", "md5file.txt", "tempfile", "userdata.ini", "temp/a", "archives/a"}) {
        auto tBad = offer;
        // The good files stay in the offer beside the bad name, so a missing temp/a.txt shows that
        // the whole list was refused and not just one entry.
        tBad.tFiles[strName] = "evil";
        tPages = pagesOf(tBad);
        const auto tBefore = onDisk();
        runOnce(files);
        EXPECT_EQ(nRestarts, 0) << strName;
        EXPECT_EQ(onDisk().contains("temp/a.txt"), false) << strName;
        EXPECT_FALSE(fs::exists(W.parent_path() / "out.txt") || fs::exists("/tmp/out.txt"));
    }
}

TEST_F(ResourceUpdate, asksThePlayerWhenItCantGoOn) {
    mortalFiles files(one.host.host.files);
    const std::string strQuestion = "ui_teshutishi", strPath = "/game/10019/10019-a.txt.zip";
    // Only the file's page is swapped. The digest list still describes "new a", so the download
    // arrives whole but fails the comparison.
    const auto strGood = std::exchange(tPages[strPath], pagesOf({.nVersion = 10019, .tFiles = {{"a.txt", "damaged"}}})[strPath]);

    // The same wrong file, three times.
    resourceUpdate update(tools(files));
    run(update);
    EXPECT_TRUE(one.sees(strQuestion));
    EXPECT_EQ(std::ranges::count(tAsked, strPath), 3);

    // Its last file can't be written: no restart, which would only begin it all again.
    tPages[strPath] = strGood;
    // The update holds this same object by reference, so the lock takes effect in the middle of
    // its run.
    files.strLocked = "temp/version.txt";
    one.tap(strQuestion + "/Button_1");
    pass(update, [&] { return update.isOver(); });
    EXPECT_TRUE(one.sees(strQuestion));
    EXPECT_EQ(nRestarts, 0);
    // With the lock gone, the same button lets the same update finish, and only now does it
    // restart.
    files.strLocked = "(none)";
    one.tap(strQuestion + "/Button_1");
    pass(update, [&] { return update.isOver(); });
    EXPECT_EQ(nRestarts, 1);
}

TEST_F(ResourceUpdate, goesOnWithoutAFolder) {
    mortalFiles files(one.host.host.files);
    fs::remove_all(W);
    // A plain file at the folder's path keeps the folder from being made. The update must then
    // report itself over, so that the game isn't held up.
    std::ofstream(W) << "a file in its place";
    resourceUpdate update(tools(files));
    run(update);
    EXPECT_TRUE(update.isOver());
    EXPECT_TRUE(one.host.hasPrinted("create temp failed!"));
}
