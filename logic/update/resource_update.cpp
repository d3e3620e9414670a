/*
 * Brings the update along in two coroutines, checkVersion and updateFiles. The one under way sits
 * in running, and downloadprocess carries it on unless pause is set. The first learns the server's
 * numbers and fetches the server list; the second compares digests, loads what differs through
 * several download_obj at once and unpacks it into the temp folder. Both work with client, server
 * and the folders that init_download_path sets, so that call comes first, then
 * check_version_start, then check_download_start.
 */
#include "logic/update/resource_update.h"

#include "logic/config.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"
#include "logic/update/file_tools.h"

#include <algorithm>
#include <deque>
#include <list>
#include <nlohmann/json.hpp>

namespace {

constexpr std::string_view strVersionFile = "version.txt", strServerList = "servers_list.txt", strMd5File = "md5file.txt", strScratchFile = "tempfile", strArchives = "archives";
// versionRequest asks for 10 + 16 = 26 bytes, and checkVersion skips the first 10 of them before
// it parses.
constexpr std::size_t nVersionHead = 10, nVersionPack = 16;
constexpr std::size_t nFilesAtOnce = 5, nChecksPerTick = 20;
constexpr int nTriesPerFile = 3;

std::optional<std::uint32_t> parseNumber(std::string_view strText) {
    // The length is given because the set holds a zero byte, at which a plain literal would end.
    constexpr std::string_view strBlanks{" \t\r\n\0", 5};
    const auto nFirst = std::min(strText.find_first_not_of(strBlanks), strText.size());
    // For " 12\r" nFirst is 1 and the last digit stands at 2, so 2 + 1 - 1 = 2 characters are
    // taken. In a text of blanks only nFirst is the size and npos + 1 wraps to 0, which leaves an
    // empty piece.
    return toNumber<std::uint32_t>(strText.substr(nFirst, strText.find_last_not_of(strBlanks) + 1 - nFirst));
}

// "10019-3"
std::optional<resourceVersion> parse_version(std::string_view strText) {
    const auto nDash = strText.find('-');
    if (nDash == strText.npos) return {};
    const auto nVersion = parseNumber(strText.substr(0, nDash)), nList = parseNumber(strText.substr(nDash + 1));
    if (!nVersion || !nList) return {};
    return resourceVersion{*nVersion, *nList};
}

// A file of the update lies below the writable folder, and is none of those that the game keeps there itself.
bool isSafeName(std::string_view strName) {
    constexpr std::string_view tOwn[] = {strVersionFile, strServerList, strMd5File, strScratchFile, "userdata.ini"};
    // The bytes are compared as unsigned, so those of UTF-8 letters pass; as negative chars they
    // would count as smaller than a blank.
    if (std::ranges::count(tOwn, strName) || std::ranges::any_of(strName, [](unsigned char c) { return c <= ' ' || c == 0x7f || c == '\\' || c == ':'; })) return false;
    const auto tFolders = splitString(strName, '/');
    // Checked part by part: "a/../b" is refused, "a..b" is not. The two reserved folders matter
    // only as the first part, so "ui/temp/a.png" may pass.
    return tFolders[0] != "temp" && tFolders[0] != strArchives && std::ranges::none_of(tFolders, [](auto str) { return str.empty() || str == "." || str == ".."; });
}

// Where the server's version stands. For a look at an update, a page holds it instead of the version server.
transferRequest versionRequest() {
    if (g->OPEN_DOWNLOAD_DEBUG) return {.strHost = g->strFileServer, .nPort = g->nFilePort, .strPath = text(g->strServerDir, "/", strVersionFile), .fConnectLimit = 20};
    return {.strHost = g->strVersionServer, .nPort = g->nVersionPort, .nBytes = nVersionHead + nVersionPack, .fConnectLimit = 20};
}

// How a transfer has ended, for a look.
void view(std::string_view filename, std::size_t downloadsize, std::string_view err) {
    print(text(filename, " size:", downloadsize));
    if (!err.empty()) print(text(filename, ": ", err));
}

} // namespace

updateTools realUpdateTools() {
    auto& files = gHost->files;
    return {.files = files,
            .transfer = [](transferRequest request) {
                // The transfer sits in a shared_ptr because a std::function must be copyable. With
                // bWaitForServer set the first call waits for the result; otherwise each call
                // makes one step and gives nothing until the end.
                return [line = std::make_shared<transfer>(std::move(request))] { return g->bWaitForServer ? std::optional(line->wait()) : line->step(); };
            },
            .md5 = [&files](const auto& strFile) { return file_md5(files, strFile); },
            .unzip = [&files](const auto& strArchive, const auto& strEntry, const auto& strFolder) { return unzipFile(files, strArchive, strEntry, strFolder); },
            .set_restart = [] { gHost->engine.set_restart(); }};
}

