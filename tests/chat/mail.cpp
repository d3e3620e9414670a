// The player's mails, from their button in the city.
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/battle.h"
#include "logic/network/mail.h"
#include "logic/text/text.h"
#include "server/mail.h"
#include "tests/kit/city_player.h"
#include "tests/state/somebody.h"

namespace {

// He has opened his mails, the first of which is number 1.
struct mailbox : cityPlayer {
    // The write function fills the record through sendMail, between a clear and a renumbering. The
    // n-th mail that it leaves therefore has id n, and the tests can name "MailId=1" without
    // knowing which ids sendMail gives out.
    explicit mailbox(const std::function<void(gameWorld&, playerRecord&)>& write) : cityPlayer([&](gameWorld& world, playerRecord& his) {
        his.mails.clear();
        write(world, his);
        for (std::size_t i = 0; i < his.mails.size(); ++i) his.mails[i].nId = static_cast<std::int64_t>(i) + 1;
    }) {
        // The city asks for the number of mails five seconds after it is entered, so 5.5 lies just
        // behind that request.
        one.pass(5.5);                                           // until the city has counted them
        open("bt_youjian");
    }
    // Rows count from 1 and are places in the list, not mails: after scrolling, row 1 shows a
    // later mail. row(2, "Button_1") gives "ui_youjian/youjian002/Button_1".
    static std::string row(int nRow, std::string_view strWidget = "Panel_1") { return text("ui_youjian/youjian00", nRow, "/", strWidget); }
    std::string read(int nRow, std::string_view strWidget = "Text_1_0") const { return withoutMarkup(one.text(row(nRow, strWidget))); }
    // Names the visible buttons in the fixed order claim, look, help, remove, each with a blank
    // behind it. An expected string has to keep that order and the last blank.
    std::string buttons(int nRow) const {
        std::string strShown;
        for (const auto& [strButton, strName] : {std::pair("Button_1", "claim "), {"Button_1_0", "look "}, {"Button_1_0_1", "help "}, {"Button_1_0_0", "remove "}})
            if (one.sees(row(nRow, strButton))) strShown += strName;
        return strShown;
    }
    bool hasDot() const { return one.sees("ui_zhucheng/tishi_0_0"); }
};

// The reward is what the helper earns, 500 gold among it, and the help entry is what he has to
// give: 3 of item 5001. The entry is set on mails.back(), so sendMail must have put the new mail
// at the end.
void sendHelpMail(gameWorld& world, playerRecord& his) {
    sendMail(world, his, MAIL_TYPE_TASK_HELP, "帮帮我", splitRewardList("10000_1002_500|30000_5001_3"));
    his.mails.back().help = rewardEntry{GOODS_TYPE, 5001, 3};
}

} // namespace

// Every case carries the same five rewards, so the differences between the rows come from the mail
// type alone. The two entries with id 7 must not turn up in the reward text of row 3.
TEST(MailWindow, offersWhatAMailAllows) {
    const struct { MailType eType; std::string strButtons; } cases[] = {
        {MAIL_TYPE_RACEFAIL, "look remove "}, {MAIL_TYPE_WARINVITATION, "remove "}, {MAIL_TYPE_WAR_NOT_BEGIN, "claim "}, {MAIL_TYPE_WAR_FAIL, "look remove "}, {MAIL_TYPE_LUANDOU, "claim "}};
    mailbox he([&](auto& world, auto& his) {
        for (const auto& mail : cases) sendMail(world, his, mail.eType, "奖励", splitRewardList("10000_1002_500|30000_5001_2|40000_60501061_1|10000_7_7|30000_7_7"));
        sendHelpMail(world, his);
    });
    // The cases stand in the list in the order in which they were sent, so case k is in row k + 1.
    // The help mail was sent as the sixth, but row 6 stays empty because it belongs to the other
    // page.
    for (int k = 0; k < 5; ++k) EXPECT_EQ(he.buttons(k + 1), cases[k].strButtons) << cases[k].eType;
    EXPECT_FALSE(he.one.sees(he.row(6)));
    EXPECT_EQ(he.read(3, "Text_1_0_0"), text("金币×500 ", getGoodName(5001), "×2 ", getEquipName(60501061), "×1 "));
    // The same rewards were sent with this type too, yet its row has no line for them.
    EXPECT_FALSE(he.one.sees(he.row(1, "Text_1_0_0")));

    he.tap("ui_youjian/ui_youjian_wppage");
    EXPECT_EQ(he.buttons(1), "help remove ");
    EXPECT_EQ(he.read(1), text("帮帮我", getGoodName(5001), "×3 "));
    EXPECT_FALSE(he.one.sees(he.row(2)));
}

