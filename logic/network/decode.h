#pragma once
#include "logic/network/network.h"

// A reply's body as one tree, whatever form it came in. Text that can't be read gives an empty tree.
nlohmann::json decodeJsonReply(const std::string& strBody);
nlohmann::json decodePackedReply(packedReply ePacked, const std::string& strBody);
