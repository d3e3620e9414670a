/*
 * Reads the body of a request into a map of fields and hands them out as text or numbers. The
 * fields are copied, so the body may go once the call is built, but the views that text returns
 * last only as long as the call.
 */
#pragma once
#include "logic/text/result_codes.h"
#include "logic/text/split_string.h"

#include <map>
#include <nlohmann/json.hpp>
#include <string>

using json = nlohmann::json;

// One request: "_Service=Group.Operation&Key=Value&...". Values are raw, and a value may hold "=".
class serverCall {
public:
    explicit serverCall(std::string_view strBody) {
        // Only the first "=" splits, so "a=b=c" gives "b=c" for "a". A field without "=" is
        // dropped, and of a repeated key the first stays.
        for (const auto strField : splitString(strBody, '&'))
            if (const auto nEnd = strField.find('='); nEnd != strField.npos) tFields.emplace(strField.substr(0, nEnd), strField.substr(nEnd + 1));
    }
    std::string_view getOperation() const { return text("_Service"); }
    std::string_view getSession() const { return text("_GJS"); }

    bool has(std::string_view strKey) const { return tFields.contains(strKey); }
    // A missing key reads like an empty value; has tells them apart.
    std::string_view text(std::string_view strKey) const {
        const auto it = tFields.find(strKey);
        return it == tFields.end() ? std::string_view() : std::string_view(it->second);
    }
    std::int64_t number(std::string_view strKey, std::int64_t nMissing = 0) const { return toNumber<std::int64_t>(text(strKey)).value_or(nMissing); }
    // "id_id" and "id,id"
    std::vector<std::int64_t> numbers(std::string_view strKey, char cSeparator) const {
        // Pieces that are no numbers are skipped, so later ones move up.
        std::vector<std::int64_t> tNumbers;
        for (const auto strPiece : splitString(text(strKey), cSeparator))
            if (const auto n = toNumber<std::int64_t>(strPiece)) tNumbers.push_back(*n);
        return tNumbers;
    }

private:
    std::map<std::string, std::string, std::less<>> tFields;
};