TEST(MailWindow, claimsOnce) {
    mailbox he([](auto& world, auto& his) {
        sendMail(world, his, MAIL_TYPE_COMPENSATION, "奖励", splitRewardList("10000_1002_500"));
        sendMail(world, his, MAIL_TYPE_WAR_NOT_BEGIN, "奖励", splitRewardList("10000_1002_70"));
        sendMail(world, his, MAIL_TYPE_SYSTEM, "通知");
    });
    // Read before the first claim. Both rewards are measured against it further down: 500 + 70 =
    // 570.
    const auto nGold = data_manager->PlayerAttrData.getMainPlayerData()->userGold;
    he.takeAsked("");
    // Three taps before any answer may cause one request only. Otherwise the later ones would ask
    // for mail 1 again, or for the mail that moves up into row 1.
    for (int i = 0; i < 3; ++i) he.one.tap(he.row(1, "Button_1"));
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("MailId="), "MailReward&MailId=1 ");
    he.one.pass(2);
    EXPECT_EQ(he.one.text("ui_maozi/Text_1"), "获得金币+500");
    // Mail 2 still has its 70 gold to claim, and that keeps the dot alight.
    EXPECT_TRUE(he.hasDot());

    for (int i = 0; i < 60; ++i) gNetwork->send(onMailNumber{}, [](const auto&) {});   // a long queue
    // Mail 1 has left the list, so row 1 is now mail 2. Its request stands behind the sixty
    // others, which leaves time to close the window before the answer comes.
    he.one.tap(he.row(1, "Button_1"));
    he.one.tap("ui_youjian/ui_youjian_close");
    he.one.pass(3);                                              // by the time of the answer the window is gone
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userGold, nGold + 570);
    // The notice is still in the list, as the reading below shows, but it lights no dot.
    EXPECT_FALSE(he.hasDot());
    he.open("bt_youjian");
    EXPECT_EQ(he.read(1), "通知");
    EXPECT_FALSE(he.hasDot());
    he.tap(he.row(1, "Button_1_0_0"));
    EXPECT_FALSE(he.one.sees(he.row(1)));
}

TEST(MailWindow, helpsAGuildMember) {
    mailbox he([](auto& world, auto& his) {
        for (int i = 0; i < 2; ++i) sendHelpMail(world, his);
        his.mails[1].nTime -= 2 * nDaySeconds;                   // he has found help elsewhere
    });
    // Helping takes the 3 pieces from the player's own bag, so the count is noted before the tap.
    const auto nHeld = getItemCount(5001);
    he.tap("ui_youjian/ui_youjian_wppage");
    he.takeAsked("");
    he.one.tap(he.row(1, "Button_1_0_1"));
    he.tap(he.row(1, "Button_1_0_0"));                           // not while the help is under way
    EXPECT_EQ(he.takeAsked("MailId="), "PartnerHelp&MailId=1 ");
    EXPECT_EQ(getItemCount(5001), nHeld - 3);
    he.one.pass(2);
    EXPECT_EQ(he.one.text("ui_maozi/Text_1"), "获得金币+500");
    he.tap(he.row(1, "Button_1_0_1"));
    // For the mail that is two days old the window sends the help request and then the removal by
    // itself. The player gets rid of it with a single tap.
    EXPECT_EQ(he.takeAsked("MailId="), "PartnerHelp&MailId=2 MailRemove&MailId=2 ");
    EXPECT_FALSE(he.one.sees(he.row(1)));
}

