// What comes over the socket, field by field. Byte n of each body is n | 0x80, but for the numbers that tell its form: so a value
// shows where it was read, how wide and with which sign. A case names the place: "nObjectID" is I4(6), an unsigned number at byte 6.
#include "logic/socket/network_common.h"
#include "logic/socket/network_msg_define.h"
#include "logic/socket/network_reader.h"
#include "logic/text/text.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cstring>
#include <vector>

using nlohmann::json;

namespace {

// The high bit makes every signed number negative and every unsigned one large, so a mistaken sign
// shows. The pattern repeats after 128 bytes: byte 128 looks like byte 0.
std::string risingBytes(std::size_t nFrom, std::size_t nSize) {
    std::string strBytes;
    for (std::size_t n = nFrom; n < nFrom + nSize; ++n) strBytes += static_cast<char>(n | 0x80);
    return strBytes;
}
// The bytes are copied in the machine's own order, so on a little-endian machine H(0) is 0x8180 =
// 33152 and h(0) is -32384. The temporary string lives until memcpy has returned. A float whose
// last byte fell on 127 would be a NaN, which equals nothing, itself included; no case places one
// there.
template <class Number> json risingNumber(std::size_t nAt) {
    Number number;
    std::memcpy(&number, risingBytes(nAt, sizeof number).data(), sizeof number);
    return number;
}
namespace bodyField {
// Small letters are signed and capitals unsigned: b and B take one byte, h and H two, and the
// digit gives the width of the others. The argument is the first byte of the field, counted from
// the start of the body, without the head.
constexpr auto b = risingNumber<std::int8_t>, B = risingNumber<std::uint8_t>, h = risingNumber<std::int16_t>, H = risingNumber<std::uint16_t>,
               i4 = risingNumber<std::int32_t>, I4 = risingNumber<std::uint32_t>, i8 = risingNumber<std::int64_t>, I8 = risingNumber<std::uint64_t>,
               f = risingNumber<float>;
// Takes a place and a length and gives the raw bytes: c(14, 25) covers bytes 14 to 38. There is no
// zero among them, so a text isn't ended early.
constexpr auto c = risingBytes;
} // namespace bodyField

// A number in a body that tells its form.
struct tellingNumber { std::size_t nAt, nWidth; int n = 0; };

// Overwrites the bytes at nAt with n, the lowest first: 7 in two bytes becomes 07 00, and -1 in
// four becomes FF FF FF FF. A width of 0, the default, leaves the rising pattern whole. at()
// throws if the number doesn't fit into the body.
std::string bodyThatTells(std::size_t nSize, tellingNumber telling) {
    auto strBody = risingBytes(0, nSize);
    for (std::size_t i = 0; i < telling.nWidth; ++i) strBody.at(telling.nAt + i) = static_cast<char>(telling.n >> 8 * i);
    return strBody;
}

// The table that a listener gets, or null.
json heardOf(int nType, std::string_view strBody, std::optional<int> eUnitClass = {}, std::string* pPrinted = nullptr) {
    // Stays null unless the reader delivers something. So null stands for a dropped message, and
    // the tests use it for bodies that are too short as well as for unknown forms.
    json heard;
    // The callbacks put the test in the place of the game. deliver keeps the table, print collects
    // the reader's complaints if somebody wants them, and getUnitClass gives the same answer for
    // whatever unit is asked about. An empty answer stands for a unit whose class isn't known.
    const packetReader reader{.deliver = [&](int, json& msgParamTable) { heard = msgParamTable; },
                              .print = [&](std::string_view strLine) { if (pPrinted) *pPrinted += strLine; },
                              .getUnitClass = [&](std::int64_t) { return eUnitClass; }};
    // The head is zero except for the type, which stands in bytes 4 and 5, the low byte first. The
    // body follows directly, so its places are counted from MESSAGE_HEAD_SIZE in the packet.
    std::string strPacket(MESSAGE_HEAD_SIZE, '\0');
    strPacket[4] = static_cast<char>(nType);
    strPacket[5] = static_cast<char>(nType >> 8);
    reader.read(strPacket.append(strBody));
    return heard;
}

// As texts, since == takes 2^64 - 1 for -1; by ==, since bytes that aren't UTF-8 have no text.
void expectTable(const json& heard, const json& expected) {
    // With replace, bytes that aren't UTF-8 become a replacement character instead of an
    // exception. Different bytes may then look alike, as 0x80 and 0x81 do, which is why the tables
    // are compared directly as well.
    const auto shown = [](const json& value) { return value.dump(-1, ' ', false, json::error_handler_t::replace); };
    EXPECT_EQ(shown(heard), shown(expected));
    EXPECT_TRUE(heard == expected) << shown(expected);
}

// A message whose form the body tells brings these fields beside those that all forms have.
struct bodyForm { std::vector<int> tTold; std::size_t nSize; json fields; };

// Reads each form once for each number that selects it. The expected table is built from the
// common fields, then the form's own, then the telling number, which strTelling names as a JSON
// pointer such as "/nCount".
void expectForms(int nType, tellingNumber telling, const char* strTelling, const json& always, const std::vector<bodyForm>& tForms) {
    for (const auto& [tTold, nSize, fields] : tForms)
        for (const int nTold : tTold) {
            SCOPED_TRACE(text("message ", nType, ", ", strTelling, " ", nTold));
            auto expected = always;
            // A field of the form replaces a common one of the same name. An empty json is null
            // here and yields no items, so a form without fields of its own adds nothing.
            for (const auto& [strName, value] : fields.items()) expected[strName] = value;
            expected[json::json_pointer(strTelling)] = nTold;
            telling.n = nTold;
            // telling is a copy that belongs to this call, so its n can be set anew for each body.
            const auto strBody = bodyThatTells(nSize, telling);
            expectTable(heardOf(nType, strBody), expected);
            // The same body without its last byte must be dropped whole, not delivered with a
            // field missing. This also shows that nSize is the least length of the form, not
            // merely a sufficient one.
            EXPECT_TRUE(heardOf(nType, strBody.substr(0, nSize - 1)).is_null());
        }
}

} // namespace

