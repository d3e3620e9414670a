// What leaves over the socket: every request, byte by byte.
#include "logic/socket/network_send.h"
#include "tests/kit/player.h"

#include <limits>
#include <sstream>

namespace {

// A message to a server with its header. Its body is written as it leaves, bytes in hex; "Hero*25" is a text of 25 bytes.
std::string leaving(int nType, const char* strBody) {
    std::string strBytes;
    std::istringstream items(strBody);
    for (std::string str; items >> str;) {
        // The number is the full width, so "Hero*25" adds 21 zero bytes and "*1" is a single zero.
        // It must not be smaller than the text's length, as the difference is unsigned and would
        // wrap.
        if (const auto nStar = str.find('*'); nStar != str.npos) strBytes.append(str, 0, nStar).append(std::stoul(str.substr(nStar + 1)) - nStar, '\0');
        else for (std::size_t i = 0; i < str.size(); i += 2) strBytes += static_cast<char>(std::stoi(str.substr(i, 2), nullptr, 16));
    }
    // Low byte first: 0x01f5 becomes f5 01.
    const auto two = [](std::size_t n) { return std::string{static_cast<char>(n), static_cast<char>(n >> 8)}; };
    const char nServerType = nType < 1000 ? 6 : 3;       // the login server, or any other
    // The header is ten bytes: zero, body size and type in two bytes each, one byte for the
    // server, one zero byte and two more zeros. The size is that of the body alone.
    return two(0) + two(strBytes.size()) + two(static_cast<std::size_t>(nType)) + nServerType + '\0' + two(0) + strBytes;
}

// Calls a sender with the given values and returns the bytes that reached the host because of it,
// joined into one string. A sender that sends nothing gives an empty string.
struct sentOnes {
    template <class Call, class... Value> std::string operator()(const Call& call, const Value&... values) {
        call(values...);
        std::string strAll;
        // The list is swapped for an empty one, so the next call starts without these messages.
        for (const auto& str : std::exchange(one.host.sent, {})) strAll += str;
        return strAll;
    }
    std::vector<std::string>& printed() { return one.host.printed; }
    player one;
};

} // namespace