// One file of the update, as the list names it.
struct resourceUpdate::listedFile {
    std::string strName, strMd5;
    double fSize = 0;
    std::string strArchive;
    // Counts archives that arrived but didn't yield the listed digest. A failed transfer doesn't
    // raise it.
    int nTries = 0;
};

// One file on its way to the disk.
class resourceUpdate::download_obj {
public:
    // The target is emptied first, since the pieces are appended and a retry would otherwise add
    // to the remains of the last try. If the folder or the file can't be made, step stays empty
    // and the first run() ends as a failure.
    download_obj(const updateTools& tools, std::string_view filename, const std::string& strPath, const std::string& strSave, listedFile* pFile = nullptr) : pFile(pFile), filename(filename) {
        if (!tools.files.make_folder(strSave.substr(0, strSave.rfind('/'))) || !tools.files.write_file(strSave, "")) return;
        step = tools.transfer({.strHost = g->strFileServer, .nPort = g->nFilePort, .strPath = strPath, .fConnectLimit = 20,
                               .onBody = [this, &files = tools.files, strSave](std::string_view piece) {
                                   downloadsize += piece.size();
                                   return files.append_file(strSave, piece);
                               }});
    }
    // onBody holds this, so the object must stay at its address for as long as the transfer lives.
    download_obj(const download_obj&) = delete;
    // Carries it on; true when it has ended.
    bool run() {
        const auto result = step ? step() : transferResult{.strError = "its place can't be written"};
        if (!result) return false;
        // An empty body counts as a failure, even when the transfer came through whole.
        bDone = downloadsize > 0 && result->bWhole;
        view(filename, downloadsize, result->strError);
        return true;
    }
    // Null for the two lists; otherwise it points into the md5table of updateFiles.
    listedFile* const pFile;
    bool bDone = false;

private:
    const std::string filename;
    std::size_t downloadsize = 0;
    updateTools::transferStep step;
};

resourceUpdate::resourceUpdate(updateTools tools) : tools(std::move(tools)) {}

// Without the temp folder init stays false. checkVersion then asks nothing and ends at once, and
// with server still at 0 check_download_start lets the login go on.
void resourceUpdate::init_download_path(const std::string& strPath) {
    strLocal = strPath;
    const auto strFolder = strLocal + "/temp";
    init = tools.files.make_folder(strFolder);
    if (init) return;
    tools.files.remove_file(strFolder);   // a file in its place
    init = tools.files.make_folder(strFolder);
    if (!init) print(text("create temp failed! localpath:", strLocal, ",dir:", strFolder));
}

bool resourceUpdate::check_version_start() {
    if (!g->OPEN_DOWNLOAD_ON) return true;
    if (downloadover) {
        sendEvent(DownloadServerList{});
        return true;
    }
    // stop() leaves pause as it is, so a question left open earlier would hold the new check as
    // well.
    pause = false;
    running = checkVersion();
    return false;
}

bool resourceUpdate::check_download_start() {
    // Only nVersion decides here. A newer nList alone is dealt with in checkVersion.
    if (!g->OPEN_DOWNLOAD_ON || client.nVersion >= server.nVersion) return true;
    downloadover = false;
    running = updateFiles();
    return false;
}

void resourceUpdate::stop() { running = {}; }

void resourceUpdate::downloadprocess(tickTime dt) {
    if (running && !pause) running(dt);
}