// A wrong width anywhere in a body moves its last field.
TEST(Socket, readsEveryMessageToItsEnd) {
    using namespace bodyField;
    // Each case gives the type, the smallest body, the path of a late field and its value. The
    // path may lead into a record: 4/nUpgradeFailNum is the second one, since those lists start at
    // key 3. Its body has 1 byte of count and two records of 7, so 15 bytes, with the last field
    // at 13. A case with a count names the place and width of that count and the 2 to write there.
    const struct { int nType; std::size_t nSize; const char* strLast; json value; tellingNumber count{}; } tCases[] = {
        {MESSAGE_CLIENT_CLIENT_RST, 1, "result", B(0)},
        {MSG_L2C_LOGIN_STATE, 2, "nCause", B(1)},
        {MSG_L2C_QUEUE_INFO, 2, "nNumber", H(0)},
        {MSG_L2C_ACCOUNT_LOGIN_INFO, 73, "nAccountID", I8(65)},
        {MSG_L2C_ACCOUNT_VER_RST, 1, "result", B(0)},
        {MSG_L2C_ACCOUNT_INFO, 34, "nLastLogin", b(33)},
        {MSG_L2C_CREATE_NICK_RST, 1, "result", B(0)},
        {MSS_L2C_CREATE_ROLE_RST, 1, "result", B(0)},
        {MSG_L2C_ROLE_OPERATOR_RST, 10, "eRst", B(9)},
        {MSG_L2C_ORDER_CHECK_RST, 65, "szOrder", c(0, 65)},
        {MSG_L2C_ORDERID, 8, "nOrderID", I8(0)},
        {MSG_L2C_ACCESS_TOKEN, 65, "szToken", c(0, 65)},
        {MSG_L2C_LOGIN_KEY, 8, "nLoginKey_postfix", i4(4)},
        {MCAZ_CLT_ZON_MSG_ENTER_SCENE, 15, "fY", f(11)},
        {MCAZ_ZON_CLT_SCENE_KICK, 5, "nKickType", B(4)},
        {MCAZ_ZON_CLT_SCENE_KICK_CANCEL, 1, "m_nType", B(0)},
        {MCAZ_ZON_CLT_LOADED, 8, "nPlayerID", I8(0)},
        {MCAZ_ZON_CLT_GAME_ACCOUNT_INIT, 171, "nQuitArmyTime", i4(167)},
        {MCAZ_ZON_CLT_HURDLE_STATE_NTC, 10, "val", I4(6)},
        {MCAZ_ZON_CLT_WORLD_HANG_PRIZE, 16, "nSkillPoint", i4(12)},
        {MCAZ_ZON_CLT_MSG_PARAM_PERCENT_CHUNK_NOTIFY, 148, "epp_antibadstatus", I4(144)},
        {MCAZ_ZON_CLT_MSG_PARAM_PERCENT_CHANGE_NOTIFY, 10, "nData", h(8)},
        {MCAZ_ZON_CLT_MSG_PARAM_ADD_CHUNK_NOTIFY, 148, "epp_antibadstatus", I4(144)},
        {MCAZ_ZON_CLT_MSG_PARAM_ADD_CHANGE_NOTIFY, 12, "nData", I4(8)},
        {MCAZ_ZON_CLT_MSG_POS_NOTIFY, 23, "nSkillID", H(21)},
        {MCAZ_ZON_CLT_MSG_EXIT_NOTIFY, 5, "nType", B(4)},
        {MCAZ_ZON_CLT_SKILL_OPERATE, 7, "nSkillID", H(5)},
        {MCAZ_ZON_CLT_SKILL_OPERATE_FAIL, 7, "nSkillID", H(5)},
        {MCAZ_ZON_CLT_MSG_PLAN_NOTIFY, 18, "nDestID", I4(14)},
        {MCAZ_ZON_CLT_MSG_DEAD_NOTIFY, 11, "nDeadType", B(10)},
        {MCAZ_ZON_CLT_MSG_STATE_NOTIFY, 9, "nValue", I4(5)},
        {MCAZ_ZON_CLT_OPEN_DLG, 10, "uParam", I4(6)},
        {MCAZ_ZON_CLT_MSG_NOVICE_STATE, 32, "nNoviceState[8]", I4(28)},
        {MCAZ_ZON_CLT_JUMP_NOTIFY, 2, "nSceneID", H(0)},
        {MCAZ_ZON_CLT_CHG_HP, 9, "uData", i4(5)},
        {MCAZ_ZON_CLT_MSG_UPDATEITEM, 34, "m_nItemPos", H(32)},
        {MCAZ_ZON_CLT_MSG_DELETEITEM, 8, "m_tItemID_postfix", i4(4)},
        {MCAZ_ZON_CLT_MSG_ITEMERROR, 20, "m_nErrorID", I4(16)},
        {MCAZ_ZON_CLT_MSG_REPORT, 16, "m_eReason", i4(12)},
        {MCAZ_ZON_CLT_MSG_CLEARPACK, 4, "m_Type", i4(0)},
        {MCAZ_ZON_CLT_MSG_UNLOCKITEM, 6, "m_nItemPos", H(4)},
        {MCAZ_ZON_CLT_BUY_NOTIFY, 3, "bSucceed", B(2)},
        {MCAZ_ZON_CLT_MSG_ACTION_NTF, 12, "nActionID", I4(8)},
        {MCAZ_ZON_CLT_MSG_CG_ID, 5, "nCGID", I4(1)},
        {MCAZ_ZON_CLT_SYS_WORD, 9, "nWordUI", B(8)},
        {MCAZ_ZON_CLT_PVP_OPT_RST, 13, "nTargetAccountID", I8(5)},
        {MCAZ_ZON_CLT_PVP_DATA, 6, "nArenaLifeEnterNum", H(4)},
        {MCAZ_CLT_ZON_FIGHTER_GRADE_OPT_RST, 4, "eNoticeType", i4(0)},
        {MCAZ_ZON_CLT_OPT_RST, 12, "m_mailID_postfix", I4(8)},
        {MCAZ_ZON_CLT_EMAIL_NUMINFO, 1, "m_nCloseMailNum", B(0)},
        {MCAZ_ZON_CLT_DEL_EMAIL, 8, "nMailid_postfix", I4(4)},
        {MCAZ_ZON_CLT_EXP_NOTIFY, 8, "fExpAddedModul", f(4)},
        {MCAZ_ZON_CLT_FORMULAPRODUCE, 8, "m_FormulaID", H(6)},
        {MCAZ_ZON_CLT_TASK_STATE_CHG, 12, "informData", i4(8)},
        {MCAZ_ZON_CLT_TASK_OPT_RST, 12, "optRst", i4(8)},
        {MSG_Af2Cl_FRIEND_OPERATOR_RST, 9, "nResult", B(8)},
        {MSG_Af2Cl_ADD_FRIEND_INFO, 49, "nRank", B(44)},
        {MCAZ_ZON_CLT_BUY_SECRET_ITEM_NOTIFY, 5, "nState", B(4)},
        {MCAZ_ZON_CLT_REFRESH_SECRET_SHOP_NOTIFY, 2, "nRetValue", B(1)},
        {MCAZ_ZON_CLT_SYSNC_DESK_TIME, 4, "nTime", i4(0)},
        {MCAZ_CLT_ZON_CARD_OPT_RST, 4, "eNoticeType", i4(0)},
        {MCAZ_ZON_CLT_FIGHT_ACCOUNT_INFO, 9, "nAccountLev", B(8)},
        {MCAZ_ZON_CLT_ACTIVITY_STATE_CHG, 12, "informData", i4(8)},
        {MCAZ_ZON_CLT_ACTIVITY_OPT_RST, 12, "informData", i4(8)},
        {MCAZ_ZON_CLT_ACTIVITY_TIME_UPDATE, 20, "uCloseTime_minute", B(19)},
        // two records of each list, and as many as there always are
        {MCAZ_ZON_CLT_MSG_ITEM_INIT_INFO, 69, "4/m_nFormulaFailNum", H(67), {0, 1, 2}},
        {MCAZ_ZON_CLT_WORLD_HANG_INFO_UPDATE, 24, "6/nPassTime", H(22), {2, 1, 2}},
        {MCAZ_ZON_CLT_MSG_SKILL_UPDATA_NTF, 15, "4/nUpgradeFailNum", H(13), {0, 1, 2}},
        {MCAZ_ZON_CLT_EMAIL_UPDATETITLE, 143, "4/m_bOpen", B(142), {0, 1, 2}},
        {MCAZ_ZON_CLT_MSG_BIOCLOCK_NOTIFY, 34, "7/nCircles", H(32), {9, 1, 2}},
        {MCAZ_ZON_CLT_FUNC_OPT, 11, "4/bAutoOpen", b(10), {0, 1, 2}},
        {MCAZ_ZON_CLT_MSG_CD_UPDATA_NTF, 11, "4/cdtime", H(9), {0, 1, 2}},
        {MCAZ_ZON_CLT_DEMON_INFO_UPDATE, 186, "4/szKillerName", c(161, 25), {0, 2, 2}},
        {MCAZ_ZON_CLT_PLAYER_DEMON_DATA, 28, "4/nFightContrib", I4(24), {0, 2, 2}},
        {MCAZ_ZON_CLT_FIGHT_FORMAT_UPDATE, 45, "4/nFighterType_5", H(43), {0, 1, 2}},
        {MCAZ_ZON_CLT_TASK_INIT, 20, "4/nTaskValue", I4(16), {0, 2, 2}},
        {MCAZ_ZON_CLT_TASK_PRIZE_UPDATE, 10, "4/nTaskLev", B(9), {0, 2, 2}},
        {MSG_Af2Cl_APPLY_FRIEND, 97, "4/nRank", B(92), {0, 1, 2}},
        {MCAZ_ZON_CLT_SHOP_INFO_UPDATE, 50, "4/nItemStatus", i4(46), {0, 2, 2}},
        {MCAZ_ZON_CLT_ACTIVITY_INIT, 22, "4/nActivityValue", I4(18), {0, 2, 2}},
        {MCAZ_ZON_CLT_EMAIL_UPDATE, 553, "23/vPro5", I4(549)},
        {MCAZ_ZON_CLT_DRAW_RST, 436, "25/vPro5", I4(432)},
        {MCAZ_ZON_CLT_FIGHT_PRIZE, 188, "14/vPro5", I4(184)},
        {MCAZ_ZON_CLT_HURDLE_OPT_RST, 176, "11/vPro5", I4(172)},
    };
    for (const auto& [nType, nSize, strLast, value, count] : tCases) {
        SCOPED_TRACE(text("message ", nType));
        const auto strBody = bodyThatTells(nSize, count);
        // Only the late field is compared here, and a path that doesn't exist gives null, which
        // differs from the value. For the two friend messages with nRank, that field ends 4 bytes
        // before the body does: at 45 of 49 and at 93 of 97.
        expectTable(heardOf(nType, strBody).value(json::json_pointer(text("/", strLast)), json()), value);
        // The remaining bytes count too: a body that lacks just the last one is dropped even where
        // the field checked above was complete.
        EXPECT_TRUE(heardOf(nType, strBody.substr(0, nSize - 1)).is_null());
    }
}

