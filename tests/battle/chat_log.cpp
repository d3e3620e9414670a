/*
 * Tests the logs behind the chat window: the battle log, which stays short, the world log, which
 * keeps a hundred lines, and the text helpers that strip markup and read a sender. Lines go in
 * through addBattleLog and addWorldLog, and a listener notes the events they send, so both the
 * stored lines and the news of them are checked.
 */
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/events/event_owner.h"
#include "logic/globals.h"
#include "logic/text/text.h"
#include "tests/kit/player.h"

namespace {

// Hears what the logs tell.
struct logListener final : eventOwner {
    logListener() : eventOwner("logListener") {
        onEvent<ChatDataUpdate>([this](const auto& event) { tUpdates.push_back(event.eType); });
        onEvent<ChatDataHistroyResp>([this](const auto& event) { tHistory.push_back(event.eType); });
    }
    std::vector<int> tUpdates, tHistory;
};

} // namespace

TEST(ChatLogs, tellTheBattlesInAFewLines) {
    const player one;
    auto& ChatData = data_manager->ChatData;
    logListener listener;
    ChatData.addBattleLog({"正在为您搜索...(0)"}, true);
    ChatData.addBattleLog({"正在为您搜索...(1)"}, true);
    // The flag lets a new search line replace the one before it, as (1) replaced (0). Here the
    // first line is not a full search line, so nothing is replaced.
    ChatData.addBattleLog({"正在", "战斗胜利！"}, true);
    EXPECT_EQ(ChatData.getBattleLog(), (std::vector<std::string>{"正在为您搜索...(1)", "正在", "战斗胜利！"}));
    // 3 + 12 lines are cut to the last ten, 2 to 11.
    for (int i = 0; i < 12; ++i) ChatData.addBattleLog({std::to_string(i)});
    EXPECT_EQ(ChatData.getBattleLog().size(), 10u);
    EXPECT_EQ(ChatData.getBattleLog().front(), "2");
    ChatData.addBattleLog({});
    // 3 + 12 + 1 calls: the empty one is told as well.
    EXPECT_EQ(listener.tUpdates, std::vector<int>(16, CDT_BATTLE));

    ChatData.clear();
    EXPECT_TRUE(ChatData.getBattleLog().empty());
    // A single large batch is cut at 30, not at 10.
    ChatData.addBattleLog(std::vector<std::string>(40, "x"));
    EXPECT_EQ(ChatData.getBattleLog().size(), 30u);
}

TEST(ChatLogs, canBeReadWithoutColours) {
    struct { std::string strRich, strPlain; } const cases[] = {
        {text("[1]", richColour("185 29 223", "Anna"), " 使用 ", richColour("1 133 14", "怒斩")), "[1]Anna 使用 怒斩"},
        {"#{&C{1 2 3}C&a&S{30}S&b}#\\nc", "ab\nc"},
        {"&C{1 2", ""},
        {"50% #& }", "50% #& }"},
    };
    for (const auto& [strRich, strPlain] : cases) EXPECT_EQ(withoutMarkup(strRich), strPlain);
}

TEST(ChatLogs, keepAHundredLines) {
    const player one;
    auto& ChatData = data_manager->ChatData;
    for (int i = 0; i < 99; ++i) ChatData.addWorldLog({.cmdid = IM_CHANNEL_SENDMSG_RESP, .text = std::to_string(i % 50)});
    logListener listener;
    // History goes in at the front. "old" is the hundredth line and fits; "older" finds the log
    // full and is left out. The next new line pushes "old" out again.
    ChatData.addWorldLog({.cmdid = IM_CHANNEL_HISTORY_MSG_RESP, .text = "old"}, true);
    ChatData.addWorldLog({.cmdid = IM_CHANNEL_HISTORY_MSG_RESP, .text = "older"}, true);
    EXPECT_EQ(ChatData.getLogList(CDT_WORLD).front().text, "old");
    EXPECT_EQ(listener.tUpdates, std::vector<int>(2, CDT_WORLD));
    EXPECT_EQ(listener.tHistory, std::vector<int>(1, CDT_WORLD));
    ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .text = "new"});
    EXPECT_EQ(ChatData.getLogList(CDT_WORLD).size(), 100u);
    EXPECT_EQ(ChatData.getLogList(CDT_WORLD).front().text, "0");

    // Both ids must be there: a userid alone leaves both at 0.
    struct { const char* strExtension; std::int64_t nUser, nTeam; } const cases[] = {{"userid:501,teamid:7", 501, 7}, {"", 0, 0}, {"userid:501", 0, 0}, {"hello, world", 0, 0}};
    for (const auto& [strExtension, nUser, nTeam] : cases) {
        chatLogEntry entry;
        entry.readSender(strExtension);
        EXPECT_EQ(entry.userid, userId{nUser}) << strExtension;
        EXPECT_EQ(entry.teamid, nTeam) << strExtension;
    }
}