TEST(Socket, sendsToTheLoginServer) {
    sentOnes sent;
    // Starting the player may print too; the expectation at the end is about the senders alone.
    sent.printed().clear();
    const auto verify = [&](int nPlatformID, const char* szAccountPwd) { return sent(Send_MSG_C2L_ACCOUNT_VER_REQ, 1, nPlatformID, 0x0403, 5, "Hero", szAccountPwd); };
    // Spelled out by hand, so that the header built by leaving() is itself checked once. 0x87 is
    // the body's 135 bytes: 5 + 65 + 1 + 64. The explicit length is needed because the literal
    // contains zero bytes.
    EXPECT_EQ(verify(1, "").substr(0, 10), std::string("\0\0\x87\0\xf5\1\6\0\0\0", 10));
    EXPECT_EQ(verify(1, ""), leaving(MSG_C2L_ACCOUNT_VER_REQ, "01 01 0304 05 Hero*65 *1 *64"));
    EXPECT_EQ(verify(2, "secret"), leaving(MSG_C2L_ACCOUNT_VER_REQ, "01 02 0304 05 Hero*65 secret*65"));
    // The platform decides how the 130 bytes behind the first five are divided: 65 + 65 for
    // platform 2, 129 + 1 here, which leaves one letter of the password, and 33 + 65 + 32 for 9
    // and 19. The body is 135 bytes long in each of these cases.
    EXPECT_EQ(verify(5, "secret"), leaving(MSG_C2L_ACCOUNT_VER_REQ, "01 05 0304 05 Hero*129 s*1"));
    EXPECT_EQ(verify(9, "secret"), leaving(MSG_C2L_ACCOUNT_VER_REQ, "01 09 0304 05 Hero*33 secret*65 *32"));
    EXPECT_EQ(verify(19, "secret"), leaving(MSG_C2L_ACCOUNT_VER_REQ, "01 13 0304 05 Hero*33 secret*65 *32"));
    EXPECT_EQ(sent(Send_MSG_C2L_CREATE_NICK, "Hero"), leaving(MSG_C2L_CREATE_NICK, "Hero*25"));
    // A name longer than its field is cut to 25 bytes, and no zero is left to end it.
    EXPECT_EQ(sent(Send_MSG_C2L_CREATE_NICK, "TheHeroWhoseNameHasNoEndAtAll"), leaving(MSG_C2L_CREATE_NICK, "TheHeroWhoseNameHasNoEndA*25"));
    EXPECT_EQ(sent(Send_MSG_C2L_CREATE_ROLE, 1), leaving(MSG_C2L_CREATE_ROLE, "01"));
    EXPECT_EQ(sent(Send_MSG_C2L_ENTER_GAME, 0x0807060504030201), leaving(MSG_C2L_ENTER_GAME, "0102030405060708"));
    EXPECT_EQ(sent(Send_MSG_C2L_ROLE_OPERATOR, 0x0807060504030201, 9), leaving(MSG_C2L_ROLE_OPERATOR, "0102030405060708 09"));
    EXPECT_EQ(sent(Send_MSG_C2L_AU_PACK, "Hero"), leaving(MSG_C2L_AU_PACK, "Hero*1004"));
    // The two zero bytes before the pack come from no argument of the call.
    EXPECT_EQ(sent(Send_MSG_C2L_ORDER_CHECK_REQ, "Hero", 0x0201, "order", 3, 4, "pack"), leaving(MSG_C2L_ORDER_CHECK_REQ, "Hero*65 0102 order*65 03 04 0000 pack*513"));
    EXPECT_EQ(sent(Send_MSG_C2L_SCRIBE_INFO_INIT, 0x0807060504030201, "device", "version", "type", "imei", "channel", "idfa"),
              leaving(MSG_C2L_SCRIBE_INFO_INIT, "0102030405060708 device*48 version*24 type*24 imei*32 channel*24 idfa*48"));
    EXPECT_EQ(sent(Send_MSG_C2L_ANTI_ADDICTION_STATE, 1), leaving(MSG_C2L_ANTI_ADDICTION_STATE, "01"));
    EXPECT_EQ(sent(Send_MSG_C2L_ACCOUNT_RE_LOGIN, 0x04030201, 0x08070605), leaving(MSG_C2L_ACCOUNT_RE_LOGIN, "01020304 05060708"));
    EXPECT_TRUE(sent.printed().empty());        // above all no password and no device's id
}

