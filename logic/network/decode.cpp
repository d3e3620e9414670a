#include "logic/network/decode.h"

#include <nlohmann/json.hpp>

nlohmann::json decodeJsonReply(const std::string& strBody) {
    auto body = nlohmann::json::parse(strBody, nullptr, false);
    return body.is_discarded() ? nlohmann::json() : body;
}

nlohmann::json decodePackedReply(packedReply, const std::string&) { return {}; }
