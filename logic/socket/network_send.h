#pragma once
#include "logic/socket/network_common.h"
#include "logic/socket/network_msg_define.h"

#include <algorithm>
#include <array>
#include <vector>

// Requests over the socket. Nothing in this version sends any:
//     Send_MCAZ_CLT_ZON_BUY_SECRET_ITEM(nShopType, nItemIndex, nCount);
// A new one needs its id and a row here.

// Packs header and body and hands them to the app. One that its header can't measure isn't sent.
void sendNetMessage(int nType, std::string_view strLayout, std::span<const messageValue> tValues);

template <std::size_t N> struct layoutText {
    consteval layoutText(const char (&str)[N]) { std::copy_n(str, N, tChars.begin()); }
    constexpr operator std::string_view() const { return {tChars.data(), N - 1}; }
    std::array<char, N> tChars{};
};
template <layoutText layout> struct request {
    int nType;
    template <class... Value> void operator()(const Value&... values) const {
        static_assert(sizeof...(values) == countValues(layout), "a value for each field of the layout");
        const std::array<messageValue, sizeof...(values)> tValues{messageValue(values)...};
        sendNetMessage(nType, layout, tValues);
    }
};

// ---- Login server

// The widths of the two texts depend on the platform; the rest of the 135 bytes is zero.
struct platformWidths { int szAccountName, szAccountPwd; };
platformWidths choice_Platform(int nPlatformID);
void Send_MSG_C2L_ACCOUNT_VER_REQ(int nVerifyMode, int nPlatformID, int nGroupID, int nDeviceType, std::string_view szAccountName, std::string_view szAccountPwd);
inline constexpr request<"szAccountNickName c25"> Send_MSG_C2L_CREATE_NICK{MSG_C2L_CREATE_NICK};
inline constexpr request<"nOccupation B"> Send_MSG_C2L_CREATE_ROLE{MSG_C2L_CREATE_ROLE};
inline constexpr request<"nPlayerID I8"> Send_MSG_C2L_ENTER_GAME{MSG_C2L_ENTER_GAME};
inline constexpr request<"nPlayerID I8, eOperator B"> Send_MSG_C2L_ROLE_OPERATOR{MSG_C2L_ROLE_OPERATOR};
inline constexpr request<"szData c1004"> Send_MSG_C2L_AU_PACK{MSG_C2L_AU_PACK};
inline constexpr request<"szAccountName c65, nGroupID H, szOrder c65, nPackCount B, nPackIndex B, x2, szPack c513">
    Send_MSG_C2L_ORDER_CHECK_REQ{MSG_C2L_ORDER_CHECK_REQ};
inline constexpr request<"m_nAccountID I8, m_szDeviceID c48, m_szOSVersion c24, m_szDeviceType c24, m_szDeviceIMEI c32, m_szChannelName c24, "
                         "m_szIDFA c48">
    Send_MSG_C2L_SCRIBE_INFO_INIT{MSG_C2L_SCRIBE_INFO_INIT};
inline constexpr request<"nState B"> Send_MSG_C2L_ANTI_ADDICTION_STATE{MSG_C2L_ANTI_ADDICTION_STATE};
inline constexpr request<"nLoginKey_prefix i4, nLoginKey_postfix i4"> Send_MSG_C2L_ACCOUNT_RE_LOGIN{MSG_C2L_ACCOUNT_RE_LOGIN};

// ---- Zone server, friend service and connection test

void Send_MCAZ_CLT_ZON_MSG_SKILL_REPORT(std::uint32_t nObjectID, int nSkill, int eDestType, messageValue uDest, messageValue uParam);
void Send_MCAZ_CLT_ZON_PVP_OPT_REQ(int nOptType, int pvpid, std::uint32_t idPrefix, std::uint32_t idPostfix, int nRankNum, int ResUseFlag, bool bSuccess, int nFightEvaluate);
void Send_MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ(int eReqType, std::uint32_t nObjID);
void Send_MCAZ_CLT_ZON_INTENSIFY(int eIntensifyType, int eEquipContainer, int nEquipPos, const std::vector<int>& vMaterialPos);
void Send_MCAZ_CLT_ZON_HURDLE_OPT_REQ(int eReqType, int nBrickID, int nHurdleId, int ResUseFlag, bool bSuccess, int nFightEvaluate);
inline constexpr request<"nObjectID I4, uCurrPos_fx f, uCurrPos_fy f, uRemotePos_fx f, uRemotePos_fy f, nNoticeFlag B">
    Send_MCAZ_CLT_ZON_MSG_POS_REPORT{MCAZ_CLT_ZON_MSG_POS_REPORT};
