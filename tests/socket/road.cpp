// The app's own road of a socket message: from its module to those who listen.
#include "logic/network/reply.h"
#include "logic/socket/network_common.h"
#include "logic/socket/network_msg_define.h"
#include "logic/socket/network_process.h"
#include "logic/text/text.h"
#include "tests/kit/player.h"

#include <nlohmann/json.hpp>

namespace {

// The body's own size goes into the header unless nByteSize gives another, so a test can send a
// header that disagrees with the bytes behind it.
std::string netPacket(int nType, std::string_view strBody, std::optional<std::size_t> nByteSize = {}) {
    std::string strPacket;
    const messageValue tHead[] = {0, nByteSize.value_or(strBody.size()), nType, 3, 0, 0};
    writeFields(strPacket, st_msg_head, tHead);
    return strPacket.append(strBody);
}
std::string netFields(std::string_view strLayout, std::vector<messageValue> tValues) {
    std::string strBytes;
    writeFields(strBytes, strLayout, tValues);
    return strBytes;
}
// A message inside a block carries a four-byte head, type and length, instead of the full header;
// nLength replaces the true length when a test wants a false one.
std::string inBlock(int nType, std::string_view strBody, std::optional<int> nLength = {}) { return netFields("nType i2, nLength i2", {nType, nLength.value_or(static_cast<int>(strBody.size()))}).append(strBody); }
// The block's body starts with the byte count of the messages in it; nOff shifts that count, so 1
// claims a byte more than is there.
std::string cacheBlock(const std::string& strMessages, int nOff = 0) {
    return netPacket(MCAZ_ZON_CLT_MSG_SYN_CACHEBLOCK_NOTIFY, netFields("nSize i2", {static_cast<int>(strMessages.size()) + nOff}) + strMessages);
}

// Writes its name and the scene it was told into a string shared with the other listeners, so that
// one string shows who heard what and in which order. A message of another type is noted as -1.
struct sceneJumps final : netListener {
    explicit sceneJumps(std::string strName, std::string& strHeard) : netListener("sceneJumps"), strName(std::move(strName)), strHeard(strHeard) {}
    void process_net_msg(int nType, nlohmann::json& table) override {
        strHeard += text(strName, nType == MCAZ_ZON_CLT_JUMP_NOTIFY ? replyView(table).number("nSceneID") : -1, " ");
        table["nSceneID"] = 100;                                     // the next ones see it
        // The member is emptied before the call, so a packet handed over inside the callback
        // reaches this listener again without running it a second time.
        if (then) std::exchange(then, {})();
    }
    const std::string strName;
    std::string& strHeard;
    std::function<void()> then;                                      // once
};

struct socketWorld {
    socketWorld() {
        app_init_mod(1);
        network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, first);
    }
    std::string hear(const std::string& strPacket) {
        app_net_msg(1, strPacket);
        // Taking the string leaves it empty, so each call returns what its own packet caused.
        return std::exchange(strHeard, {});
    }
    static std::string jumpTo(int nScene) { return netFields("nSceneID H", {nScene}); }

    // Members are destroyed in reverse order: the listener goes first, while the string it refers
    // to and the player still exist.
    player one;
    std::string strHeard;
    sceneJumps first{"a", strHeard};
};

} // namespace

TEST(Socket, bringsMessagesToTheirListeners) {
    socketWorld world;
    EXPECT_TRUE(world.one.host.hasPrinted("Initializes message routing...."));
    sceneJumps second("b", world.strHeard);
    network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, second);
    network_process->addNetworkListener(MCAZ_ZON_CLT_SCENE_KICK_CANCEL, second);
    // Listeners are called in the order they were added and share one table: a reads 7 and writes
    // 100, which b then reads.
    EXPECT_EQ(world.hear(netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(7))), "a7 b100 ");
    const auto strThree = inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(1)) + inBlock(MCAZ_ZON_CLT_SCENE_KICK_CANCEL, "x") + inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(2));
    // Each message in the block gets a fresh table, so a reads 2 after having written 100 for the
    // first one. The kick message reaches b alone, and the entry of type 0 ends the block: scene 3
    // is not heard.
    EXPECT_EQ(world.hear(cacheBlock(strThree + inBlock(0, "") + inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(3)))), "a1 b100 b-1 a2 b100 ");
    EXPECT_TRUE(world.one.host.hasPrinted("cacheblock prase over!"));
}