// Whole tables are compared here, so a field that is missing, has another name or is there without
// need fails the test. Beyond the account, these are the messages whose fields depend on a number
// in the body.
TEST(Socket, readsAllFieldsOfEachForm) {
    using namespace bodyField;
    // the account, which has numbers of all kinds
    expectTable(heardOf(MCAZ_ZON_CLT_GAME_ACCOUNT_INIT, risingBytes(0, 171)),
        {{"nFirstLoginTime", I8(0)}, {"nExp", i4(8)}, {"nGold", i4(12)}, {"nMoney", i4(16)}, {"nMaxRoleLev", B(20)}, {"nHeadIcon", B(21)}, {"nMaxDayTaskNum", H(22)},
         {"nMaxDayLoseTaskNum", H(24)}, {"nTaskPrizeUpdate", H(26)}, {"nSkillSoul", i4(28)}, {"nDayDrawNormalBuddyNum", H(32)}, {"nDayDrawMidBuddyNum", H(34)},
         {"nDayDrawHighBuddyNum", H(36)}, {"nMaxDayFreeReviveNum", H(38)}, {"nHealthVal", H(40)}, {"nHealthBuyTime", H(42)}, {"nRateRaceHurdleID1", H(44)},
         {"nRateRaceHurdleID2", H(46)}, {"nRateRaceHurdleID3", H(48)}, {"nKeeponFightID", H(50)}, {"nFightAbiValue", i4(52)}, {"nDayLoginInfo", H(56)},
         {"nCircleLoginInfo", i4(58)}, {"nMonthLoginInfo", i8(62)}, {"nVipBuyInfo", i4(70)}, {"nWeekPrizeInfo", i4(74)}, {"nConsumePoolInfo", i4(78)},
         {"nConsuemPoolBuyTime", i8(82)}, {"nDayActiveInfo", i4(90)}, {"nSumCount", i4(94)}, {"nCreditCount", i4(98)}, {"nVipNum", B(102)}, {"nBuyGoldNum", H(103)},
         {"nDayDrawInfo", I8(105)}, {"nFlipCardInfo", h(113)}, {"nFlushPoint", h(115)}, {"nPotential", i4(117)}, {"nSkillPoint", i4(121)}, {"nMoneyPoint", i4(125)},
         {"nPvpArenaEnterNum", H(129)}, {"nLevelPrizeInfo", i4(131)}, {"nFighterRelateData", i4(135)}, {"nUseConsumeDraw", B(139)}, {"nCreditCardTime", i4(140)},
         {"nCreditCardNum", B(144)}, {"nCreditFlag", i4(145)}, {"nSevenDays", i8(149)}, {"nOnlineTimes", H(157)}, {"nArmyID", I8(159)}, {"nQuitArmyTime", i4(167)}});
    // The count has two bytes at 0, and a record has 9: 4 + 1 + 4. The records are at 2 and 11,
    // and the body ends at 2 + 2 * 9 = 20. Index is the key of the first record, and the keys go
    // on from there: 3, then 4. It is given even when the count is 0.
    expectForms(MCAZ_ZON_CLT_TASK_INIT, {0, 2}, "/nCount", {{"Index", 3}}, {
        {{0}, 2, {}},
        {{2}, 20, {{"3", {{"nTaskID", I4(2)}, {"nCircleTime", B(6)}, {"nTaskValue", I4(7)}}}, {"4", {{"nTaskID", I4(11)}, {"nCircleTime", B(15)}, {"nTaskValue", I4(16)}}}}},
    });
    // Byte 4 selects the form. Byte 5 keeps its pattern, 0x85 = 133, which isn't 1, so the body
    // isn't taken for the main role's. nObjectID comes from bytes 0 to 3 as a signed number, but
    // the unit form has another at 6, unsigned, which replaces it. In the box form ten things of 9
    // bytes fill bytes 6 to 95.
    expectForms(MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, {4, 1}, "/nChunkType", {{"nObjectID", i4(0)}, {"bIsMainRole", B(5)}}, {
        {{EMSG_ZO_CL_UNIT}, 13, {{"nObjectID", I4(6)}, {"eUnitClass", B(10)}, {"nUnitTypeID", H(11)}}},
        {{EMSG_ZO_CL_ZONEUNIT}, 34, {{"uPosition_x", f(6)}, {"uPosition_y", f(10)}, {"nTowards", H(14)}, {"nVelocity", h(16)}, {"nHauleVelocity", h(18)},
             {"nMoveState", B(20)}, {"nDeadState", B(21)}, {"bBlock", B(22)}, {"nHp", i4(23)}, {"nMaxHp", i4(27)}, {"nCamp", B(31)}, {"bCommunicate", B(32)},
             {"bControl", B(33)}}},
        {{EMSG_ZO_CL_BOXUNIT}, 107, {{"SThingData[1].eType", B(6)}, {"SThingData[1].nValue", I4(7)}, {"SThingData[1].nNumber", I4(11)},
             {"SThingData[2].eType", B(15)}, {"SThingData[2]nValue", I4(16)}, {"SThingData[2].nNumber", I4(20)}, {"SThingData[3].eType", B(24)},
             {"SThingData[3]nValue", I4(25)}, {"SThingData[3].nNumber", I4(29)}, {"SThingData[4].eType", B(33)}, {"SThingData[4].nValue", I4(34)},
             {"SThingData[4].nNumber", I4(38)}, {"SThingData[5].eType", B(42)}, {"SThingData[5]nValue", I4(43)}, {"SThingData[5].nNumber", I4(47)},
             {"SThingData[6].eType", B(51)}, {"SThingData[6]nValue", I4(52)}, {"SThingData[6].nNumber", I4(56)}, {"SThingData[7].eType", B(60)},
             {"SThingData[7].nValue", I4(61)}, {"SThingData[7].nNumber", I4(65)}, {"SThingData[8].eType", B(69)}, {"SThingData[8]nValue", I4(70)},
             {"SThingData[8].nNumber", I4(74)}, {"SThingData[9].eType", B(78)}, {"SThingData[9]nValue", I4(79)}, {"SThingData[9].nNumber", I4(83)},
             {"SThingData[10].eType", B(87)}, {"SThingData[10].nValue", I4(88)}, {"SThingData[10].nNumber", I4(92)}, {"eLootState", B(96)}, {"bFirstCreate", B(97)},
             {"nLootIndex", B(98)}, {"uPosition_x", f(99)}, {"uPosition_y", f(103)}}},
        {{EMSG_ZO_CL_LIFEUNIT}, 103, {{"nLevel", B(6)}, {"nFightJob", B(7)}, {"nHeroType", B(8)}, {"nPhyDef", i4(9)}, {"nMagDef", i4(13)}, {"nPhyAtk", i4(17)},
             {"nMagAtk", i4(21)}, {"nHPRecovert", i4(25)}, {"nLuckPercRelief", h(29)}, {"nLuckHurtRelief", h(31)}, {"nDamageAbsorb", I4(33)},
             {"nPhyDefBreak", i4(37)}, {"nMagDefBreak", i4(41)}, {"nPhyDefBreakPer", h(45)}, {"nMagDefBreakPer", h(47)}, {"nAbsorbHurt", i4(49)},
             {"nReboundHurt", i4(53)}, {"nPhyStealHp", H(57)}, {"nMagStealHp", H(59)}, {"nCDShorLv", H(61)}, {"nMissLvl", H(63)}, {"nHitLvl", H(65)},
             {"nLuckLvl", H(67)}, {"nAttachHurt1", i4(69)}, {"nLuckMultiple", h(73)}, {"nPhyBeHurt", h(75)}, {"nMagBeHurt", h(77)}, {"nAttackSpeed", H(79)},
             {"nAntiBadStatus", H(81)}, {"nStrength", H(83)}, {"nAgility", H(85)}, {"nIntellegence", H(87)}, {"nPhyDamPer", H(89)}, {"nMagDamPer", H(91)},
             {"nHealEffect", H(93)}, {"nBeHealEffect", H(95)}, {"nReboundHurtPer", H(97)}, {"nReserverFourth", H(99)}, {"nReserverFifth", H(101)}}},
        {{EMSG_ZO_CL_ROLEVIEW}, 60, {{"nPlayerID", I8(6)}, {"sNickName", c(14, 25)}, {"SRoleView.nLevel", B(39)}, {"nOccupation", B(40)}, {"nArmyID", I4(41)},
             {"nModelID", H(45)}, {"nVipLevel", B(47)}, {"sTitle", c(48, 9)}, {"nTitleType", b(57)}, {"nHeadIcon", H(58)}}},
        {{EMSG_ZO_CL_MONSTERUNIT}, 22, {{"nLootAscriptionID", I8(6)}, {"nLootBaseExp", i4(14)}, {"nLootBaseGold", i4(18)}}},
        {{EMSG_ZO_CL_SUMMONVIEW}, 10, {{"nMasterObj", I4(6)}}},
        {{EMSG_ZO_CL_BUILDVIEW}, 7, {{"nActive", B(6)}}},
        {{EMSG_ZO_CL_SOULUNIT}, 11, {{"eDeathUnitClass", B(6)}, {"fLastTime", f(7)}}},
        {{EMSG_ZO_CL_BUDDYUNIT}, 22, {{"nXP", i4(6)}, {"nMaxXP", i4(10)}, {"nBuddyID", I8(14)}}},
        {{EMSG_ZO_CL_FIGHTUNIT}, 10, {{"nFighterGrade", H(6)}, {"nStarLev", H(8)}}},
        {{EMSG_ZO_CL_SOLDIERUNIT}, 8, {{"nReserved", H(6)}}},
    });
    // When byte 5 is 1, the chunk type, here 132, no longer selects anything: the body holds the
    // parts of a whole role. They follow one another with the fields of the single forms: unit
    // from 6, zone unit from 13, life unit from 41, fight unit from 138. The role's own fields
    // begin at 142 and its view at 191, where 54 bytes lead to the end at 245.
    expectForms(MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, {5, 1}, "/bIsMainRole", {{"nChunkType", B(4)}}, {
        {{1}, 245, {{"nObjectID", I4(6)}, {"eUnitClass", B(10)}, {"nUnitTypeID", H(11)}, {"uPosition_x", f(13)}, {"uPosition_y", f(17)}, {"nTowards", H(21)},
             {"nVelocity", h(23)}, {"nHauleVelocity", h(25)}, {"nMoveState", B(27)}, {"nDeadState", B(28)}, {"bBlock", B(29)}, {"nHp", i4(30)}, {"nMaxHp", i4(34)},
             {"nCamp", B(38)}, {"bCommunicate", B(39)}, {"bControl", B(40)}, {"nLevel", B(41)}, {"nFightJob", B(42)}, {"nHeroType", B(43)}, {"nPhyDef", i4(44)},
             {"nMagDef", i4(48)}, {"nPhyAtk", i4(52)}, {"nMagAtk", i4(56)}, {"nHPRecovert", i4(60)}, {"nLuckPercRelief", h(64)}, {"nLuckHurtRelief", h(66)},
             {"nDamageAbsorb", I4(68)}, {"nPhyDefBreak", i4(72)}, {"nMagDefBreak", i4(76)}, {"nPhyDefBreakPer", h(80)}, {"nMagDefBreakPer", h(82)},
             {"nAbsorbHurt", i4(84)}, {"nReboundHurt", i4(88)}, {"nPhyStealHp", H(92)}, {"nMagStealHp", H(94)}, {"nCDShorLv", H(96)}, {"nMissLvl", H(98)},
             {"nHitLvl", H(100)}, {"nLuckLvl", H(102)}, {"nAttachHurt1", i4(104)}, {"nLuckMultiple", h(108)}, {"nPhyBeHurt", h(110)}, {"nMagBeHurt", h(112)},
             {"nAttackSpeed", H(114)}, {"nAntiBadStatus", H(116)}, {"nStrength", H(118)}, {"nAgility", H(120)}, {"nIntellegence", H(122)}, {"nPhyDamPer", H(124)},
             {"nMagDamPer", H(126)}, {"nHealEffect", H(128)}, {"nBeHealEffect", H(130)}, {"nReboundHurtPer", H(132)}, {"nReserverFourth", H(134)},
             {"nReserverFifth", H(136)}, {"nFighterGrade", H(138)}, {"nStarLev", H(140)}, {"nPkNum", H(142)}, {"nJobExperience", i4(144)}, {"nSp", B(148)},
             {"nSpecialSkillHurt", I4(149)}, {"nPackageNum", B(153)}, {"nTeamID", H(154)}, {"nSceneID", H(156)}, {"nNormalTeleport", B(158)},
             {"nNormalSceneID", H(159)}, {"uNormalPosition_x", f(161)}, {"uNormalPosition_y", f(165)}, {"nExperience", i4(169)}, {"nClassProperty", H(173)},
             {"nOnlineTime", i4(175)}, {"nCurrHonor", b(179)}, {"nRideStable", B(180)}, {"nRideLevel", B(181)}, {"nRideSceneLimit", I4(182)},
             {"nNumNotBind", i4(186)}, {"nFigureLevel", B(190)}, {"nPlayerID", I8(191)}, {"sNickName", c(199, 25)}, {"SRoleView.nLevel", B(224)},
             {"nOccupation", B(225)}, {"nArmyID", I4(226)}, {"nModelID", H(230)}, {"nVipLevel", B(232)}, {"sTitle", c(233, 9)}, {"nTitleType", b(242)},
             {"nHeadIcon", H(243)}}},
    });
    // The target occupies 8 bytes from 11, whichever kind it is. Result therefore stays at 19 and
    // the body at 23 bytes, though an item position uses only 2 of the 8. DT_COUNT is read like an
    // object.
    expectForms(MCAZ_ZON_CLT_MSG_SKILL_NOTIFY, {7, 4}, "/eDestType", {{"nObjid", I4(0)}, {"nSkill", H(4)}, {"skillLevel_or_nCount", B(6)}, {"Result", i4(19)}}, {
        {{DT_OBJ, DT_SPR, DT_SELF, DT_COUNT}, 23, {{"nObjectID", I4(11)}}},
        {{DT_POS}, 23, {{"uPosData_x", f(11)}, {"uPosData_y", f(15)}}},
        {{DT_RADIUS}, 23, {{"fRadius", f(11)}}},
        {{DT_ITEM}, 23, {{"nItemPos", H(11)}}},
    });
    // The kind takes four bytes and the value has room for 8, so each form needs 12. uData uses
    // the first byte, two or four, and the rest is passed over. EGAI_NONE brings no uData at all.
    expectForms(MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO, {0, 4}, "/eType", json::object(), {
        {{EGAI_NONE}, 12, {}},
        {{EGAI_HEADID, EGAI_ACCOUNTLEV, EGAI_VIP_NUM, EGAI_CREDIT_CARD_NUM}, 12, {{"uData", B(4)}}},
        {{EGAI_MAXDAYTASKNUM, EGAI_MAXDAYLOSETASKNUM, EGAI_MAXDAYTASKPRIZEUPDATE, EGAI_NOMRAL_BUDDY_DRAW, EGAI_MIDDLE_BUDDY_DRAW, EGAI_HIGH_BUDDY_DRAW,
          EGAI_FREEREVIVETIME, EGAI_HEALTH, EGAI_HEALTH_BUYTIME, EGAI_AC_RATERACEHURDLEID1, EGAI_AC_RATERACEHURDLEID2, EGAI_AC_RATERACEHURDLEID3,
          EGAI_DAY_LOGIN_INFO, EGAI_BUY_GOLD_NUM, EGAI_FLIP_CARD, EGAI_ONLINE_TIMES}, 12, {{"uData", H(4)}}},
        {{EGAI_FLUSH_POINT}, 12, {{"uData", h(4)}}},
        {{EGAI_EXP, EGAI_GOLD, EGAI_MONEY, EGAI_SKILLSOUL, EGAI_FIGHTABI_VALUE, EGAI_CIRCLE_LOGIN_INFO, EGAI_VIP_BUY_INFO, EGAI_WEEK_PRIZE_INFO,
          EGAI_CONSUME_POOL_INFO, EGAI_DAY_ACTIVE_INFO, EGAI_SUM_COUNT, EGAI_CREDIT_COUNT, EGAI_POTENTIAL, EGAI_SKILLPOINT, EGAI_LEVEL_PRIZE_INFO,
          EGAI_FIGHTER_RELATE_STREN, EGAI_CREDIT_CARD_TIME, EGAI_CREDIT_FLAG, EGAI_MONEY_POINT, EGAI_QUIT_ARMY_TIME, EGAI_ADDUP_MONEY_CONSUME, EGAI_MONTH_LOGIN_INFO,
          EGAI_CONSUME_POOL_BUYTIME, EGAI_SEVEN_DAYS}, 12, {{"uData", i4(4)}}},
        {{EGAI_DAY_DRAW_INFO, EGAI_ARMYID, EGAI_AC_LASTLOGINPLAYERID}, 12, {{"uData", I4(4)}}},
    });
    // The text has one byte more than nLen says. A length of 0 still brings one byte and ends the
    // body at 12; a length of 5 brings 6 and ends it at 11 + 6 = 17.
    expectForms(MCAZ_ZON_CLT_CUSTOM_WORD, {9, 2}, "/nLen", {{"nTitleID", I4(0)}, {"nWordUI", B(4)}, {"nWordID", I4(5)}}, {
        {{0}, 12, {{"szData", c(11, 1)}}},
        {{5}, 17, {{"szData", c(11, 6)}}},
    });
    // A buff has 15 bytes: 4 + 2 + 1 + 8. Two of them after the 14 bytes in front make 44. Their
    // fields lie flat in the table, with a number from 1 in the name, not in records of their own.
    expectForms(MCAZ_ZON_CLT_MSG_BUFF_NOTIFY, {13, 1}, "/nCount", {{"nNowTime", I8(0)}, {"nObjid", I4(8)}, {"nOtp", B(12)}}, {
        {{0}, 14, {}},
        {{2}, 44, {{"aBuff1_objid", I4(14)}, {"aBuff1_bufftype", H(18)}, {"aBuff1_level", B(20)}, {"aBuff1_timeout", I8(21)},
                   {"aBuff2_objid", I4(29)}, {"aBuff2_bufftype", H(33)}, {"aBuff2_level", B(35)}, {"aBuff2_timeout", I8(36)}}},
    });
    // nCount counts flags, not bytes: 7 / 8 gives 0 bytes of data and 20 / 8 gives 2, both rounded
    // down. The bodies end at 12 and 14, and the data fields are numbered from 1.
    expectForms(MCAZ_ZON_CLT_TASK_FLAG_INIT, {10, 2}, "/nCount", {{"nPlayerID_prefix", i4(0)}, {"nPlayerID_postfix", i4(4)}, {"nStartPos", H(8)}}, {
        {{7}, 12, {}},
        {{20}, 14, {{"aDataInfo1", B(12)}, {"aDataInfo2", B(13)}}},
    });
}

