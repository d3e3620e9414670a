#include "logic/network/network.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/player.h"

namespace {

struct wearPiece {
    static constexpr std::string_view service = "ZkMain.Equip";
    equipId id{};
    void write(requestText& text) const { text.add("EquipmentId", id); }
    std::int64_t read(const replyView& reply) const { return reply.number("Worn"); }
};

} // namespace

TEST(Requests, reachTheServer) {
    cannedServer server;
    player one;
    server.serve();
    server.setAnswer([](const std::string&) { return R"({"Code":0,"Worn":"7"})"; });
    EXPECT_EQ(*gNetwork->call(wearPiece{equipId{20'000'000'005}}), 7);
    EXPECT_EQ(server.takeRequest(), "_Service=ZkMain.Equip&EquipmentId=20000000005&_View=Json");
}
