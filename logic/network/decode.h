#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

// Which replies may come as Protocol Buffers messages.
enum class packedReply { none, login, battle };

// A reply's body as one tree, whatever form it came in. A body that can't be read gives an empty tree.
nlohmann::json decodeJsonReply(const std::string& strBody);
nlohmann::json decodePackedReply(packedReply ePacked, const std::string& strBody);
// The other way round, for the server.
std::string encodePackedReply(packedReply ePacked, const nlohmann::json& reply);
