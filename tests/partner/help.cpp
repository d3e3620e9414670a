// A partner task that the guild is asked to help with.
#include "logic/data/chat/mail_data.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/network/guild.h"
#include "logic/network/mail.h"
#include "logic/network/partner.h"
#include "logic/text/text.h"
#include "server/partner.h"
#include "tests/kit/two_players.h"

#include <algorithm>

namespace {

// 甲一 has founded a guild, and 乙二 and 丙三 have come.
struct smallGuild : twoPlayers {
    smallGuild() {
        // Level and money are set on the server's record before the player founds or joins the
        // guild.
        const auto able = [](gameWorld&, playerRecord& his) { his.info.userLevel = 20, his.info.userMoney = 5000; };
        as("甲一", able);
        EXPECT_TRUE(ask(onCreateGang{"双星"}));
        // Read while 甲一 is still the current player, since as() switches to another one below.
        const auto nGang = data_manager->PlayerAttrData.getMainPlayerData()->gangId;
        for (const auto* strName : {"乙二", "丙三"}) {
            as(strName, able);
            EXPECT_TRUE(ask(onJoinGang{nGang}));
        }
    }
    std::vector<mailEntry> readCalls() {
        // Fetches the mails of whoever is the current player, so as() has to come first.
        ask(onMailInfo{});
        return data_manager->mailData.getData(false);
    }
};

} // namespace

TEST(TaskHelp, guildHearsACallForHelp) {
    smallGuild they;
    they.as("甲一");
    const auto task = they.ask(getPartnerTask{});
    ASSERT_TRUE(task && !task->tSubTasks.empty());
    const auto goods = task->tSubTasks[0];
    ASSERT_TRUE(they.ask(onTaskHelp{goods}));
    EXPECT_TRUE(they.readCalls().empty()) << "he knows";

    // Counted as 甲一, to be compared at the end when he is the current player again.
    const auto nHearts = getItemCount(nItemHeartId);
    for (const auto* strName : {"乙二", "丙三"}) {
        const bool bFirst = strName == std::string_view("乙二");
        // Both helpers get exactly what is asked for, so the second is turned away because the
        // task is done and not for lack of goods.
        they.as(strName, [&](gameWorld& world, playerRecord&) { world.grant(text("30000_", goods.nGoodId, "_", goods.nCount)); });
        const auto tCalls = they.readCalls();
        ASSERT_EQ(tCalls.size(), 1u);
        EXPECT_EQ(std::pair(tCalls[0].help->id, tCalls[0].help->num), std::pair(goods.nGoodId, std::int64_t{goods.nCount}));
        // Counted after the grant, so the difference shows only what the help itself took.
        const auto nHad = getItemCount(goods.nGoodId);
        // 乙二 comes first and gives his goods. 丙三 still finds the call in his mails, but gets
        // CODE_TASK_DONE and keeps everything.
        EXPECT_EQ(they.ask(onMailHelp{tCalls[0].mailId}).nCode, bFirst ? int{CODE_OK} : int{CODE_TASK_DONE});
        EXPECT_EQ(nHad - getItemCount(goods.nGoodId), bFirst ? goods.nCount : 0);
    }

    they.as("甲一");
    EXPECT_EQ(they.ask(getPartnerTask{})->tSubTasks[0].nDone, 1);
    // The mails have to be fetched anew before the reward can be looked up and taken.
    they.ask(onMailInfo{});
    ASSERT_TRUE(they.ask(onMailReward{std::ranges::find(data_manager->mailData.getData(), int{MAIL_TYPE_ORTHER_REWARD1}, &mailEntry::type)->mailId}));
    EXPECT_GT(getItemCount(nItemHeartId), nHearts);
}

// Who has too little keeps what he has, and the task stays open for the others.
TEST(TaskHelp, aPoorHelperEndsNothing) {
    smallGuild they;
    they.as("甲一");
    const auto goods = they.ask(getPartnerTask{})->tSubTasks[0];
    ASSERT_TRUE(they.ask(onTaskHelp{goods}));
    // Takes away whatever he holds of these goods, so that he has none to give.
    they.as("乙二", [&](gameWorld&, playerRecord& his) { his.goods.erase(goods.nGoodId); });
    EXPECT_EQ(they.ask(onMailHelp{they.readCalls().at(0).mailId}).nCode, CODE_NO_GOODS);
    // The refused help does not use up the call; he can still read it.
    EXPECT_EQ(they.readCalls().size(), 1u);
    they.as("甲一");
    EXPECT_EQ(they.ask(getPartnerTask{})->tSubTasks[0].nDone, 0);
}

// The server plays the others of a guild. It asks in nobody else's name.
TEST(TaskHelp, madeUpCallsComeFromWhomNobodyPlays) {
    smallGuild they;
    // Ten attempts, and none may lead to a call as long as all members are played.
    for (int i = 0; i < 10; ++i) they.one.server.change([](gameWorld& world, playerRecord& his) { askForHelp(world, his); });
    EXPECT_TRUE(they.readCalls().empty()) << "three players, and nobody else";
    // 丙三 was the last one the constructor switched to, so it is he who leaves.
    they.ask(onQuitGang{});
    they.as("丙三", [](gameWorld& world, playerRecord& his) { his.gang.nLeft = 0, his.info.userLevel = 60, world.grant("40000_61504101_1"); });
    // Nobody in this test founded guild 2 or plays another member of it, so here a single attempt
    // brings a call.
    ASSERT_TRUE(they.ask(onJoinGang{2}));
    they.one.server.change([](gameWorld& world, playerRecord& his) { askForHelp(world, his); });
    EXPECT_EQ(they.readCalls().size(), 1u);
}
