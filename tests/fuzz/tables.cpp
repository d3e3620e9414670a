#include "host/table_files.h"
#include "logic/data/user/servers_list_data.h"

#include <fstream>
#include <unistd.h>

// Any bytes as a table: the server list, which the game fetches from elsewhere.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* pData, std::size_t nSize) {
    static const auto folder = std::filesystem::temp_directory_path() / ("idle_game_fuzz_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "servers_list.txt", std::ios::binary).write(reinterpret_cast<const char*>(pData), static_cast<std::streamsize>(nSize));
    tableFiles files(folder, folder);
    xls_file_loader loader(files);
    serversListData servers(loader);
    servers.getServersData(1);
    return 0;
}
