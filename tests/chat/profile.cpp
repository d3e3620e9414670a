// Who the others are: their profiles.
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/text/text.h"
#include "server/game_world.h"
#include "tests/kit/city_player.h"

namespace {

// Somebody looks at others. Number 101 wears something everywhere, 199 is a beginner.
struct onlooker : cityPlayer {
    // The jobs are set on the server's record, so they reach the window only by way of the answer
    // to a look. Player 101 must exist, as the result of findPlayer is used unchecked.
    onlooker() : cityPlayer([](gameWorld& world, playerRecord&) {
        auto& jobs = world.findPlayer(userId{101})->info.jobDatas;
        jobs = {{1, 4, 0}, {2, 10, 0}, {3, 1, 0}};
    }) {}
    // Only sends the event; the caller waits for the answer, or looks again before it. Without
    // nYayaId the window has no address for messages and hides Button_2.
    void look(std::int64_t nUserId, std::optional<std::int64_t> nYayaId = {}) const {
        gHostCalls->enter([&] { sendEvent(CheckOthersInfo{userId{nUserId}, nYayaId}); });
    }
    static std::string at(std::string_view strPart) { return text("ui_liaotian_playerinfo/", strPart); }
    std::string name() const { return one.text(at("player_infonode/Text_13")); }
    const element& badge(int n) const { return one.host.widgets.at(one.host.widgets.findPath(at(text("ui_zhuangbei001_007/ProjectNode_", n)))); }
    // Counts the figures drawn inside widgets. One after every successful look means that the
    // figure of the player before was taken away.
    auto figures() const { return std::ranges::count_if(one.host.scene.objects, [](const auto& entry) { return entry.second.bInWidget; }); }
};

} // namespace

TEST(OtherPlayer, isShownAsTheServerTells) {
    onlooker he;
    he.look(101);
    he.one.waitForAnswers();
    EXPECT_EQ(he.name(), "北境客");
    EXPECT_EQ(he.one.text(he.at("player_infonode/Text_13_0")), "lv.60");
    EXPECT_EQ(he.badge(1).box.x, 40);
    EXPECT_EQ(he.badge(2).box.x, 112);
    EXPECT_EQ(he.one.text(he.at("ui_zhuangbei0001_001/Image_3/text_qhdj")), "+10");
    EXPECT_EQ(he.figures(), 1);
    EXPECT_FALSE(he.one.sees(he.at("Button_2"))) << "nobody knows where to write to him";

    // With 199 the first badge stands elsewhere, at 78.67. Looking at 101 again must bring it back
    // to 40, so its place can't be left over from the last profile.
    he.look(199);
    he.one.waitForAnswers();
    EXPECT_NEAR(he.badge(1).box.x, 78.67, 0.01);
    EXPECT_EQ(he.figures(), 1);
    he.look(101);
    he.one.waitForAnswers();
    EXPECT_EQ(he.badge(1).box.x, 40) << "beside his second, whoever was looked at before";
    he.tap(he.at("Button_1"));
    EXPECT_FALSE(he.one.sees("ui_liaotian_playerinfo"));
}

TEST(OtherPlayer, isWrittenToByHisOwnNumber) {
    onlooker he;
    he.look(101, 71);
    // Both the name and the address must come from this second look: 102 with 72, not a mix with
    // 71.
    he.look(102, 72);                                            // before the first answer
    EXPECT_FALSE(he.one.sees(he.at("Button_2")));
    he.one.waitForAnswers();
    EXPECT_EQ(he.name(), "南山老人");
    he.tap(he.at("Button_2"));
    EXPECT_FALSE(he.one.sees("ui_liaotian_playerinfo"));
    EXPECT_EQ(data_manager->ChatData.dstData.nYayaId, 72);
    EXPECT_EQ(data_manager->ChatData.dstData.name, "南山老人");

    // The request for 103 fails while 102 was the last one shown. Name, figure, badge and button
    // of 102 must all be gone.
    he.one.server.addFault({.eKind = serverFault::refuse, .strOperation = "ZkMain.UserInfo"});
    he.look(103, 73);
    he.one.waitForAnswers();
    EXPECT_EQ(he.name() + he.one.text(he.at("ui_zhuangbei0003Text_1")), "");
    EXPECT_EQ(he.figures(), 0);
    EXPECT_FALSE(he.one.sees(he.at("Button_2")) || he.one.sees(he.at("ProjectNode_1/ui_zhiye_treenode_gy")) || he.one.sees(he.at("Image_3/text_qhdj")));
}
