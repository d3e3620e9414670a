#include "logic/network/reply.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

namespace {
template <class T> std::optional<T> parsed(std::string_view text) {
    T n{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), n);
    if (error == std::errc{} && end == text.data() + text.size()) return n;
    return {};
}
}

replyView replyView::operator[](std::string_view key) const {
    if (!value || !value->is_object()) return {};
    const auto found = value->find(key);
    return found == value->end() || found->is_null() ? replyView() : replyView(*found);
}
std::optional<std::int64_t> replyView::number() const {
    if (value && value->is_number_integer()) return value->get<std::int64_t>();
    if (value && value->is_string()) if (const auto n = parsed<std::int64_t>(value->get_ref<const std::string&>())) return n;
    const auto f = fraction();
    if (f && std::trunc(*f) == *f && std::fabs(*f) < 0x1p63) return static_cast<std::int64_t>(*f);
    return {};
}
std::optional<double> replyView::fraction() const {
    if (value && value->is_number()) return value->get<double>();
    if (value && value->is_string()) return parsed<double>(value->get_ref<const std::string&>());
    return {};
}
std::string replyView::text() const {
    if (!value) return {};
    return value->is_string() ? value->get<std::string>() : value->dump();
}
std::vector<replyView> replyView::list() const {
    std::vector<replyView> all;
    if (isRecord() || (value && value->is_array())) for (const auto& element : *value) all.emplace_back(element);
    return all;
}
std::vector<std::pair<std::string, replyView>> replyView::fields() const {
    std::vector<std::pair<std::string, replyView>> all;
    if (isRecord()) for (const auto& [key, element] : value->items()) all.emplace_back(key, element);
    return all;
}
bool replyView::isRecord() const { return value && value->is_object(); }
