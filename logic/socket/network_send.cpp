#include "logic/socket/network_send.h"

#include "logic/globals.h"
#include "logic/text/text.h"

#include <limits>

void sendNetMessage(int nType, std::string_view strLayout, std::span<const messageValue> tValues) {
    constexpr int nLoginServer = 6, nOtherServer = 3;
    std::string strBody;
    writeFields(strBody, strLayout, tValues);
    if (strBody.size() > std::numeric_limits<std::int16_t>::max()) return print(text("msg size error! message ", nType, " has ", strBody.size(), " bytes"));
    std::string strMessage;
    const messageValue tHead[] = {0, strBody.size(), nType, isLoginMessage(nType) ? nLoginServer : nOtherServer, 0, 0};
    writeFields(strMessage, st_msg_head, tHead);
    gHost->engine.send_net_msg(strMessage + strBody);
}

platformWidths choice_Platform(int nPlatformID) {
    switch (nPlatformID) {
        case 1: return {65, 1};
        case 5: return {129, 1};
        case 9:
        case 19: return {33, 65};
        default: return {65, 65};
    }
}

void Send_MSG_C2L_ACCOUNT_VER_REQ(int nVerifyMode, int nPlatformID, int nGroupID, int nDeviceType, std::string_view szAccountName, std::string_view szAccountPwd) {
    constexpr int nTexts = 130;
    const auto [nName, nPwd] = choice_Platform(nPlatformID);
    const messageValue tValues[] = {nVerifyMode, nPlatformID, nGroupID, nDeviceType, szAccountName, szAccountPwd};
    sendNetMessage(MSG_C2L_ACCOUNT_VER_REQ, text("nVerifyMode i1, nPlatformID i1, nGroupID i2, nDeviceType i1, szAccountName c", nName, ", szAccountPwd c", nPwd, ", x", nTexts - nName - nPwd), tValues);
}

void Send_MCAZ_CLT_ZON_MSG_SKILL_REPORT(std::uint32_t nObjectID, int nSkill, int eDestType, messageValue uDest, messageValue uParam) {
    constexpr std::string_view tDests[] = {"uDest I4, uParam I4", "uDest f, uParam f", "uDest I4, uParam I4", "uDest f, uParam I4", "uDest I4, uParam I4"};
    if (eDestType < DT_OBJ || eDestType > DT_SELF) return print(text("error! no skill is aimed at ", eDestType));
    const messageValue tValues[] = {nObjectID, nSkill, eDestType, uDest, uParam};
    sendNetMessage(MCAZ_CLT_ZON_MSG_SKILL_REPORT, text("nObjectID I4, nSkill H, eDestType i4, ", tDests[eDestType]), tValues);
}

void Send_MCAZ_CLT_ZON_HURDLE_OPT_REQ(int eReqType, int nBrickID, int nHurdleId, int ResUseFlag, bool bSuccess, int nFightEvaluate) {
    const messageValue tValues[] = {eReqType, nBrickID, nHurdleId, ResUseFlag, bSuccess, nFightEvaluate};
    sendNetMessage(MCAZ_CLT_ZON_HURDLE_OPT_REQ, "eReqType i4, nBrickID H, nHurdleId H, ResUseFlag B, bSuccess B, nFightEvaluate B", tValues);
}

// The later half of the target's id goes first.
void Send_MCAZ_CLT_ZON_PVP_OPT_REQ(int nOptType, int pvpid, std::uint32_t idPrefix, std::uint32_t idPostfix, int nRankNum, int ResUseFlag, bool bSuccess, int nFightEvaluate) {
    for (int i = 0; i < 2; ++i) print(text("targetid", idPrefix, idPostfix, ResUseFlag, bSuccess ? "true" : "false", nFightEvaluate));
    const messageValue tValues[] = {nOptType, pvpid, idPostfix, idPrefix, nRankNum, ResUseFlag, bSuccess, nFightEvaluate};
    sendNetMessage(MCAZ_CLT_ZON_PVP_OPT_REQ, "nOptType B, pvpid B, idPostfix I4, idPrefix I4, nRankNum H, ResUseFlag B, bSuccess B, nFightEvaluate B", tValues);
}

void Send_MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ(int eReqType, std::uint32_t nObjID) {
    const messageValue tValues[] = {eReqType, nObjID};
    sendNetMessage(MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ, "eReqType i4, nObjID I4", tValues);
    print("MCAZ_ZON_CLT_FIGHTER_GRADE_OPT_REQ success!");
}

void Send_MCAZ_CLT_ZON_INTENSIFY(int eIntensifyType, int eEquipContainer, int nEquipPos, const std::vector<int>& vMaterialPos) {
    std::vector<messageValue> tValues{eIntensifyType, eEquipContainer, nEquipPos, vMaterialPos.size()};
    std::string strLayout = "eIntensifyType i4, eEquipContainer i4, nEquipPos H, nCount H";
    for (const int nPos : vMaterialPos) tValues.emplace_back(nPos), strLayout += ", nPos H";
    sendNetMessage(MCAZ_CLT_ZON_INTENSIFY, strLayout, tValues);
}

void Send_MCAZ_CLT_ZON_FORMULAPRODUCE(int EContainerType, int nTargetPos, int m_FormulaID, bool bCanUseMoney) {
    const messageValue tValues[] = {EContainerType, nTargetPos, m_FormulaID, bCanUseMoney};
    sendNetMessage(MCAZ_CLT_ZON_FORMULAPRODUCE, "EContainerType i4, nTargetPos H, m_FormulaID H, bCanUseMoney b", tValues);
}
