/*
 * Gives lenient access to JSON values: a wrong type or a missing key yields an empty view, text or
 * optional instead of an exception. The numeric readers build on each other, readNumber on serial
 * and both on fraction.
 */
#include "logic/network/reply.h"

#include "logic/text/split_string.h"

#include <cmath>
#include <nlohmann/json.hpp>

replyView replyView::operator[](std::string_view key) const {
    if (!value || !value->is_object()) return {};
    const auto found = value->find(key);
    return found == value->end() || found->is_null() ? replyView() : replyView(*found);
}
std::optional<std::int64_t> replyView::serial() const {
    // From 2^63 on an unsigned value would turn negative in std::int64_t.
    if (value && value->is_number_unsigned() && value->get<std::uint64_t>() >= 1ull << 63) return {};
    if (value && value->is_number_integer()) return value->get<std::int64_t>();
    // Tried as an integer first, because a double would turn "9007199254740993" into
    // 9007199254740992.
    if (value && value->is_string()) if (const auto n = toNumber<std::int64_t>(value->get_ref<const std::string&>())) return n;
    const auto f = fraction();
    // Takes 12.0 as 12 but refuses 12.5; the bound keeps the cast defined.
    if (f && std::trunc(*f) == *f && std::fabs(*f) < 0x1p63) return static_cast<std::int64_t>(*f);
    return {};
}
std::optional<std::int64_t> replyView::readNumber() const {
    if (const auto n = serial()) return n;
    constexpr double nMost = nMostQuantity;
    const auto f = fraction();
    // Quantities may be inexact: 12.7 becomes 12, and huge ones stop at nMostQuantity.
    return f ? std::optional(static_cast<std::int64_t>(std::clamp(*f, -nMost, nMost))) : std::nullopt;
}
std::optional<double> replyView::fraction() const {
    std::optional<double> f;
    if (value && value->is_number()) f = value->get<double>();
    else if (value && value->is_string()) f = toNumber<double>(value->get_ref<const std::string&>());
    return f && std::isfinite(*f) ? f : std::nullopt;
}
std::string replyView::text() const {
    if (!value || value->is_structured() || value->is_null()) return {};
    return value->is_string() ? value->get<std::string>() : value->dump();
}
std::vector<replyView> replyView::list() const {
    std::vector<replyView> all;
    // A record counts as a list of its values, without the keys.
    if (isRecord() || (value && value->is_array())) for (const auto& element : *value) all.emplace_back(element);
    return all;
}
std::vector<std::pair<std::string, replyView>> replyView::fields() const {
    std::vector<std::pair<std::string, replyView>> all;
    if (isRecord()) for (const auto& [key, element] : value->items()) all.emplace_back(key, element);
    return all;
}
bool replyView::isRecord() const { return value && value->is_object(); }