inline constexpr request<"nObjID I4, nSkillOptType B, nSkillID H"> Send_MCAZ_CLT_ZON_SKILL_OPERATE{MCAZ_CLT_ZON_SKILL_OPERATE};
inline constexpr request<"nTriggerID H, bEoL B"> Send_MCAZ_CLT_ZON_MSG_TRIGGER_REPORT{MCAZ_CLT_ZON_MSG_TRIGGER_REPORT};
inline constexpr request<"nObjectID I4, ePlan i4, nSkill H, eSys i4, nDestID I4"> Send_MCAZ_CLT_ZON_MSG_PLAN_REPORT{MCAZ_CLT_ZON_MSG_PLAN_REPORT};
inline constexpr request<"nTowardsRadian H"> Send_MCAZ_CLT_ZON_MSG_TOWARDS_REPORT{MCAZ_CLT_ZON_MSG_TOWARDS_REPORT};
inline constexpr request<"nDrawType i4, nDrawGrade i4"> Send_MCAZ_CLT_ZON_DRAW_REQ{MCAZ_CLT_ZON_DRAW_REQ};
inline constexpr request<"optObjID H, optType i4, optPlusData i4"> Send_MCAZ_CLT_ZON_BENCHSIT_FORMAT_REQ{MCAZ_CLT_ZON_BENCHSIT_FORMAT_REQ};
inline constexpr request<"nObjID I4, eRoleReviveType B"> Send_MCAZ_CLT_ZON_ROLE_REVIVIE_REPORT{MCAZ_CLT_ZON_ROLE_REVIVIE_REPORT};
inline constexpr request<"m_nSize B"> Send_MCAZ_CLT_ZON_ITEM_INCCONTAINER{MCAZ_CLT_ZON_ITEM_INCCONTAINER};
inline constexpr request<"m_nType B"> Send_MCAZ_CLT_ZON_SCENE_KICK_EXIT{MCAZ_CLT_ZON_SCENE_KICK_EXIT};
inline constexpr request<"m_eContainerDes i4, m_eContainerSou i4, m_tItemPosDes H, m_tItemPosSou H, m_nNum b">
    Send_MCAZ_CLT_ZON_MSG_MOVEITEM{MCAZ_CLT_ZON_MSG_MOVEITEM};
