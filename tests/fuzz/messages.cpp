/*
 * Feeds arbitrary bytes to the packet reader and looks for crashes. Each input becomes one message
 * with a valid head, which is read alone and then twice inside a cache block. Whatever the reader
 * delivers must be a JSON object, or the run aborts.
 */
#include "logic/socket/network_common.h"
#include "logic/socket/network_messages.h"
#include "logic/socket/network_msg_define.h"
#include "logic/socket/network_reader.h"

#include <nlohmann/json.hpp>
#include <vector>

// Any bytes as the body of a message that the game knows, alone and twice in a cache block. The first byte chooses the message.

static std::vector<int> getTypes() {
    // These are taken whether or not they have a layout; the loop below adds only types that have
    // one.
    std::vector<int> tTypes{MCAZ_ZON_CLT_MSG_PARAM_CHUNK_NOTIFY, MCAZ_ZON_CLT_MSG_SKILL_NOTIFY, MCAZ_ZON_CLT_GAME_ACCOUNT_CHG_PRO, MCAZ_ZON_CLT_CUSTOM_WORD,
                            MCAZ_ZON_CLT_MSG_BUFF_NOTIFY, MCAZ_ZON_CLT_TASK_FLAG_INIT, MCAZ_ZON_CLT_MSG_PARAM_CHANGE_NOTIFY, MZAC_ZON_CLT_USER_PROTOCOL};
    for (int nType = MSG_C2L_ACCOUNT_VER_REQ; nType <= MESSAGE_CLIENT_CLIENT_RST; ++nType)
        if (getMessageLayout(nType)) tTypes.push_back(nType);
    return tTypes;
}

// The head carries the true size of the body, so the bytes of the input get past it to the reading
// of the body itself.
static std::string packet(int nType, const std::string& strBody) {
    std::string strPacket;
    const messageValue tHead[] = {0, strBody.size(), nType, 3, 0, 0};
    writeFields(strPacket, st_msg_head, tHead);
    return strPacket + strBody;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* pData, std::size_t nSize) {
    static const auto tTypes = getTypes();
    if (nSize == 0) return 0;
    // The list is never empty, so the remainder is always a valid index.
    const int nType = tTypes[pData[0] % tTypes.size()];
    std::string strBody(reinterpret_cast<const char*>(pData) + 1, nSize - 1);
    // Below 200, a message with a layout is cut or filled with zero bytes to its head and its
    // records, at least one, so that many inputs have a fitting length. From 200 on the length
    // stays as it came, to try short and overlong bodies.
    if (const auto* pLayout = getMessageLayout(nType); pLayout && pData[0] < 200)   // the others have any length
        strBody.resize(get_msg_format_size(pLayout->strHead) + std::max(pLayout->nRecords, 1) * get_msg_format_size(pLayout->strRecord));

    // The abort is what the fuzzer sees as a failure. Unit classes follow from the id, so id 35 is
    // of class 3 and many classes get their turn.
    const packetReader reader{.deliver = [](int, nlohmann::json& table) { if (!table.is_object()) std::abort(); }, .print = [](std::string_view) {}, .getUnitClass = [](std::int64_t nObjid) { return static_cast<int>(nObjid % 16); }};
    reader.read(packet(nType, strBody));
    std::string strBlock;
    // Each entry has 4 bytes in front of its body, two for the type and two for the length. A body
    // of 10 bytes gives a block size of 28.
    const messageValue tBlock[] = {2 * (strBody.size() + 4)}, tOne[] = {nType, strBody.size()};
    writeFields(strBlock, "nSize i2", tBlock);
    for (int i = 0; i < 2; ++i) writeFields(strBlock, "nType i2, nLength i2", tOne), strBlock += strBody;
    reader.read(packet(MCAZ_ZON_CLT_MSG_SYN_CACHEBLOCK_NOTIFY, strBlock));
    return 0;
}
