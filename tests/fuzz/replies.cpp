#include "logic/network/decode.h"
#include "logic/network/reply.h"

#include <nlohmann/json.hpp>

// Any bytes as a reply, in each of its forms, and every question that a reader could ask of it.

static void askEverything(const replyView& view, int nDepth) {
    view.number();
    view.fraction();
    view.text();
    view["Code"];
    if (nDepth == 0) return;
    for (const auto& entry : view.list()) askEverything(entry, nDepth - 1);
    for (const auto& [strKey, field] : view.fields()) askEverything(field, nDepth - 1);
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* pData, std::size_t nSize) {
    const std::string strBody(reinterpret_cast<const char*>(pData), nSize);
    const auto json = decodeJsonReply(strBody);
    askEverything(replyView(json), 4);
    for (const auto ePacked : {packedReply::login, packedReply::battle}) {
        const auto reply = decodePackedReply(ePacked, strBody);
        askEverything(replyView(reply), 4);
        if (json.is_object()) try {
            decodePackedReply(ePacked, encodePackedReply(ePacked, json));
        } catch (const nlohmann::json::exception&) {       // a server's mistake, in what it would send
        }
    }
    return 0;
}