play resourceUpdate::checkVersion() {
    co_await begin;
    if (init) {
        const auto local = parse_version(tools.files.read_file(localdir() + std::string(strVersionFile)).value_or(""));
        // A local file older than the package is dropped whole: with "10015-3" on the disk and
        // package 10019, client becomes 10019-0, and the server list is fetched anew.
        if (local && local->nVersion >= g->nPackageVersion) client = *local;
        client.nVersion = std::max(client.nVersion, g->nPackageVersion);

        for (int nFailed = 0;;) {
            const auto step = tools.transfer(versionRequest());
            std::optional<transferResult> answer;
            while (!(answer = step())) co_await nextTick;
            const auto& strAnswer = answer->strRecv;
            // The debug page gives the bare version, and the client's own list number completes
            // it: "10020" with nList 3 becomes "10020-3", so no list is fetched. Otherwise the
            // head is skipped; min keeps substr from throwing when the answer is shorter than
            // that.
            const auto version = parse_version(g->OPEN_DOWNLOAD_DEBUG ? text(strAnswer, "-", client.nList) : strAnswer.substr(std::min(nVersionHead, strAnswer.size())));
            view(strVersionFile, strAnswer.size(), version ? "" : answer->strError.empty() ? "no version" : answer->strError);
            if (version) {
                server = *version;
                break;
            }
            // pause_download only sets the flag. The coroutine runs on to the wait below and is
            // held there until the player answers.
            if (++nFailed >= g->DOWNLOAD_FAILED_V_COUNT) nFailed = 0, pause_download();
            co_await after{3s};
        }

        // The list is fetched into the temp folder and replaces the local one only after
        // isServerList accepts it, so the old list stays in place until then. Tries go on every 5
        // seconds without a question.
        while (server.nList > client.nList) {
            download_obj list(tools, strServerList, text(g->strServerDir, "/", server.nList, strServerList), tempdir() + std::string(strServerList));
            while (!list.run()) co_await nextTick;
            const auto strFetched = tempdir() + std::string(strServerList);
            if (list.bDone && isServerList(tools.files.read_file(strFetched).value_or("")) && tools.files.rename_file(strFetched, localdir() + std::string(strServerList))) break;
            co_await after{5s};
        }
        // The files are those of the server's version already; of an older version they will be after the update.
        if (client.nVersion == server.nVersion && server.nList > client.nList) save_ver_file(localdir());
    }
    downloadover = true;
    sendEvent(DownloadServerList{});
}

play resourceUpdate::updateFiles() {
    co_await begin;
    fetched = {};
    tools.files.remove_file(tempdir() + std::string(strVersionFile));   // from here on that folder is no finished update

    std::optional<std::vector<listedFile>> md5table;
    while (!md5table) {
        download_obj list(tools, strMd5File, combin_remote_path(strMd5File), combin_save_path(0));
        while (!list.run()) co_await nextTick;
        if (list.bDone) md5table = md5file_load();
        if (!md5table) co_await after{5s};
    }
    removeStrangers(*md5table);

    // These pointers lead into md5table, which must not grow or be moved from here on.
    std::deque<listedFile*> queue;
    for (std::size_t i = 0; i < md5table->size(); ++i) {
        if (auto& file = (*md5table)[i]; !check_file_md5(file)) queue.push_back(&file);
        // Digests are worked out within the tick, so after every 20 files the game gets its turn.
        if ((i + 1) % nChecksPerTick == 0) co_await nextTick;
    }
    for (const auto* pFile : queue) fetched.fTotal += pFile->fSize;

    // A list, because a download_obj can't be moved and erasing one must leave the others where
    // they are.
    std::list<download_obj> lines;
    std::vector<listedFile*> arrived;
    // A file goes from queue to lines to arrived and leaves the loop only when takeOut accepts it.
    // Each failure puts it back at the end of queue, so the loop ends when all three are empty.
    for (bool bFailed = false; !queue.empty() || !lines.empty() || !arrived.empty();) {
        for (auto it = lines.begin(); it != lines.end();) {
            if (!it->run()) {
                ++it;
                continue;
            }
            if (it->bDone) arrived.push_back(it->pFile);
            else bFailed = true, queue.push_back(it->pFile);
            it = lines.erase(it);
        }
        // After a failure the others come to their end, then all wait a while.
        if (bFailed) {
            // While other transfers still run, bFailed stays true and the wait is 0s, so no new
            // one starts. When lines is empty it turns false, the wait is 5s, and the next round
            // fills the lines again.
            bFailed = !lines.empty();
            co_await after{bFailed ? 0s : 5s};
            continue;
        }
        for (; !queue.empty() && lines.size() < nFilesAtOnce; queue.pop_front())
            lines.emplace_back(tools, queue.front()->strName, combin_remote_path(queue.front()->strName), queue.front()->strArchive, queue.front());
        // exchange empties arrived beforehand; a file that fails goes back to queue to be fetched
        // again.
        for (auto* pFile : std::exchange(arrived, {})) {
            if (takeOut(*pFile)) {
                fetched.fDone += pFile->fSize;
                continue;
            }
            queue.push_back(pFile);
            if (++pFile->nTries == nTriesPerFile) pFile->nTries = 0, pause_download();
        }
        co_await nextTick;
    }

    co_await after{2s};
    // When the file can't be written the player is asked, and each yes brings one more try.
    while (!save_ver_file(tempdir())) {
        pause_download();
        co_await nextTick;
    }
    downloadover = true;
    sendEvent(ShowWaitingWindow{false});
    tools.set_restart();
}