// A server may cut its messages, lie about their lengths or send noise: that message is dropped, and the next one is heard.
TEST(Socket, dropsWhatIsNoMessage) {
    socketWorld world;
    const auto strJump = world.jumpTo(5), strGood = inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump);
    // An empty strPrinted demands a silent console. The expected sizes follow from the counts
    // sent: 2 + 65535 * 9 = 589817 for the records, 11 + 65535 + 1 = 65547 for the text, and 12 +
    // 65535 / 8, rounded down, = 8203 for the flags. The false 9000 in a header does no harm to
    // its jump, and a length of 300 is cut to the end of its block, but a negative length ends the
    // block, so the good message behind it is lost.
    const struct { const char* strWhat; std::string strPacket, strHeard, strPrinted; } tCases[] = {
        {"nothing", "", "", ""},
        {"half a header", netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump).substr(0, 9), "", ""},
        {"a body too long", netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump + "x"), "", "\"nSceneID H\" has 2 bytes, not 3"},
        {"a body too short", netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, "x"), "", "\"nSceneID H\" has 2 bytes, not 1"},
        {"a lie in the header", netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump, 9000), "a5 ", ""},
        {"an unknown type", netPacket(9999, strJump), "", ""},
        {"a block that has lost something", cacheBlock(strGood, 1), "", "cacheblock 有丢失！"},
        {"a block without a size", netPacket(MCAZ_ZON_CLT_MSG_SYN_CACHEBLOCK_NOTIFY, "x"), "", ""},
        {"a block in a block", cacheBlock(inBlock(MCAZ_ZON_CLT_MSG_SYN_CACHEBLOCK_NOTIFY, cacheBlock(strGood)) + strGood), "a5 ", ""},
        {"a body that ends with its block", cacheBlock(strGood + inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump, 300)), "a5 a5 ", ""},
        {"a negative length", cacheBlock(strGood + inBlock(MCAZ_ZON_CLT_JUMP_NOTIFY, "", -4) + strGood), "a5 ", ""},
        {"bytes behind the last message", cacheBlock(strGood + "xyz"), "a5 ", ""},
        {"records that aren't there", netPacket(MCAZ_ZON_CLT_TASK_INIT, netFields("nCount H", {65535})), "", "\"nCount H\" has 589817 bytes, not 2"},
        {"a text that isn't there", netPacket(MCAZ_ZON_CLT_CUSTOM_WORD, netFields("a I4, b B, c I4, nLen H", {1, 1, 1, 65535})), "", "has 65547 bytes, not 11"},
        {"flags that aren't there", netPacket(MCAZ_ZON_CLT_TASK_FLAG_INIT, netFields("a i4, b i4, c H, nCount H", {1, 1, 1, 65535})), "", "has 8203 bytes, not 12"},
    };
    for (const auto& [strWhat, strPacket, strHeard, strPrinted] : tCases) {
        // One world serves all cases, so without this a line printed by an earlier case would
        // count for the next.
        world.one.host.printed.clear();
        EXPECT_EQ(world.hear(strPacket), strHeard) << strWhat;
        // front() is evaluated only when the expectation fails, and then the list has at least one
        // line.
        if (strPrinted.empty()) EXPECT_TRUE(world.one.host.printed.empty()) << strWhat << ": " << world.one.host.printed.front();
        else EXPECT_TRUE(world.one.host.hasPrinted(strPrinted)) << strWhat;
    }
    EXPECT_EQ(world.hear(netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, strJump)), "a5 ");
}

TEST(Socket, listenersComeAndGo) {
    socketWorld world;
    const auto strJump = netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(1));
    auto second = std::make_unique<sceneJumps>("b", world.strHeard), third = std::make_unique<sceneJumps>("c", world.strHeard);
    network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *second);
    // Runs while a handles the jump, before b has its turn: b is gone by then and is not called,
    // and c, added during the delivery, hears nothing until the next packet.
    world.first.then = [&] {
        second.reset();                                              // ends in the middle of a delivery
        network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *third, true);
    };
    EXPECT_EQ(world.hear(strJump), "a1 ");
    EXPECT_EQ(world.hear(strJump), "a1 c100 ");

    // The repeated add is refused and changes nothing: c still counts as added with true, as the
    // check below shows.
    network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *third);
    EXPECT_TRUE(world.one.host.hasPrinted("Error:Repeat to add the same event   "));
    network_process->checkNetworkListener("loginScene");
    EXPECT_EQ(world.hear(strJump), "a1 c100 ");
    // Called without a name, the check reports a and drops it, but keeps c, which was added with
    // true. With "loginScene" above, both stayed.
    network_process->checkNetworkListener();
    EXPECT_TRUE(world.one.host.hasPrinted("Error: not release network event.  className:sceneJumps"));
    // With a gone, nobody changes the table before c, so c reads the real scene.
    EXPECT_EQ(world.hear(strJump), "c1 ");
    network_process->removeNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *third);
    network_process->removeNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *third);
    EXPECT_TRUE(world.one.host.hasPrinted("Error:Repeat to remove the same event   "));
    EXPECT_EQ(world.hear(strJump), "");
}

// Nobody misses a message because a listener before him drops another one and hands over the next packet.
TEST(Socket, hearsAPacketWithinADelivery) {
    socketWorld world;
    sceneJumps second("b", world.strHeard), third("c", world.strHeard);
    for (auto* pListener : {&second, &third}) network_process->addNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, *pListener);
    const auto strJump = netPacket(MCAZ_ZON_CLT_JUMP_NOTIFY, world.jumpTo(1));
    second.then = [&] {
        network_process->removeNetworkListener(MCAZ_ZON_CLT_JUMP_NOTIFY, world.first);
        // Goes to app_net_msg directly, because hear() would take away what the outer delivery has
        // noted so far.
        app_net_msg(1, strJump);
    };
    // The outer packet gives a1 and b100; inside b's callback a is removed and the second packet
    // gives b1 and c100; then the outer delivery goes on with its own table and gives the last
    // c100. Removing a must not make it skip c.
    EXPECT_EQ(world.hear(strJump), "a1 b100 b1 c100 c100 ");
    EXPECT_EQ(world.hear(strJump), "b1 c100 ");
}
