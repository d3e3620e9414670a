#pragma once
#include <cstdint>

// Serials that the server gives out. 0 names none. They are whole 64-bit numbers from the reply to the request.
enum class equipId : std::int64_t { none = 0 };
enum class mailId : std::int64_t { none = 0 };
enum class userId : std::int64_t { none = 0 };

// A guild's short id is its number on its own server; the server also wants the server id, above the low 48 bits.
inline constexpr std::int64_t shortGangId(std::int64_t nFullId) { return nFullId & 0xffff'ffff'ffff; }
inline constexpr std::int64_t fullGangId(std::int64_t nShortId, int nServerId) { return nShortId == 0 ? 0 : (static_cast<std::int64_t>(nServerId) << 48) | nShortId; }