// One of each kind; an entry has 51 bytes, whatever it needs.
TEST(Socket, readsWhatDesignersSend) {
    using namespace bodyField;
    // Fourteen entries, the number written to byte 5. Thirteen take their full 51 bytes, but the
    // last has only what a name needs: 1 byte of kind and 25 of text. So it begins at 6 + 13 * 51
    // = 669, and the body ends at 695.
    auto strBody = bodyThatTells(6 + 13 * 51 + 26, {5, 1, 14});
    // The kind serves as the entry's index too, so the kinds must run from 0 without a gap. Entry
    // i has its kind at 6 + 51 * i and its value one byte later: kind 1 at 57, value at 58.
    for (int i = PROTO_VOID; i <= PROTO_NAME; ++i) strBody[6 + 51 * static_cast<std::size_t>(i)] = static_cast<char>(i);
    // The keys start at Index, 5, so kind i is found under 5 + i. PROTO_VOID has a key but no
    // value, while a plan and a thing spread theirs over several fields.
    expectTable(heardOf(MZAC_ZON_CLT_USER_PROTOCOL, strBody),
        {{"protoid", I4(0)}, {"prototype", B(4)}, {"protocount", 14}, {"Index", 5},
         {"5", {{"key", PROTO_VOID}}},
         {"6", {{"key", PROTO_INT8}, {"uData", b(58)}}},
         {"7", {{"key", PROTO_INT16}, {"uData", h(109)}}},
         {"8", {{"key", PROTO_INT32}, {"uData", i4(160)}}},
         {"9", {{"key", PROTO_INTU8}, {"uData", B(211)}}},
         {"10", {{"key", PROTO_INTU16}, {"uData", H(262)}}},
         {"11", {{"key", PROTO_INTU32}, {"uData", I4(313)}}},
         {"12", {{"key", PROTO_FLOAT}, {"uData", f(364)}}},
         {"13", {{"key", PROTO_BOOL}, {"uData", B(415)}}},
         {"14", {{"key", PROTO_POINT}, {"uData", f(466)}}},
         {"15", {{"key", PROTO_PLAN}, {"uData_x", B(517)}, {"uData_y", B(518)}}},
         {"16", {{"key", PROTO_THING}, {"eType", B(568)}, {"nValue", I4(569)}, {"nNumber", I4(573)}}},
         {"17", {{"key", PROTO_PID}, {"uData", I8(619)}}},
         {"18", {{"key", PROTO_NAME}, {"uData", c(670, 25)}}}});
    // The last entry may be shorter than 51 bytes, but not shorter than its value.
    EXPECT_TRUE(heardOf(MZAC_ZON_CLT_USER_PROTOCOL, strBody.substr(0, strBody.size() - 1)).is_null());
}

