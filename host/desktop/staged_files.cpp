/*
 * Works on the writable folder before its contents are used: staged files are moved to the same
 * relative place one level up, and fetched tables are deleted when the package is newer.
 */
#include "host/desktop/staged_files.h"

#include <fstream>
#include <vector>

void applyStagedFiles(const std::filesystem::path& writable) {
    namespace fs = std::filesystem;
    const auto temp = writable / "temp", version = temp / "version.txt";
    if (!fs::exists(version)) return;
    // Listed before anything moves, since moving files would change the folder during the walk.
    std::vector<fs::path> tFiles;
    for (const auto& entry : fs::recursive_directory_iterator(temp))
        if (entry.is_regular_file() && entry.path() != version) tFiles.push_back(entry.path());
    tFiles.push_back(version);
    for (const auto& file : tFiles) {
        const auto target = writable / fs::relative(file, temp);
        // A release may turn a file into a folder, or the other way round.
        for (auto parent = target.parent_path(); parent != writable; parent = parent.parent_path())
            if (fs::is_regular_file(parent)) fs::remove(parent);
        if (fs::is_directory(target)) fs::remove_all(target);
        fs::create_directories(target.parent_path());
        fs::rename(file, target);
    }
    fs::remove_all(temp);
}

void dropOldTables(const std::filesystem::path& writable, std::uint32_t nPackageVersion) {
    std::uint32_t nFetched = 0;
    // Without a readable version, or with an equal one, the tables stay.
    if (std::ifstream(writable / "version.txt") >> nFetched && nFetched < nPackageVersion) std::filesystem::remove_all(writable / "data");
}
