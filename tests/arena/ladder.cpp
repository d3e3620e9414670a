// The ladder between two players: who is told what.
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/battle.h"
#include "logic/network/mail.h"
#include "server/game_world.h"
#include "tests/kit/two_players.h"

#include <algorithm>

namespace {

// One of them is far stronger than the other, and challenges him.
struct twoRivals : twoPlayers {
    // From 1 on.
    void place(userId id, std::size_t nPlace) {
        one.server.change([=](gameWorld& world, playerRecord&) {
            auto& ladder = world.getLadder();
            std::erase(ladder, id);
            ladder.insert(ladder.begin() + static_cast<std::ptrdiff_t>(nPlace - 1), id);
        });
    }
    // The mails of the loser, who stood there.
    std::vector<mailEntry> challenge(std::size_t nHisPlace, std::size_t nPlace) {
        const auto idHis = as("甲一");
        const auto id = as("乙二", [](gameWorld& world, playerRecord& strong) {
            strong.info.userLevel = 50;
            world.grant("40000_61504101_1|40000_61504103_1|40000_61504105_1");
            for (auto& piece : strong.equips) piece.nActorId = 0;
        });
        place(std::min(nHisPlace, nPlace) == nPlace ? id : idHis, std::min(nHisPlace, nPlace));
        place(nHisPlace < nPlace ? id : idHis, std::max(nHisPlace, nPlace));
        const auto fight = ask(onGetPvpData{idHis, static_cast<int>(nHisPlace)});
        EXPECT_TRUE(fight && (*fight)->result.Win == 1);
        as("甲一");
        ask(onMailInfo{});
        auto tMails = data_manager->mailData.getData(true);
        std::erase_if(tMails, [](const auto& mail) { return mail.type != MAIL_TYPE_RACEFAIL; });
        return tMails;
    }
};

} // namespace

// Whoever was beaten sees it as he lived it: himself on the left, and lost.
TEST(Ladder, showsTheLoserHisDefeat) {
    twoRivals they;
    const auto tMails = they.challenge(50, 51);
    ASSERT_EQ(tMails.size(), 1u);
    const auto told = they.ask(onMailWarData{tMails[0].mailId});
    ASSERT_TRUE(told);
    const auto& fight = **told;
    EXPECT_EQ(fight.result.Win, 0);
    EXPECT_EQ(fight.actors[0][0].Name, "甲一");
    std::int64_t nHurt[2]{};                             // on either side
    for (const auto& step : fight.detail)
        for (const auto& entry : step)
            for (const auto n : entry.hutrs) nHurt[entry.order.side() - 1] += n;
    EXPECT_GE(nHurt[0], fight.actors[0][0].HP) << "he is the one who falls";
    EXPECT_LT(nHurt[1], fight.actors[1][0].HP);
}

TEST(Ladder, tellsNothingToWhoeverKeepsHisPlace) {
    twoRivals they;
    EXPECT_TRUE(they.challenge(2, 1).empty());
}