// A unit's field comes by its number, which may mean another field for each class of units.
TEST(Socket, readsEachFieldOfAUnit) {
    using namespace bodyField;
    // Two lists, because the classes don't share all fields. The first has soldiers, but no
    // buildings, summons or buffs; with the second it is the other way round. Number 15 is a
    // direction for a class of the first list and a card index for a card.
    const std::vector<int> tMoving = {EDUT_CLASS_ROLE, EDUT_CLASS_MONSTER, EDUT_CLASS_TEAM, EDUT_CLASS_BUDDY, EDUT_CLASS_SOLDIER},
                           tLiving = {EDUT_CLASS_ROLE, EDUT_CLASS_MONSTER, EDUT_CLASS_BUILD, EDUT_CLASS_SUMMON, EDUT_CLASS_BUFF, EDUT_CLASS_TEAM, EDUT_CLASS_BUDDY};
    // Without classes, the field is read though the unit's class is unknown. With classes, it is
    // tried once for each of them.
    struct unitField { int nParam; const char* strName; std::vector<int> tClasses{}; };
    // Grouped by how the value is read: nSize counts 6 bytes in front, the unit's 4 and the
    // field's 2, and then the value itself. The same number may stand in several groups. Number 35
    // is one byte for a living unit, and for a box it is a thing of 9 bytes.
    const struct { std::size_t nSize; json value; std::vector<unitField> tFields; } tCases[] = {
        {7, {{"uData", B(6)}},
         {{4, "NUNIT_FIELD_CLASS"}, {21, "NUNITZONE_FIELD_MOVESTATE"}, {22, "NUNITZONE_FIELD_DEADSTATE"}, {23, "NUNITZONE_FIELD_BLOCK"},
          {32, "NUNITZONE_FIELD_CAMP"}, {33, "NUNITZONE_FIELD_COMMUNICATE"}, {34, "NUNITZONE_FIELD_CONTROL"},
          {35, "NUNITSOUL_FIELD_DEATHUNITCLASS", {EDUT_CLASS_COUNT}}, {35, "NUNITLIFE_FIELD_LEVEL", tLiving}, {36, "NUNITLIFE_FIELD_FIGHTJOB", tLiving},
          {37, "NUNITLIFE_FIELD_HEROTYPE"}, {132, "NUNITBUILD_FIELD_ACTIVE", {EDUT_CLASS_BUILD}}}},
        {8, {{"uData", H(6)}},
         {{5, "NUNIT_FIELD_TYPEID"}, {7, "NUNITBUFF_FIELD_TYPE", {EDUT_CLASS_BUFF}}, {15, "NUNITZONE_FIELD_TOWARDS", tMoving},
          {132, "NUNITFIGHT_FIELD_FIGHTERGRADE", {EDUT_CLASS_ROLE, EDUT_CLASS_BUDDY}}, {136, "NUNITSOLDIER_RESERVED", {EDUT_CLASS_SOLDIER}},
          {136, "NUNITROLE_FIELD_PKNUM", {EDUT_CLASS_ROLE}}, {224, "NUNITROLE_FIELD_SCENEID", {EDUT_CLASS_ROLE}}}},
        {8, {{"uData", h(6)}},
         {{17, "NUNITZONE_FIELD_VELOCITY"}, {19, "NUNITZONE_FIELD_HAULEVELOCITY", tMoving}, {58, "NUNITLIFE_FIELD_LUCKPERCRELIEF"},
          {60, "NUNITLIFE_FIELD_LUCKHURTRELIEF"}, {74, "NUNITLIFE_FIELD_PHYDEFBREAKPERC"}, {76, "NUNITLIFE_FIELD_MAGDEFBREAKPERC"}}},
        {10, {{"uData", i4(6)}},
         {{24, "NUNITZONE_FIELD_HP"}, {28, "NUNITZONE_FIELD_MAXHP"}, {38, "NUNITLIFE_FIELD_PHYDEF"}, {42, "NUNITLIFE_FIELD_MAGDEF"}, {46, "NUNITLIFE_FIELD_PHYATK"},
          {50, "NUNITLIFE_FIELD_MAGATK"}, {54, "NUNITLIFE_FIELD_HPRECOVERT"}, {66, "NUNITLIFE_FIELD_PHYDEFBREAK"}, {70, "NUNITLIFE_FIELD_MAGDEFBREAK"},
          {98, "NUNITLIFE_FIELD_ATTACHHURT1", tLiving}, {136, "NUNITBUDDY_FIELD_XP", {EDUT_CLASS_BUDDY}},
          {140, "NUNITMONSTER_FIELD_EXPERIENCE", {EDUT_CLASS_MONSTER}}, {140, "NUNITBUDDY_FIELD_MAXXP", {EDUT_CLASS_BUDDY}},
          {144, "NUNITMONSTER_FIELD_GOLD", {EDUT_CLASS_MONSTER}}}},
        {10, {{"uData", I4(6)}},
         {{15, "NUNITCARD_FIELD_CARDINDEX", {EDUT_CLASS_CARD}}, {62, "NUNITLIFE_FIELD_DAMAGEABSORB"}, {132, "NUNITSUMMON_FIELD_MASTER", {EDUT_CLASS_SUMMON}}}},
        {10, {{"uData", f(6)}}, {{36, "NUNITSOUL_FIELD_LASTTIME", {EDUT_CLASS_COUNT}}}},
        {14, {{"uData_prefix", i4(6)}, {"uData_postfix", i4(10)}},
         {{7, "NUNITCARD_FIELD_CARDID", {EDUT_CLASS_CARD}}, {132, "NUNITMONSTER_FIELD_LOOTASCRIPTION_ID", {EDUT_CLASS_MONSTER}},
          {144, "NUNITBUDDY_FIELD_BUDDYID", {EDUT_CLASS_BUDDY}}}},
        {14, {{"S2DPoint.x", f(6)}, {"S2DPoint.y", f(10)}}, {{7, "NUNITZONE_FIELD_POSITION", tMoving}}},
        {15, {{"eType", B(6)}, {"nValue", I4(7)}, {"nNumber", I4(11)}},
         {{35, "NUNITBOX_FIELD_THINGDATA0", {EDUT_CLASS_BOX}}, {56, "NUNITBOX_FIELD_THINGDATA1"}, {98, "NUNITBOX_FIELD_THINGDATA3", {EDUT_CLASS_BOX}},
          {224, "NUNITBOX_FIELD_THINGDATA9", {EDUT_CLASS_BOX}}}},
        {24, {{"m_tItemID_prefix", i4(6)}, {"m_tItemID_postfix", i4(10)}, {"m_tItemIndex", H(14)}, {"m_uStack", H(16)}, {"m_uBindStatus", B(18)}, {"m_bFlag", B(19)}, {"m_fStartTime", f(20)}},
         {{7, "NUNITITEM_FIELD_ITEMDATA", {EDUT_CLASS_ITEM}}}},
    };
    for (const auto& [nSize, value, tFields] : tCases)
        for (const auto& [nParam, strName, tClasses] : tFields) {
            // The number sent doesn't appear in the table: the reader puts the field's name in its
            // place, under strParamID. The fields of the value are added beside it.
            json expected = {{"nObjid", I4(0)}, {"strParamID", strName}};
            expected.update(value);
            // A one-byte value needs a body of 7 bytes, but is sent first in one of 15, 6 in front
            // and 9 of value. An item needs 24 and gets 24, since the larger size wins.
            const auto strBody = bodyThatTells(std::max<std::size_t>(nSize, 15), {4, 2, nParam});        // values have 9 bytes, or what they need
            const auto expectField = [&](std::optional<int> eUnitClass) {
                // Both lengths must give the same table: the one with the value's full space, and
                // the one cut right behind the bytes that are used. One byte less, and nothing may
                // be delivered.
                expectTable(heardOf(MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, strBody, eUnitClass), expected);
                expectTable(heardOf(MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, strBody.substr(0, nSize), eUnitClass), expected);
                EXPECT_TRUE(heardOf(MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, strBody.substr(0, nSize - 1), eUnitClass).is_null()) << strName;
            };
            // The empty braces stand for an empty optional, a unit that getUnitClass doesn't know.
            // They don't mean class 0.
            if (tClasses.empty()) expectField({});
            for (const int eUnitClass : tClasses) expectField(eUnitClass);
        }
}

