/*
 * Checks how numbers from replies and joined texts are fitted into the game's types. Quantities
 * and counts are cut to their limits, while an id is taken exactly or not at all.
 */
#include "logic/data/data_manager.h"
#include "logic/network/mail.h"
#include "logic/text/joined_text.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

#include <limits>
#include <nlohmann/json.hpp>

// A server may name any number. It is cut to the nearest that the game can hold, and never becomes another one.
TEST(Numbers, areNotCutToOthers) {
    somebody he;
    // Cut to its lower 32 bits the id would be 5001, and the player would get the wrong goods.
    he.call(onMailReward{mailId{1}}, R"({"Code":0,"Prop":[{"GoodsId":4294972297,"Number":3}]})");
    EXPECT_EQ(he.held(5001), 0) << "2^32 + 5001 is no strengthening essence";
}

TEST(Numbers, areCutToWhatTheGameCanHold) {
    // The columns are the JSON text, then what it gives as quantity, as count and as id.
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so an id must not pass through one.
    const struct { std::string_view strNumber; std::int64_t nQuantity; int nCount; std::int64_t nId; } tCases[] = {
        {"7", 7, 7, 7}, {"\"7\"", 7, 7, 7}, {"\"86400.000000\"", 86400, 86400, 86400}, {"-9223372036854775808", -nMostQuantity, -nMostCount, std::numeric_limits<std::int64_t>::min()},
        {"9007199254740993", nMostQuantity, nMostCount, 9007199254740993}, {"18446744073709551615", nMostQuantity, nMostCount, 0}, {"\"99999999999999999999\"", nMostQuantity, nMostCount, 0},
        {"1e300", nMostQuantity, nMostCount, 0}, {"7.5", 7, 7, 0}, {"\"seven\"", 0, 0, 0}, {"[7]", 0, 0, 0}};
    for (const auto& [strNumber, nQuantity, nCount, nId] : tCases) {
        const auto json = nlohmann::json::parse(text(R"({"n":)", strNumber, "}"));
        const replyView reply(json);
        EXPECT_EQ(reply.number("n"), nQuantity) << strNumber;
        EXPECT_EQ(reply.number<int>("n"), nCount) << strNumber;
        EXPECT_EQ(reply.id<equipId>("n"), equipId{nId}) << strNumber;
    }
    // The x is left out and not read as 0: six parts give five numbers.
    EXPECT_EQ(readJoined<std::vector<int>>("5000000000:-5000000000:x:3:7.5:-1e300", ":"), (std::vector{nMostCount, -nMostCount, 3, 7, -nMostCount}));
    EXPECT_EQ(readJoined<std::vector<double>>("0.5:-1e300:inf", ":"), (std::vector{0.5, -1.0 * nMostQuantity}));
    EXPECT_EQ(readNumber<equipId>("9007199254740993"), equipId{9007199254740993});
    // As text a broken id gives nothing, where the reply above gives id 0.
    EXPECT_EQ(readNumber<equipId>("7.5"), std::nullopt);
}

// 0.5 is no yes.
TEST(Numbers, aCodeIsWhole) {
    somebody he;
    EXPECT_EQ(he.call(onMailReward{mailId{1}}, R"({"Code":"0.0"})").nCode, 0);
    // Cut like a quantity, 0.5 would become 0 and pass for success.
    EXPECT_EQ(he.call(onMailReward{mailId{1}}, R"({"Code":0.5})").nCode, -1);
}