TEST(Socket, sendsToTheOtherServers) {
    sentOnes sent;
    sent.printed().clear();
    // The arguments count up byte by byte, so a field that is swapped, too narrow or in the wrong
    // byte order shows at once: 0x04030201 must leave as 01 02 03 04, 0x0605 as 05 06. The same
    // scheme serves the calls below.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_HURDLE_OPT_REQ, 0x04030201, 0x0605, 0x0807, 9, true, 11), leaving(MCAZ_CLT_ZON_HURDLE_OPT_REQ, "01020304 0506 0708 09 01 0b"));
    // Positions leave as four-byte floats, low byte first: 1.5 is 0x3fc00000 and so 00 00 c0 3f.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_POS_REPORT, 0x04030201, 1.5, 2.5, 3.5, 4.5, 5), leaving(MCAZ_CLT_ZON_MSG_POS_REPORT, "01020304 0000c03f 00002040 00006040 00009040 05"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_SKILL_OPERATE, 0x04030201, 5, 0x0706), leaving(MCAZ_CLT_ZON_SKILL_OPERATE, "01020304 05 0607"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_TRIGGER_REPORT, 0x0201, 3), leaving(MCAZ_CLT_ZON_MSG_TRIGGER_REPORT, "0102 03"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_PLAN_REPORT, 0x04030201, 0x08070605, 0x0a09, 0x0e0d0c0b, 0x1211100f), leaving(MCAZ_CLT_ZON_MSG_PLAN_REPORT, "01020304 05060708 090a 0b0c0d0e 0f101112"));
    // The two values are messageValue because the target's type decides how they are packed: two
    // floats for DT_POS, a float and an integer for DT_RADIUS, two integers for DT_OBJ, DT_SPR and
    // DT_SELF. The type itself takes four bytes, and the body has the same length in all five.
    const auto report = [&](int eDestType, messageValue uDest, messageValue uParam) { return sent(Send_MCAZ_CLT_ZON_MSG_SKILL_REPORT, 0x04030201, 0x0605, eDestType, uDest, uParam); };
    EXPECT_EQ(report(DT_OBJ, 0x0a090807, 0x0e0d0c0b), leaving(MCAZ_CLT_ZON_MSG_SKILL_REPORT, "01020304 0506 00000000 0708090a 0b0c0d0e"));
    EXPECT_EQ(report(DT_POS, 1.5, 2.5), leaving(MCAZ_CLT_ZON_MSG_SKILL_REPORT, "01020304 0506 01000000 0000c03f 00002040"));
    EXPECT_EQ(report(DT_SPR, 0x0a090807, 0x0e0d0c0b), leaving(MCAZ_CLT_ZON_MSG_SKILL_REPORT, "01020304 0506 02000000 0708090a 0b0c0d0e"));
    EXPECT_EQ(report(DT_RADIUS, 1.5, 0x0e0d0c0b), leaving(MCAZ_CLT_ZON_MSG_SKILL_REPORT, "01020304 0506 03000000 0000c03f 0b0c0d0e"));
    EXPECT_EQ(report(DT_SELF, 0x0a090807, 0x0e0d0c0b), leaving(MCAZ_CLT_ZON_MSG_SKILL_REPORT, "01020304 0506 04000000 0708090a 0b0c0d0e"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_TOWARDS_REPORT, 0x0201), leaving(MCAZ_CLT_ZON_MSG_TOWARDS_REPORT, "0102"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_DRAW_REQ, 0x04030201, 0x08070605), leaving(MCAZ_CLT_ZON_DRAW_REQ, "01020304 05060708"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_BENCHSIT_FORMAT_REQ, 0x0201, 0x06050403, 0x0a090807), leaving(MCAZ_CLT_ZON_BENCHSIT_FORMAT_REQ, "0102 03040506 0708090a"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_ROLE_REVIVIE_REPORT, 0x04030201, 5), leaving(MCAZ_CLT_ZON_ROLE_REVIVIE_REPORT, "01020304 05"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_ITEM_INCCONTAINER, 1), leaving(MCAZ_CLT_ZON_ITEM_INCCONTAINER, "01"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_SCENE_KICK_EXIT, 1), leaving(MCAZ_CLT_ZON_SCENE_KICK_EXIT, "01"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_MOVEITEM, 0x04030201, 0x08070605, 0x0a09, 0x0c0b, 13), leaving(MCAZ_CLT_ZON_MSG_MOVEITEM, "01020304 05060708 090a 0b0c 0d"));
    // The last value is eight bytes wide, the others four, two and four.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_USEITEM, 0x04030201, 0x0605, 0x0a090807, 0x1211100f0e0d0c0b), leaving(MCAZ_CLT_ZON_MSG_USEITEM, "01020304 0506 0708090a 0b0c0d0e0f101112"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_DELETEITEM, 0x04030201, 0x0605), leaving(MCAZ_CLT_ZON_MSG_DELETEITEM, "01020304 0506"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_REQ_NPC_CHAT, 0x04030201), leaving(MCAZ_CLT_ZON_REQ_NPC_CHAT, "01020304"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_BUY_ITEM, 0x0201, 0x0403), leaving(MCAZ_CLT_ZON_BUY_ITEM, "0102 0304"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_SALE_ITEM, 0x0201, 0x0403), leaving(MCAZ_CLT_ZON_SALE_ITEM, "0102 0304"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_CHG_OCCUPATION, 1, 2), leaving(MCAZ_CLT_ZON_CHG_OCCUPATION, "01 02"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_ACTION_REQ, 0x04030201, 0x08070605), leaving(MCAZ_CLT_ZON_MSG_ACTION_REQ, "01020304 05060708"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_JUMP_SCENE, 0x0201), leaving(MCAZ_CLT_ZON_JUMP_SCENE, "0102"));
    // The fourth argument leaves before the third: 0x06050403 comes first in the body, then
    // 0x0a090807. Giving both the same value would hide this.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_PVP_OPT_REQ, 1, 2, 0x0a090807, 0x06050403, 0x0c0b, 13, true, 15), leaving(MCAZ_CLT_ZON_PVP_OPT_REQ, "01 02 03040506 0708090a 0b0c 0d 01 0f"));
    EXPECT_EQ(sent(Send_MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ, 0x04030201, 0x08070605), leaving(MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ, "01020304 05060708"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_OPT_REQ, 0x04030201, 0x08070605, 0x0c0b0a09), leaving(MCAZ_CLT_ZON_OPT_REQ, "01020304 05060708 090a0b0c"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_UPGRADE_REPORT, 0x04030201, 5), leaving(MCAZ_CLT_ZON_UPGRADE_REPORT, "01020304 05"));
    // EIST_INVALID is -1 and fills its four bytes with ff. An empty list still sends its count,
    // 0000.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_INTENSIFY, EIST_INVALID, 0x08070605, 0x0a09, std::vector<int>()), leaving(MCAZ_CLT_ZON_INTENSIFY, "ffffffff 05060708 090a 0000"));
    // The two-byte count, 3, comes before the materials, which take two bytes each.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_INTENSIFY, EIST_AKEYINTENSIFY, 0x08070605, 0x0a09, std::vector{0x0c0b, 0x0e0d, 0x100f}),
              leaving(MCAZ_CLT_ZON_INTENSIFY, "01000000 05060708 090a 0300 0b0c 0d0e 0f10"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_STARTINTENSIFY, 1), leaving(MCAZ_CLT_ZON_STARTINTENSIFY, "01"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_COMPOSS, 0x0201, 0x0403, 0x0605, 0x0807), leaving(MCAZ_CLT_ZON_COMPOSS, "0102 0304 0506 0708"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_FORMULAPRODUCE, 0x04030201, 0x0605, 0x0807, true), leaving(MCAZ_CLT_ZON_FORMULAPRODUCE, "01020304 0506 0708 01"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_DEMON_OPT_REQ, 0x04030201, 0x08070605, 0x0c0b0a09, 0x100f0e0d), leaving(MCAZ_CLT_ZON_DEMON_OPT_REQ, "01020304 05060708 090a0b0c 0d0e0f10"));
    // One value of four bytes, six of one byte and five of two bytes make a body of 20 bytes.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_FIGHT_FORMAT_CHG_REQ, 0x04030201, 5, 6, 7, 8, 9, 10, 0x0c0b, 0x0e0d, 0x100f, 0x1211, 0x1413), leaving(MCAZ_CLT_ZON_FIGHT_FORMAT_CHG_REQ, "01020304 05 06 07 08 09 0a 0b0c 0d0e 0f10 1112 1314"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_TASK_OPT_REQ, 0x04030201, 0x08070605, 0x0c0b0a09), leaving(MCAZ_CLT_ZON_TASK_OPT_REQ, "01020304 05060708 090a0b0c"));
    EXPECT_EQ(sent(Send_MSG_Cl2Af_ADD_FRIEND, 0x04030201, 0x08070605), leaving(MSG_Cl2Af_ADD_FRIEND, "01020304 05060708"));
    EXPECT_EQ(sent(Send_MSG_Cl2Af_REPLAY_FRIEND, 0x04030201, 0x08070605, 9), leaving(MSG_Cl2Af_REPLAY_FRIEND, "01020304 05060708 09"));
    EXPECT_EQ(sent(Send_MSG_Cl2Af_DEL_FRIEND, 0x04030201, 0x08070605), leaving(MSG_Cl2Af_DEL_FRIEND, "01020304 05060708"));
    EXPECT_EQ(sent(Send_MSG_Cl2Af_QUERY_ACCOUNT, "Hero"), leaving(MSG_Cl2Af_QUERY_ACCOUNT, "Hero*25"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_BUY_SECRET_ITEM, 1, 2, 0x0403), leaving(MCAZ_CLT_ZON_BUY_SECRET_ITEM, "01 02 0304"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_REFRESH_SECRET_SHOP, 1), leaving(MCAZ_CLT_ZON_REFRESH_SECRET_SHOP, "01"));
    EXPECT_EQ(sent(Send_MCAZ_ZON_CLT_CARD_OPT_REQ, 0x0201), leaving(MCAZ_ZON_CLT_CARD_OPT_REQ, "0102"));
    EXPECT_EQ(sent(Send_SERVICE_MESSAGE_PING, 1.5), leaving(SERVICE_MESSAGE_PING, "0000c03f"));
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_ACTIVITY_OPT_REQ, 0x04030201, 0x08070605, 0x0c0b0a09), leaving(MCAZ_CLT_ZON_ACTIVITY_OPT_REQ, "01020304 05060708 090a0b0c"));
    // The whole list is compared, so a line from any other sender would fail here. The one PVP
    // request prints its line twice; it joins 168364039 (0x0a090807), 100992003 (0x06050403), 13,
    // true and 15 without gaps, and the flag appears as a word, not as 1.
    EXPECT_EQ(sent.printed(), (std::vector<std::string>{"targetid16836403910099200313true15", "targetid16836403910099200313true15", "MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ success!"}));
}