TEST(MailWindow, showsTheFightThatAMailReports) {
    const struct { MailType eMail; BattleType eBattle; } cases[] = {{MAIL_TYPE_WAR_FAIL, BattleType::TEAM}, {MAIL_TYPE_RACEFAIL, BattleType::JJC}};
    for (const auto& [eMail, eBattle] : cases) {
        // The init-capture gives the lambda its own copy of the type. Capturing a structured
        // binding directly is allowed only from C++20 on.
        mailbox he([&, eMail = eMail](auto& world, auto& his) { sendMail(world, his, eMail, "战败"); });
        nextBattle next;
        // The listener has to exist before the tap, since the event is sent by it. It is declared
        // after next, to which its handler refers, and so goes first when the scope ends.
        listener ears;
        ears.onEvent<BattleNextData>([&](const auto& event) { next = event.battle; });
        he.one.tap(he.row(1, "Button_1_0"));
        EXPECT_EQ(next.nType, eBattle);
        EXPECT_EQ(next.nMailId, mailId{1});
        EXPECT_TRUE(next.bPlayOnce);
        EXPECT_TRUE(he.one.sees("mainscene") && !he.one.sees("ui_youjian"));
    }
}

TEST(MailWindow, scrollsThroughAll) {
    mailbox he([](auto& world, auto& his) {
        for (int i = 1; i <= 12; ++i) sendMail(world, his, MAIL_TYPE_SYSTEM, text("第", i, "封"));
    });
    EXPECT_EQ(he.read(7), "第7封");
    // Pulls three mails out at the top: row 1 goes from mail 1 to mail 4.
    he.one.drag("ui_youjian/ScrollView_1", 0, -380);
    he.one.pass(2);
    EXPECT_EQ(he.read(1), "第4封");
    he.tap(he.row(1, "Button_1_0_0"));
    // With mail 4 gone the fifth moves up into its place. A list that jumped back to its top would
    // show the first here.
    EXPECT_EQ(he.read(1), "第5封") << "it stays where it is";
}

// He deletes them from the end. The last one may bring something.
TEST(MailWindow, keepsTheFirstInSight) {
    mailbox he([](auto& world, auto& his) {
        for (int i = 1; i <= 6; ++i) sendMail(world, his, MAIL_TYPE_SYSTEM, text("第", i, "封"));
    });
    he.one.drag("ui_youjian/ScrollView_1", 0, -600, 1);
    he.one.pass(1);
    // Five removals from row 6 down to row 2 leave a single mail in a list that was scrolled to
    // its end. Unless the list scrolls back as it shrinks, that mail ends up outside the view.
    for (int nRow = 6; nRow > 1; --nRow) he.tap(he.row(nRow, "Button_1_0_0"));
    EXPECT_EQ(he.one.host.widgets.at(he.one.host.widgets.findPath("ui_youjian/youjian001")).box.y, 0) << "the list looks empty";
}

// With a guild and the arena sixty mails come in twenty days.
TEST(MailWindow, newsPushOutNoReward) {
    // 62 mails are sent and 61 remain. The oldest news, number 1, has to go, while the
    // compensation stays although it is older still.
    mailbox he([](auto& world, auto& his) {
        sendMail(world, his, MAIL_TYPE_COMPENSATION, "奖励", splitRewardList("10000_1002_500"));
        for (int i = 1; i <= 61; ++i) sendMail(world, his, MAIL_TYPE_RACEFAIL, text("第", i, "封"));
    });
    EXPECT_EQ(he.buttons(1), "claim ");
    EXPECT_EQ(he.read(2), "第2封");
    EXPECT_EQ(data_manager->mailData.getData().size(), 61u);
}

// He scrolls on before the answer has come.
TEST(MailWindow, staysUnderTheFinger) {
    mailbox he([](auto& world, auto& his) {
        for (int i = 1; i <= 12; ++i) sendMail(world, his, MAIL_TYPE_SYSTEM, text("第", i, "封"));
    });
    // Scrolled before closing, so that the check for mail 1 below proves that opening starts at
    // the top again.
    he.one.drag("ui_youjian/ScrollView_1", 0, -380);
    he.tap("ui_youjian/ui_youjian_close");
    // Puts a mail on the server that the client hasn't heard of. The answer to the next opening
    // then really changes the list, from 12 to 13.
    he.one.server.change([](auto& world, auto& his) { sendMail(world, his, MAIL_TYPE_SYSTEM, "新的"); });
    he.one.tap("ui_zhucheng/bt_youjian");
    EXPECT_EQ(he.read(1), "第1封") << "it opens at the top";
    he.one.drag("ui_youjian/ScrollView_1", 0, -380);
    he.one.waitForAnswers();
    he.one.pass(1);
    EXPECT_EQ(he.read(1), "第4封") << "and stays where it was pulled";
    EXPECT_EQ(data_manager->mailData.getData().size(), 13u);
}
