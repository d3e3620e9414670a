/*
 * Writes small tab-separated tables into a temporary folder and reads them through the real
 * loader. The first test covers the loader's own rules for rows and cells; the others build server
 * list, help texts and words on top of it and look at which rows are skipped, merged or replaced.
 */
#include "host/table_files.h"
#include "logic/data/text/game_text.h"
#include "logic/data/text/help_data.h"
#include "logic/data/text/wordid.h"
#include "logic/data/user/servers_list_data.h"

#include <fstream>
#include <gtest/gtest.h>

namespace {

// Tables of a test, in a folder of its own.
class Tables : public testing::Test {
protected:
    Tables() { std::filesystem::create_directories(folder / "data"); }
    ~Tables() override { std::filesystem::remove_all(folder); }
    // The stream is a temporary, so the file is complete and closed when the function returns.
    void write(std::string_view strFile, std::string_view strText) const { std::ofstream(folder / strFile) << strText; }

    // The process number keeps test programs that run at the same time apart. The members below
    // use the folder, so it has to be declared first.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("idle_game_tables_" + std::to_string(getpid()));
    tableFiles files{folder / "none", folder};
    xls_file_loader loader{files};
};

} // namespace

TEST_F(Tables, keepTheirRowsApart) {
    write("data/a.txt", "id\tname\tscale\n1\tone\t0.5\nalone\n2\t\tx\n");
    write("data/b.txt", "id\tname\n");
    loader.load_file("data/a.txt");
    // The heading counts as row 1, so the last of the three lines below it is row 4.
    EXPECT_EQ(loader.row_count(), 4u);
    EXPECT_EQ(loader.get_row(3)->size(), 0u);            // a line of one cell holds its place
    // Columns count from 1 too: the empty cell 2 replaces this text, while "x" in cell 3 leaves
    // the number alone.
    std::string strName = "none";
    double fScale = 1;
    (*loader.get_row(4))(2, strName)(3, fScale);
    EXPECT_EQ(strName, "");
    EXPECT_EQ(fScale, 1);                                // no number: the default stays
    EXPECT_EQ(loader.get_row(5), nullptr);
    loader.load_file("data/b.txt");                      // closes the one before
    EXPECT_EQ(loader.row_count(), 1u);
    loader.load_file("data/none.txt");
    EXPECT_EQ(loader.row_count(), 0u);
}

TEST_F(Tables, serverListSkipsWhatIsNoAddress) {
    write("data/servers_list.txt", "id\tname\taddress\tport\tgroup\tstate\tchat\n"
                                   "3\t青石\tone.example\t8001\t5\t1\t\n"
                                   "4\t伪\tone.example/x?\t80\t1\t1\t\n"
                                   "5\t伪\t-o\t80\t1\t1\t\n"
                                   "6\t伪\tone.example\t99999\t1\t1\t\n"
                                   "8\t雾语\t10.0.0.2\t80\t5\t2\t3\n"
                                   "8\t后来\t10.0.0.3\t80\t5\t2\t3\n");
    serversListData servers(loader);
    // Ids 4, 5 and 6 fall out for the slash, the leading dash and a port above 65535. Both rows
    // with id 8 stay in the list, and a lookup finds the earlier one.
    ASSERT_EQ(servers.getServersListData().size(), 3u);
    EXPECT_EQ(servers.getServersData(8)->strServersName, "雾语");
    EXPECT_EQ(servers.getServersData(8)->nServersChat, 3);
    EXPECT_EQ(servers.getServersData(4)->nServersId, 3);             // an unknown server is the first one
    EXPECT_EQ(servers.getServersData(3)->nServersChat, std::nullopt);
    write("data/servers_list.txt", "id\tname\n");
    servers.load_data();
    EXPECT_EQ(servers.getServersData(8), nullptr);
}

TEST_F(Tables, helpTextsAreFinishedRichText) {
    // A "-" as id continues the entry above it, so the first row belongs to nothing and is
    // dropped. The second "equip" at the end adds nothing to the first.
    write("data/helpData.txt", "id\ttitle\tline\n"
                               "-\tbefore the first\t\n"
                               "equip\t装备\t\n"
                               "-\t●穿上\t\n"
                               "-\t-\t更强\n"
                               "-\t强化\t\n"
                               "equip\tlater\t\n");
    const helpData help(loader);
    // A plain title is green, one with a bullet is brown, and the row whose title is "-" shows
    // only its indented line. The line ends are a backslash and an n, not real breaks.
    EXPECT_EQ(help.gethelpData("equip"), "#{&C{0 255 0}C&装备}# \\n#{&C{81 65 43}C&●穿上}# \\n    #{&C{81 65 43}C&更强}# \\n#{&C{0 255 0}C&强化}# \\n");
    EXPECT_EQ(help.gethelpData(""), "还未配置帮助信息");
}

TEST_F(Tables, wordsHaveNumbersAboveZero) {
    write("data/wordid.txt", "id\ttext\n5\tfive\n0\tzero\nx\tx\n5\tlater\n");
    const wordID words(loader);
    // Unlike in the server list, the later of two rows with the same number wins.
    EXPECT_EQ(words.getWordIdText(5), "later");
    EXPECT_EQ(words.getWordIdText(0), "");
    EXPECT_EQ(gameText().getGameText(1), "nil");
}