std::optional<std::vector<resourceUpdate::listedFile>> resourceUpdate::md5file_load() {
    const auto strFile = tempdir() + std::string(strMd5File);
    if (!tools.unzip(combin_save_path(0), std::string(strMd5File), tempdir())) return {};
    // With exceptions turned off, broken text gives a discarded value, which is no array and so
    // fails the next test.
    const auto json = nlohmann::json::parse(tools.files.read_file(strFile).value_or(""), nullptr, false);
    if (!json.is_array()) return {};
    std::vector<listedFile> tFiles;
    for (const auto& entry : json) {
        // An entry is [name, digest, size]. One bad entry refuses the whole list, and updateFiles
        // then fetches it again.
        if (!entry.is_array() || entry.size() != 3 || !entry[0].is_string() || !entry[1].is_string() || !entry[2].is_number() || !isSafeName(entry[0].get<std::string>())) return {};
        // The archives of the files count from 1, because 0 is that of the list itself.
        tFiles.push_back({entry[0], entry[1], entry[2], combin_save_path(tFiles.size() + 1)});
    }
    return tFiles;
}

// What an earlier update has fetched counts, too.
bool resourceUpdate::check_file_md5(const listedFile& file) const {
    // A copy in the temp folder decides alone, even if the local one would match, since it is the
    // one that takes the place at the next start. A file found in neither folder has to be
    // fetched.
    auto strSum = tools.md5(tempdir() + file.strName);
    if (strSum.empty()) strSum = tools.md5(localdir() + file.strName);
    return !strSum.empty() && strSum == file.strMd5;
}

bool resourceUpdate::takeOut(const listedFile& file) {
    const auto strFile = tempdir() + file.strName;
    const bool bOut = tools.files.make_folder(strFile.substr(0, strFile.rfind('/'))) && tools.unzip(file.strArchive, file.strName, tempdir());
    // The archive goes whether it was good or not; a retry loads it anew.
    tools.files.remove_file(file.strArchive);
    return bOut && tools.md5(strFile) == file.strMd5;
}

// What an update that was cut off has left, and this one doesn't bring. Its folders go, too: a file may take their place.
void resourceUpdate::removeStrangers(const std::vector<listedFile>& tFiles) {
    // The list and its archive are read by now and go as well, as no entry names them. For
    // "a/b/c.png" nEnd walks back over the slashes, so "a/b/c.png", "a/b" and "a" are tried in
    // turn.
    for (const auto& strName : tools.files.list_files(tempdir()))
        if (!std::ranges::count(tFiles, strName, &listedFile::strName))
            for (auto nEnd = strName.size(); nEnd != strName.npos; nEnd = strName.rfind('/', nEnd - 1)) tools.files.remove_file(tempdir() + strName.substr(0, nEnd));
}

void resourceUpdate::pause_download() {
    pause = true;
    // Both answers hold this, so the object must outlive the window.
    sendEvent(ShowConfirmNoticeWindow{"重新下载", "资源更新失败！\\n重新下载？", [this] { pause = false; }, [this] { giveUp(); }});
}

// Back to the login window, where the next tap begins anew.
void resourceUpdate::giveUp() {
    running = {};
    pause = false;
    // With a server version known, the next check_version_start answers at once and the tap can
    // lead on to the update. With 0 it has to ask the server again.
    downloadover = server.nVersion != 0;
    sendEvent(ShowWaitingWindow{false});
    sendEvent(ShowLoginWindow{});
}

// Never half a file: it is written beside its place and then moved there.
bool resourceUpdate::save_ver_file(const std::string& strFolder) {
    // The scratch file lies in the local folder for either target, so the temp folder gets its
    // version file in a single move.
    const auto strScratch = localdir() + std::string(strScratchFile);
    return tools.files.write_file(strScratch, text(server.nVersion, "-", server.nList)) && tools.files.rename_file(strScratch, strFolder + std::string(strVersionFile));
}

// Numbers can't meet the names of the files themselves.
std::string resourceUpdate::combin_save_path(std::size_t nFile) const { return text(tempdir(), strArchives, "/", nFile, ".zip"); }
// For version 10020 and the name "ui/a.png" this gives "10020/10020-ui/a.png.zip" below
// strServerDir.
std::string resourceUpdate::combin_remote_path(std::string_view strName) const { return text(g->strServerDir, "/", server.nVersion, "/", server.nVersion, "-", strName, ".zip"); }
