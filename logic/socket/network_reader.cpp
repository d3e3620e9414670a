#include "logic/socket/network_reader.h"

#include "logic/socket/network_common.h"
#include "logic/socket/network_messages.h"
#include "logic/socket/network_msg_define.h"
#include "logic/text/text.h"

#include <algorithm>
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace {

// The fields at the start of a body, as far as they are there.
json headOf(std::string_view strBody, std::string_view strLayout) {
    json head = json::object();
    return readFields(strBody, strLayout, head) ? head : json();
}

// Bodies that tell their own form, and the fields that tell it.
constexpr messageLayout tTelling[] = {
    {MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, "nObjectID i4, nChunkType B, bIsMainRole B"},
    {MCAZ_ZON_CLT_MSG_SKILL_NOTIFY, "nObjid I4, nSkill H, skillLevel_or_nCount B, eDestType i4"},
    {MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO, "eType i4"},
    {MCAZ_ZON_CLT_CUSTOM_WORD, "nTitleID I4, nWordUI B, nWordID I4, nLen H"},
    {MCAZ_ZON_CLT_MSG_BUFF_NOTIFY, "nNowTime I8, nObjid I4, nOtp B, nCount B"},
    {MCAZ_ZON_CLT_TASK_FLAG_INIT, "nPlayerID_prefix i4, nPlayerID_postfix i4, nStartPos H, nCount H"},
};

// Numbered fields. They are only named when their bytes are there; else the size alone tells that they aren't.
template <class Names> std::string repeated(int nCount, int nSize, std::size_t nBytes, Names namesOf) {
    if (nBytes != static_cast<std::size_t>(nCount * nSize)) return text("x", nCount * nSize);
    std::string strFields;
    for (int i = 1; i <= nCount; ++i) strFields += text(i > 1 ? ", " : "", namesOf(i));
    return strFields;
}

// What follows these fields in the nBytes behind them; none for a form that nobody knows.
std::optional<std::string> getRest(int nType, const json& head, std::size_t nBytes) {
    const auto n = [&](const char* strField) { return head[strField].get<int>(); };
    const auto known = [](std::string_view strLayout, std::string_view strEnd = "") { return strLayout.empty() ? std::nullopt : std::optional(text(strLayout, strEnd)); };
    switch (nType) {
        case MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY: return known(getUnitLayout(n("bIsMainRole") == 1 ? int(EMSG_ZO_CL_CREATE_MAIN_ROLE) : n("nChunkType")));
        case MCAZ_ZON_CLT_MSG_SKILL_NOTIFY: return known(getDestLayout(n("eDestType")), ", Result i4");
        case MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO: return known(getAccountLayout(n("eType")));
        case MCAZ_ZON_CLT_CUSTOM_WORD: return text("szData c", n("nLen") + 1);
        case MCAZ_ZON_CLT_MSG_BUFF_NOTIFY:
            return repeated(n("nCount"), 15, nBytes, [](int i) { return text("aBuff", i, "_objid I4, aBuff", i, "_bufftype H, aBuff", i, "_level B, aBuff", i, "_timeout I8"); });
        case MCAZ_ZON_CLT_TASK_FLAG_INIT: return repeated(n("nCount") / 8, 1, nBytes, [](int i) { return text("aDataInfo", i, " B"); });
        default: return {};
    }
}

} // namespace

void packetReader::read(std::string_view strPacket) const {
    const auto head = headOf(strPacket, st_msg_head);
    if (head.is_null()) return;
    const int nType = head["MessageType"];
    if (nType == MCAZ_ZON_CLT_MSG_SYN_CACHEBLOCK_NOTIFY) return process_cacheblock_msg(head["ByteSize"], strPacket.substr(MESSAGE_HEAD_SIZE));
    handle_net_msg(nType, strPacket.substr(MESSAGE_HEAD_SIZE));
}

void packetReader::process_cacheblock_msg(int nByteSize, std::string_view strPacket) const {
    const auto block = headOf(strPacket, "nSize i2");
    if (block.is_null()) return;
    if (block["nSize"] != nByteSize - 2) return print("cacheblock 有丢失！");
    for (strPacket.remove_prefix(2); strPacket.size() >= 4;) {
        const auto head = headOf(strPacket, "nType i2, nLength i2");
        strPacket.remove_prefix(4);
        const int nType = head["nType"], nLength = head["nLength"];
        if (nType == 0 && nLength == 0) return print("cacheblock prase over!");
        if (nLength < 0) return;
        const auto strBody = strPacket.substr(0, static_cast<std::size_t>(nLength));
        strPacket.remove_prefix(strBody.size());
        handle_net_msg(nType, strBody);
    }
}

