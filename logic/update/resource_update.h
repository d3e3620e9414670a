#pragma once
#include "logic/globals.h"
#include "logic/network/transfer.h"
#include "logic/play.h"

// What the update works with. A test hands in tools of its own.
struct updateTools {
    using transferStep = std::function<std::optional<transferResult>()>;
    hostFiles& files;
    std::function<transferStep(transferRequest)> transfer;
    std::function<std::string(const std::string& strFile)> md5;
    std::function<bool(const std::string& strArchive, const std::string& strEntry, const std::string& strFolder)> unzip;
    std::function<void()> set_restart;
};
updateTools realUpdateTools();

// What the server counts: the version of the game's files, and that of the list of game servers.
struct resourceVersion {
    std::uint32_t nVersion = 0, nList = 0;
};

// Brings the game's files up to date before the player logs in.
// First it asks for the server's version, and fetches a newer server list. When a login tap then finds the game too old, it
// fetches every file that differs into the temporary folder and starts the app anew, which puts the files in their places.
// "version.txt" is written last, so an update that was cut off anywhere leaves the game as it was.
class resourceUpdate {
public:
    explicit resourceUpdate(updateTools tools = realUpdateTools());

    void init_download_path(const std::string& strPath);
    bool check_version_start();                  // true when the version is known; else "DownloadServerList" will tell
    bool check_download_start();                 // true when nothing is to be fetched and the login may go on
    void stop();                                 // the login scene ends
    void downloadprocess(tickTime dt);

    struct progress { double fDone = 0, fTotal = 0; };   // bytes
    progress download_process() const { return fetched; }
    bool isOver() const { return downloadover; }

private:
    struct listedFile;
    class download_obj;

    play checkVersion();
    play updateFiles();
    std::optional<std::vector<listedFile>> md5file_load();
    bool check_file_md5(const listedFile& file) const;
    bool takeOut(const listedFile& file);
    void removeStrangers(const std::vector<listedFile>& tFiles);
    void pause_download();
    void giveUp();

    bool save_ver_file(const std::string& strFolder);
    std::string localdir() const { return strLocal + "/"; }
    std::string tempdir() const { return strLocal + "/temp/"; }
    std::string combin_save_path(std::size_t nFile) const;
    std::string combin_remote_path(std::string_view strName) const;

    const updateTools tools;
    std::string strLocal = ".";
    bool init = false, downloadover = false, pause = false;
    resourceVersion client, server;
    progress fetched;
    play running;
};