inline constexpr request<"m_eType i4, m_tPos H, eDestType i4, uDest I8"> Send_MCAZ_CLT_ZON_MSG_USEITEM{MCAZ_CLT_ZON_MSG_USEITEM};
inline constexpr request<"m_eType i4, m_tPos H"> Send_MCAZ_CLT_ZON_MSG_DELETEITEM{MCAZ_CLT_ZON_MSG_DELETEITEM};
inline constexpr request<"nNpcObjID I4"> Send_MCAZ_CLT_ZON_REQ_NPC_CHAT{MCAZ_CLT_ZON_REQ_NPC_CHAT};
inline constexpr request<"nItemPos H, nPlusData H"> Send_MCAZ_CLT_ZON_BUY_ITEM{MCAZ_CLT_ZON_BUY_ITEM};
inline constexpr request<"nItemPos H, nPlusData H"> Send_MCAZ_CLT_ZON_SALE_ITEM{MCAZ_CLT_ZON_SALE_ITEM};
inline constexpr request<"nChgOccType B, nChgOccOrAdvance B"> Send_MCAZ_CLT_ZON_CHG_OCCUPATION{MCAZ_CLT_ZON_CHG_OCCUPATION};
inline constexpr request<"nDestID I4, nActionID I4"> Send_MCAZ_CLT_ZON_MSG_ACTION_REQ{MCAZ_CLT_ZON_MSG_ACTION_REQ};
inline constexpr request<"nTeleportID H"> Send_MCAZ_CLT_ZON_JUMP_SCENE{MCAZ_CLT_ZON_JUMP_SCENE};
inline constexpr request<"m_eOptType i4, m_mailIDPrefix I4, m_mailIDPostfix I4"> Send_MCAZ_CLT_ZON_OPT_REQ{MCAZ_CLT_ZON_OPT_REQ};
inline constexpr request<"objectID I4, type B"> Send_MCAZ_CLT_ZON_UPGRADE_REPORT{MCAZ_CLT_ZON_UPGRADE_REPORT};
inline constexpr request<"m_bCancal b"> Send_MCAZ_CLT_ZON_STARTINTENSIFY{MCAZ_CLT_ZON_STARTINTENSIFY};
inline constexpr request<"nGemPos1 H, nGemPos2 H, nGemPos3 H, nMaterialPos H"> Send_MCAZ_CLT_ZON_COMPOSS{MCAZ_CLT_ZON_COMPOSS};
void Send_MCAZ_CLT_ZON_FORMULAPRODUCE(int EContainerType, int nTargetPos, int m_FormulaID, bool bCanUseMoney);
inline constexpr request<"optObjID_prefix I4, optObjID_postfix i4, optType i4, optPlusData i4"> Send_MCAZ_CLT_ZON_DEMON_OPT_REQ{MCAZ_CLT_ZON_DEMON_OPT_REQ};
inline constexpr request<"eFormatType i4, nCount B, vPairPos_1 B, vPairPos_2 B, vPairPos_3 B, vPairPos_4 B, vPairPos_5 B, nFighterType_1 H, "
                         "nFighterType_2 H, nFighterType_3 H, nFighterType_4 H, nFighterType_5 H">
    Send_MCAZ_CLT_ZON_FIGHT_FORMAT_CHG_REQ{MCAZ_CLT_ZON_FIGHT_FORMAT_CHG_REQ};
inline constexpr request<"optObjID I4, optType i4, optPlusData i4"> Send_MCAZ_CLT_ZON_TASK_OPT_REQ{MCAZ_CLT_ZON_TASK_OPT_REQ};
inline constexpr request<"nAccountID_prefix i4, nAccountID_postfix i4"> Send_MSG_Cl2Af_ADD_FRIEND{MSG_Cl2Af_ADD_FRIEND};
inline constexpr request<"nAccountID_prefix i4, nAccountID_postfix i4, bReply B"> Send_MSG_Cl2Af_REPLAY_FRIEND{MSG_Cl2Af_REPLAY_FRIEND};
inline constexpr request<"nAccountID_prefix i4, nAccountID_postfix i4"> Send_MSG_Cl2Af_DEL_FRIEND{MSG_Cl2Af_DEL_FRIEND};
inline constexpr request<"szAccountNick c25"> Send_MSG_Cl2Af_QUERY_ACCOUNT{MSG_Cl2Af_QUERY_ACCOUNT};
inline constexpr request<"nShopType B, nItemIndex B, nCount H"> Send_MCAZ_CLT_ZON_BUY_SECRET_ITEM{MCAZ_CLT_ZON_BUY_SECRET_ITEM};
inline constexpr request<"nShopType B"> Send_MCAZ_CLT_ZON_REFRESH_SECRET_SHOP{MCAZ_CLT_ZON_REFRESH_SECRET_SHOP};
inline constexpr request<"nZoneType H"> Send_MCAZ_ZON_CLT_CARD_OPT_REQ{MCAZ_ZON_CLT_CARD_OPT_REQ};
inline constexpr request<"nSeconds f"> Send_SERVICE_MESSAGE_PING{SERVICE_MESSAGE_PING};
inline constexpr request<"optObjID I4, optType i4, optPlusData i4"> Send_MCAZ_CLT_ZON_ACTIVITY_OPT_REQ{MCAZ_CLT_ZON_ACTIVITY_OPT_REQ};
