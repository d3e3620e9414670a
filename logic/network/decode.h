#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

// Which replies may come as Protocol Buffers messages.
enum class packedReply { none, login, battle };

// A reply's body as one tree, whatever form it came in. A body that can't be read gives an empty tree.
nlohmann::json decodeJsonReply(const std::string& strBody);
nlohmann::json decodePackedReply(packedReply ePacked, const std::string& strBody);
// The same packed reply without the session's key, for who looks at it later. Empty for one that can't be read.
std::string withoutSession(packedReply ePacked, const std::string& strBody);
// The other way round, for the server.
std::string encodePackedReply(packedReply ePacked, const nlohmann::json& reply);
