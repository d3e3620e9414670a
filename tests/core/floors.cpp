#include "logic/text/split_string.h"
#include "tests/kit/source_folder.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>

namespace {

// The rooms of logic/, from the ground up. A file knows its own room and the floors below, so a room can be understood, changed
// and tested without what stands above it. A feature's windows are a room; they reach each other by events and class names.
const std::vector<std::vector<std::string>> tFloors{
    {"account", "enum", "features", "ids"},
    {"globals", "protobuf", "text"},
    {"module_table", "time"},
    {"config", "events", "play"},
    {"data"},
    {"network"},
    {"socket", "ui/kit", "update"},
    {"game"},
    {"host_entries", "service", "ui/shared"},
    {"ui/frame"},
    {"program", "ui/activity", "ui/arena", "ui/bag", "ui/battle", "ui/career", "ui/chat", "ui/city", "ui/equip", "ui/guild", "ui/login", "ui/partner", "ui/shop", "ui/trials"},
};

// "logic/ui/guild/ui_gang_window.cpp" is in "ui/guild", "logic/game.h" in "game".
std::string roomOf(const std::filesystem::path& file) {
    const std::vector<std::string> tParts(std::next(file.begin()), file.end());
    if (tParts.size() == 1) return file.stem();
    return tParts[0] == "ui" ? tParts[0] + "/" + tParts[1] : tParts[0];
}
std::ptrdiff_t floorOf(const std::string& strRoom) {
    const auto it = std::ranges::find_if(tFloors, [&](const auto& tRooms) { return std::ranges::find(tRooms, strRoom) != tRooms.end(); });
    if (it == tFloors.end()) ADD_FAILURE() << strRoom << " has no floor yet";
    return it - tFloors.begin();
}

} // namespace

TEST(Floors, knowOnlyWhatIsBelow) {
    const std::filesystem::path source(sourceFolder());
    int nFiles = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source / "logic")) {
        const auto file = std::filesystem::relative(entry.path(), source);
        if (file.extension() != ".h" && file.extension() != ".cpp") continue;
        ++nFiles;
        const auto strRoom = roomOf(file);
        std::ifstream lines(entry.path());
        for (std::string str; std::getline(lines, str);) {
            if (!str.starts_with("#include \"")) continue;
            const auto strIncluded = str.substr(10, str.find('"', 10) - 10);
            if (strIncluded.starts_with("server/") || strIncluded.starts_with("tests/") || strIncluded.starts_with("host/desktop/")) ADD_FAILURE() << file << " includes " << strIncluded;
            if (!strIncluded.starts_with("logic/")) continue;
            const auto strOther = roomOf(strIncluded);
            EXPECT_TRUE(strOther == strRoom || floorOf(strOther) < floorOf(strRoom)) << file << " includes " << strIncluded;
        }
    }
    EXPECT_GT(nFiles, 100) << "they are somewhere else";
}