// A flag is 1 or 0, whatever number the caller has for it; a fraction loses what stands behind its point, but isn't nothing.
TEST(Socket, sendsFlagsAndFractions) {
    sentOnes sent;
    // Counts from the start of the body. at() throws if the message is too short or was not sent,
    // so the test fails instead of reading past the end.
    const auto byteAt = [](const std::string& strMessage, std::size_t nAt) { return static_cast<int>(strMessage.at(MESSAGE_HEAD_SIZE + nAt)); };
    // The flag is given as 2 and stands behind 4 + 2 + 2 + 1 = 9 bytes.
    EXPECT_EQ(byteAt(sent(Send_MCAZ_CLT_ZON_HURDLE_OPT_REQ, 1, 2, 3, 4, 2, 5), 9), 1);
    // Here 1 + 1 + 4 + 4 + 2 + 1 = 13 bytes come before the flag.
    EXPECT_EQ(byteAt(sent(Send_MCAZ_CLT_ZON_PVP_OPT_REQ, 1, 2, 3, 4, 5, 6, 2, 7), 13), 1);
    EXPECT_EQ(byteAt(sent(Send_MCAZ_CLT_ZON_FORMULAPRODUCE, 1, 2, 3, 2), 8), 1);
    EXPECT_EQ(byteAt(sent(Send_MCAZ_CLT_ZON_FORMULAPRODUCE, 1, 2, 3, 0), 8), 0);
    // Fractions are cut towards zero, so 3.9 gives 3 and -1.5 gives -1, which is ffff in two
    // bytes. A number far out of range and one that is not a number both leave as 0.
    const std::pair<double, int> tFractions[] = {{3.0, 3}, {3.9, 3}, {-1.5, 0xffff}, {1e300, 0}, {std::numeric_limits<double>::quiet_NaN(), 0}};
    for (const auto& [f, nSent] : tFractions) {
        const auto strMessage = sent(Send_MCAZ_CLT_ZON_MSG_TOWARDS_REPORT, f);
        // Compares all that follows the header, so the body must also be exactly two bytes long.
        EXPECT_EQ(strMessage.substr(MESSAGE_HEAD_SIZE), (std::string{static_cast<char>(nSent), static_cast<char>(nSent >> 8)})) << f;
    }
}