// An unknown number must not produce a table with part of its fields: deliver isn't called at all.
// The line printed is compared as well, and an empty one demands silence.
TEST(Socket, dropsFormsThatNobodyKnows) {
    // The numbers lie just beyond the known ones, or below them at -1. Field number 6 exists for
    // no class and is named in the complaint. Number 7 depends on the class: without one there is
    // another complaint, and with a class that has no such field, EDUT_CLASS_PET, there is none.
    // The user protocol writes two bytes at once: a count of 1, then a kind one above PROTO_NAME.
    const struct { int nType; tellingNumber telling; std::optional<int> eUnitClass; const char* strPrinted; } tCases[] = {
        {MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, {4, 1, EMSG_ZO_CL_PETVIEW}, {}, ""},
        {MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, {4, 1, EMSG_ZO_CL_CREATE_OTHER_OBJ}, {}, ""},
        {MCAZ_ZON_CLT_MSG_SKILL_NOTIFY, {7, 4, DT_COUNT + 1}, {}, ""},
        {MCAZ_ZON_CLT_MSG_SKILL_NOTIFY, {7, 4, -1}, {}, ""},
        {MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO, {0, 4, EGAI_ADDUP_MONEY_CONSUME + 1}, {}, ""},
        {MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO, {0, 4, -1}, {}, ""},
        {MZAC_ZON_CLT_USER_PROTOCOL, {5, 2, 1 + 256 * (PROTO_NAME + 1)}, {}, ""},            // one entry, and its kind
        {MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, {4, 2, 6}, {}, "nParamID 6is not exist!"},
        {MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, {4, 2, 7}, {}, "player_attribute is not exist!"},
        {MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, {4, 2, 7}, EDUT_CLASS_PET, ""},
    };
    for (const auto& [nType, telling, eUnitClass, strExpected] : tCases) {
        SCOPED_TRACE(text("message ", nType, ", ", telling.n));
        // Begins empty for each case, since the print callback only appends.
        std::string strPrinted;
        // 60 bytes are well beyond the 23 that a skill message needs and the 12 of an account
        // change, so these are dropped for their form and not for their length.
        EXPECT_TRUE(heardOf(nType, bodyThatTells(60, telling), eUnitClass, &strPrinted).is_null());
        EXPECT_EQ(strPrinted, strExpected);
    }
}