bool packetReader::check(std::string_view strLayout, std::size_t nExpected, std::size_t nBytes, int nType) const {
    const auto strError = check_msg_body_format(strLayout, nExpected, nBytes, nType);
    if (!strError.empty()) print(strError);
    return strError.empty();
}

void packetReader::handle_net_msg(int nType, std::string_view strBody) const {
    if (nType == MZAC_ZON_CLT_USER_PROTOCOL) return readUserProtocol(nType, strBody);
    if (nType == MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY) return readParamChange(nType, strBody);
    const auto* pLayout = getMessageLayout(nType);
    if (pLayout && !pLayout->strRecord.empty()) return readList(*pLayout, strBody);
    const auto strLayout = pLayout ? std::string(pLayout->strHead) : chooseLayout(nType, strBody);
    if (strLayout.empty() || !check(strLayout, get_msg_format_size(strLayout), strBody.size(), nType)) return;
    json msgParamTable = json::object();
    readFields(strBody, strLayout, msgParamTable);
    deliver(nType, msgParamTable);
}

// Bytes behind the last record don't matter.
void packetReader::readList(const messageLayout& layout, std::string_view strBody) const {
    json msgParamTable = json::object();
    const auto nBytes = strBody.size(), nHead = get_msg_format_size(layout.strHead);
    const bool bHead = readFields(strBody, layout.strHead, msgParamTable);
    const auto nCount = static_cast<std::size_t>(std::max(layout.nRecords > 0 ? layout.nRecords : bHead ? msgParamTable["nCount"].get<int>() : 0, 0));
    const auto nNeeded = nHead + nCount * get_msg_format_size(layout.strRecord);
    if (nBytes < nNeeded) return void(check(layout.strHead, nNeeded, nBytes, layout.nType));

    const auto nIndex = msgParamTable.size() + 2;
    for (std::size_t i = 0; i < nCount; ++i) readFields(strBody, layout.strRecord, msgParamTable[std::to_string(nIndex + i)]);
    msgParamTable["Index"] = nIndex;
    deliver(layout.nType, msgParamTable);
}

// Values that the game's designers define freely, each in a place of its own. The last one may end with its value.
void packetReader::readUserProtocol(int nType, std::string_view strBody) const {
    constexpr std::string_view strHead = "protoid I4, prototype B, protocount B";
    constexpr std::size_t nPlace = 51;
    const auto nBytes = strBody.size();
    json msgParamTable = json::object();
    if (!readFields(strBody, strHead, msgParamTable)) return void(check(strHead, get_msg_format_size(strHead), nBytes, nType));
    const int nCount = msgParamTable["protocount"], nIndex = 5;
    for (int i = 0; i < nCount; ++i) {
        auto strValue = strBody.substr(std::min(strBody.size(), i * nPlace));
        const auto strLayout = strValue.empty() ? std::nullopt : getProtocolLayout(static_cast<unsigned char>(strValue[0]));
        auto& record = msgParamTable[std::to_string(nIndex + i)];
        if (!strLayout || !readFields(strValue, "key B", record) || !readFields(strValue, *strLayout, record)) return;
    }
    msgParamTable["Index"] = nIndex;
    deliver(nType, msgParamTable);
}

void packetReader::readParamChange(int nType, std::string_view strBody) const {
    constexpr std::string_view strHead = "nObjid I4, nParamID H";
    const auto nBytes = strBody.size();
    json msgParamTable = json::object();
    if (!readFields(strBody, strHead, msgParamTable)) return void(check(strHead, get_msg_format_size(strHead), nBytes, nType));
    const int nParamId = msgParamTable["nParamID"];
    const auto eClass = getUnitClass ? getUnitClass(msgParamTable["nObjid"]) : std::nullopt;
    const auto parameter = getUnitParameter(nParamId, eClass);
    if (!parameter.bKnown) return print(text("nParamID ", nParamId, "is not exist!"));
    if (parameter.bShared && !eClass) return print("player_attribute is not exist!");
    if (parameter.strValue.empty()) return;
    msgParamTable.erase("nParamID");
    msgParamTable["strParamID"] = parameter.strField;
    if (readFields(strBody, parameter.strValue, msgParamTable)) deliver(nType, msgParamTable);
}

// The layout of this very body; empty when it can't be read.
std::string packetReader::chooseLayout(int nType, std::string_view strBody) const {
    const auto* pHead = std::ranges::find(tTelling, nType, &messageLayout::nType);
    if (pHead == std::end(tTelling)) return "";
    const auto head = headOf(strBody, pHead->strHead);
    const auto nHead = get_msg_format_size(pHead->strHead);
    if (head.is_null()) return check(pHead->strHead, nHead, strBody.size(), nType), "";
    const auto strRest = getRest(nType, head, strBody.size() - nHead);
    return !strRest ? "" : strRest->empty() ? std::string(pHead->strHead) : text(pHead->strHead, ", ", *strRest);
}