// Such a message would be wrong for the server: the console tells, and nothing leaves.
TEST(Socket, keepsWhatItCantPack) {
    sentOnes sent;
    const auto enhance = [&](std::size_t nMaterials) { return sent(Send_MCAZ_CLT_ZON_INTENSIFY, EIST_NORMALINTENSIFY, 1, 2, std::vector<int>(nMaterials)); };
    // The body is 12 bytes, 4 + 4 + 2 + 2, and two for each material: 16377 materials make 32766,
    // and the header adds ten.
    EXPECT_EQ(enhance(16'377).size(), 10u + 32'766);
    sent.printed().clear();
    // One material more makes 32768 bytes, one above the largest signed two-byte number, 32767.
    EXPECT_EQ(enhance(16'378), "");
    EXPECT_EQ(sent.printed().size(), 1u);
    // Neither DT_ITEM nor -1 is a target type this report can pack, so both calls return an empty
    // string.
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_SKILL_REPORT, 1, 2, DT_ITEM, 3, 4), "");
    EXPECT_EQ(sent(Send_MCAZ_CLT_ZON_MSG_SKILL_REPORT, 1, 2, -1, 3, 4), "");
    // The console was not cleared in between: one line for the materials and one for each of the
    // two reports.
    EXPECT_EQ(sent.printed().size(), 3u);
}
