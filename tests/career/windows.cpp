// The wheel of careers and the loadouts, from the button at the foot of every page.
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/login.h"
#include "logic/network/battle.h"
#include "logic/network/career.h"
#include "logic/text/text.h"
#include "server/game_world.h"
#include "tests/kit/city_player.h"

#include <set>

namespace {

// Has points to spend, and opens the page.
struct learner : cityPlayer {
    // The record is filled while the base class starts the player, before the page is opened, so
    // the wheel is built from these careers and skills. With none given he is a beginner with 39
    // points and 5000 diamonds.
    explicit learner(std::vector<jobEntry> tJobs = {}, std::vector<skillEntry> tSkills = {})
        : cityPlayer([&](playerRecord& his) { his.info.userLevel = 40, his.info.jobPoint = 39, his.info.userMoney = 5000, his.info.jobDatas = tJobs, his.info.skills = tSkills; }) {
        openPage();
    }
    void openPage() {
        tap("ui_zhucheng/ui_zhucheng_xia/ui_zhuangbei0001_Button_1_0_1_0");
        // Gives the page half a second to come to rest, since taps during a turn of the wheel are
        // treated differently.
        one.pass(0.5);
    }
    // Goes through the player's own tap. Tests that want a second tap before the server has
    // answered use one.tap instead.
    void press(std::string_view strButton) { tap(text("ui_zhiye/", strButton)); }
    std::string read(std::string_view strText) const { return one.text(text("ui_zhiye/", strText)); }
    const UserInfo& record() const { return *data_manager->PlayerAttrData.getMainPlayerData(); }

    // What the wheel offers to begin.
    std::set<int> getOffered() const {
        // The numbers stand in the order of the places on a plate: one first career, its two
        // followers, then two for each of those. On mj, 3 leads to 7 and 8, 7 to 15 and 16, and 8
        // to 17 and 18.
        constexpr struct { const char* strCode; int tJobs[7]; } tPlates[] = {{"ll", {2, 5, 6, 11, 12, 13, 14}}, {"zl", {4, 9, 10, 19, 20, 21, 22}}, {"mj", {3, 7, 8, 15, 16, 17, 18}}};
        std::set<int> tOffered;
        for (const auto& [strCode, tJobs] : tPlates)
            for (int i = 0; i < 7; ++i) {
                const auto strCareer = text("ui_zhiye/", strCode, 0, i + 1);
                // A road without a learned level is an offer; a career already begun shows its
                // level too and is left out.
                if (one.sees(strCareer + "_road") && !one.sees(strCareer + "_skill_level1")) tOffered.insert(tJobs[i]);
            }
        return tOffered;
    }
};

} // namespace

// Lines end, fork and begin anew. The server agrees with every offer.
TEST(Careers, openOneAfterTheOther) {
    // An entry is career, level in it, and levels along its line: 17 at level 10 comes after 1, 3
    // and 8, hence 40. Level 9 opens nothing, level 10 opens the followers. A full first line
    // offers 2 and 4 but not 3, which it has used. With 2 full as well, 7 is offered beside 5 and
    // 6, as a fork from the first line.
    const struct { std::vector<jobEntry> tJobs; std::set<int> tOffered; } cases[] = {
        {{}, {}},
        {{{1, 9, 9}}, {}},
        {{{1, 10, 10}}, {2, 3, 4}},
        {{{3, 10, 20}}, {7, 8}},
        {{{17, 10, 40}}, {2, 4}},
        {{{17, 10, 40}, {2, 9, 9}}, {}},
        {{{17, 10, 40}, {2, 10, 10}}, {5, 6, 7}},
        {{{17, 10, 40}, {2, 10, 10}, {7, 10, 10}}, {15, 16, 18}},
        {{{17, 10, 40}, {11, 10, 30}}, {}},
    };
    learner he;
    for (const auto& [tJobs, tOffered] : cases) {
        SCOPED_TRACE(joinJobData(tJobs));
        // Sets the careers back to those of the case. It is needed after an accepted upgrade too,
        // since that changes the record and the next offer has to be asked from the same state.
        const auto learn = [&] { he.change([&](playerRecord& his) { his.info.jobDatas = tJobs; }); };
        learn();
        // The page still shows the previous case; after this event it is opened again and read
        // afresh.
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        he.openPage();
        EXPECT_EQ(he.getOffered(), tOffered);
        for (const int nJobId : tOffered) {
            // The server has to accept level 1 of whatever the wheel offers, so the rules on both
            // sides are held together.
            EXPECT_TRUE(he.ask(onJobUpgrade{nJobId, 1})) << nJobId;
            learn();
        }
    }
}

TEST(Careers, areRaisedAndWashed) {
    learner he;
    he.press("ui_zhiye_bt_xd");                          // there is nothing to wash
    he.takeAsked("");
    // The taps do not wait, so two of them come while the first upgrade is under way. They must
    // not ask for level 1 again or for level 2.
    for (int i = 0; i < 3; ++i) he.one.tap("ui_zhiye/ui_zhiye_bt_skillup");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Occupation"), "OccupationUpgrade&OccupationId=1&Level=1 ") << "once";
    EXPECT_TRUE(he.one.sees("ui_zhiye/tishi_0_0")) << "it has taught a skill";
    EXPECT_EQ(he.read("ui_jn_bt_s1/jiesuotext"), "");
    EXPECT_EQ(he.read("ui_jn_bt_s2/jiesuotext"), "3级解锁");
    // Nine more levels bring the career to 10, and ten of the 39 points are spent, which leaves
    // 29.
    for (int nLevel = 2; nLevel <= 10; ++nLevel) he.press("ui_zhiye_bt_skillup");
    EXPECT_EQ(he.read("Text_zym_0") + " " + he.read("Text_zyd"), "Lv.10 29");
    he.press("ui_zhiye_bt_skillup");
    EXPECT_EQ(he.one.takeNotice(), "该职业已满级，选择下一阶升级");

    // The answer finds him looking at another career, and leaves him there.
    he.press("bt_ll01");
    // Raises the first career on ll and looks at the second before the answer is there. The level
    // must be booked on the first while the second stays in view.
    he.one.tap("ui_zhiye/ui_zhiye_bt_skillup");
    he.one.tap("ui_zhiye/bt_ll02");
    he.one.waitForAnswers();
    EXPECT_EQ(he.read("Text_zym"), "盾卫");
    EXPECT_TRUE(he.one.sees("ui_zhiye/ll01_skill_level1"));
    // Its forerunner has level 1 of 10, so nothing is learned: the points stay at 28, one less
    // than before for the upgrade above.
    he.press("ui_zhiye_bt_skillup");                     // not open yet
    EXPECT_EQ(he.record().jobPoint, 28);

    // A potion comes before diamonds, and one who has neither is asked for money.
    he.one.server.grant("30000_7001_1");
    // The potion was granted on the server's side; logging in again brings it to the client, which
    // chooses the question.
    he.loginAgain();
    const struct { const char* strQuestion; std::int64_t nMoney; int nPoints; } washes[] = {
        {"您将消耗一个洗点药水，是否继续", 5000, 39}, {"您当前没有洗点药水，将消耗2000钻石，是否继续", 3000, 39}};
    // The first round uses up the potion and leaves the 5000 diamonds alone, so the second has to
    // pay 2000 and ends at 3000. Both give back the full 39 points and remove the skills.
    for (const auto& [strQuestion, nMoney, nPoints] : washes) {
        he.press("ui_zhiye_bt_xd");
        EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), strQuestion);
        he.tap("ui_ty_tishikuang/bt_confirm");
        EXPECT_EQ(std::pair(he.record().userMoney, he.record().jobPoint), std::pair(nMoney, nPoints));
        EXPECT_TRUE(he.record().skills.empty());
        EXPECT_EQ(he.read("Text_zym") + he.read("Text_zym_0"), "见习者");
        // Learns one level again, because without it the next round would have nothing to wash.
        he.press("ui_zhiye_bt_skillup");
    }
    // One diamond short of the price of 2000.
    he.change([](playerRecord& his) { his.info.userMoney = 1999; });
    he.press("ui_zhiye_bt_xd");
    EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), "钻石不足，是否充值");
    he.tap("ui_ty_tishikuang/bt_all_close");
}

TEST(Careers, secondLineIsAnnounced) {
    // One level is missing in the last career of the line. Raising it from 9 to 10 completes the
    // 40 that open a second line.
    learner he({{17, 9, 39}});
    he.press("ui_zhiye_bt_skillup");
    EXPECT_EQ(he.one.takeNotice(), "兼职已开启，可以选择第二个一阶职业。");
}

// The wheel begins where he has learned last. A finger brings a few pixels a report, and turns it once in half a second.
TEST(Careers, turnUnderAFinger) {
    learner he({{4, 1, 11}});
    // The plate in front is the one that is fully opaque. In the middle of a turn there may be
    // none, so the tests let 0.6 seconds pass before they ask.
    const auto getFront = [&] {
        for (const auto* strCode : {"ll", "zl", "mj"})
            if (he.one.host.widgets.look(he.one.host.widgets.at(he.one.host.widgets.findPath(text("ui_zhiye/plate_", strCode)))).alpha > 0.99) return std::string(strCode);
        return std::string("none");
    };
    EXPECT_EQ(getFront(), "zl");
    // Moves the finger in small steps with a hundredth of a second between them, so the distance
    // has to add up over many reports: 8 steps of 6 are 48 pixels, 30 are 180.
    const auto push = [&](int nSteps, double dx) {
        auto& widgets = he.one.host.widgets;
        widgets.press(320, 90);
        for (int i = 1; i <= nSteps; ++i) widgets.drag(320 + i * dx, 90), he.one.pass(0.01);
        widgets.lift(320 + nSteps * dx, 90);
    };
    push(8, 6);
    he.one.pass(0.6);
    EXPECT_EQ(getFront(), "zl") << "48 pixels are not enough";
    push(30, 6);
    he.one.pass(0.6);
    EXPECT_EQ(getFront(), "mj");
    push(30, -6);
    he.one.pass(0.6);
    EXPECT_EQ(getFront(), "zl");
    he.press("ui_zhiye_bt_left");
    he.one.pass(0.1);
    // The tap hits the plate that is leaving. The name read next is the one that bt_ll02 gave in
    // the test above, so it belongs to ll, the plate that is coming to the front.
    he.press("bt_zl02");                                 // on its way out
    EXPECT_EQ(he.read("Text_zym"), "盾卫");
    he.one.pass(0.5);
    EXPECT_EQ(getFront(), "ll");
}

// Each tap counts, however fast they come; and there are five places, also for those on their way.
TEST(Loadouts, hearEachTap) {
    std::vector<skillEntry> tSkills;
    for (const int nSkillId : {101, 102, 201, 202, 501, 502}) tSkills.push_back({.SkillId = nSkillId, .Type = 1});
    learner he({{5, 3, 23}}, tSkills);
    he.press("ui_zhiye_bt_myskill");
    const auto choose = [&](int nRow) { he.one.tap(text("ui_myskill/ProjectNode_", nRow, "/Panel_1")); };
    he.takeAsked("");
    // The third row is tapped twice before an answer. The second tap must neither load the skill
    // again nor unload it.
    for (const int nRow : {1, 2, 3, 3}) choose(nRow);
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("LoadSkill"), "LoadSkill&SkillId=101&Type=1 LoadSkill&SkillId=102&Type=1 LoadSkill&SkillId=201&Type=1 ");
    he.one.drag("ui_myskill/ScrollView_1", 0, -400);
    he.one.pass(1);
    // Finds a skill by its name, since after scrolling the row numbers no longer follow the order
    // of the skills. The search stops at 5 without comparing, so a name that is not in view ends
    // in the last row.
    const auto row = [&](std::string_view strSkill) {
        int n = 1;
        while (n < 5 && he.one.text(text("ui_myskill/ProjectNode_", n, "/Panel_1/Text_1_0")) != strSkill) ++n;
        return n;
    };
    for (const int nSkillId : {202, 501, 502}) choose(row(data_manager->SkillData.get_data(nSkillId)->name));   // the sixth has no place
    he.one.waitForAnswers();
    // The shortened filter matches both LoadSkill and UnloadSkill, so a wrong unload would show up
    // here.
    EXPECT_EQ(he.takeAsked("oadSkill"), "LoadSkill&SkillId=202&Type=1 LoadSkill&SkillId=501&Type=1 ");
    // Tapping a loaded skill takes it out, and its place is free for 502 at once, before the
    // server has confirmed the unload.
    for (const int nSkillId : {501, 502}) choose(row(data_manager->SkillData.get_data(nSkillId)->name));
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("oadSkill"), "UnloadSkill&SkillId=501&Type=1 LoadSkill&SkillId=502&Type=1 ");
}

TEST(Loadouts, areFoughtWith) {
    std::vector<skillEntry> tSkills;
    for (const int nSkillId : {101, 102, 201, 202, 501, 502}) tSkills.push_back({.SkillId = nSkillId, .Type = 1});
    tSkills.push_back({.SkillId = 104, .Type = 2, .HangUp = 1, .Attack = 1, .Defense = 1, .League = 1, .Scuffle = 1});
    learner he({{5, 3, 23}}, tSkills);
    he.press("ui_zhiye_bt_myskill");
    const auto choose = [&](int nRow) { he.tap(text("ui_myskill/ProjectNode_", nRow, "/Panel_1")); };
    // Writes the five places in a row, with a ! behind the main skill. Empty places leave just
    // their space, hence the run of spaces at the end of the expected texts.
    const auto getSlots = [&] {
        std::string strAll;
        for (int i = 1; i <= 5; ++i) strAll += he.one.text(text("ui_myskill/zhiyename", i)) + (he.one.sees(text("ui_myskill/bt_zhiye0", i, "/zhiye_tb_0")) ? "! " : " ");
        return strAll;
    };
    // The second row is chosen first, yet the first skill stands in front: in this mode the places
    // do not follow the order of choice.
    for (const int nRow : {2, 1}) choose(nRow);
    EXPECT_EQ(getSlots(), "猛击 连斩    ");
    he.tap("ui_myskill/bt_zhiye02");
    EXPECT_EQ(getSlots(), "猛击 连斩!    ");
    he.takeAsked("");
    he.tap("ui_myskill/bt_zhiye02");                     // is the main skill already
    he.tap("ui_myskill/bt_zhiye03");                     // holds none
    EXPECT_EQ(he.takeAsked("ZkMain"), "");

    std::set<int> tUsed;
    int nMain = 0;
    // One fight may not bring out both skills, so ten are gathered. 201 is learned but not loaded
    // and must not appear in them.
    for (int i = 0; i < 10; ++i) {
        const auto fight = *he.ask(onHangUp{1001});
        // Counts the steps opened by actor 11, the player's own, so skills of the other side do
        // not enter the set.
        for (const auto& step : fight->detail)
            if (step.front().order == actorOrder{11}) tUsed.insert(step.front().skills.nSkillId), nMain += step.front().bMainSkill;
    }
    EXPECT_TRUE(tUsed.contains(101) && tUsed.contains(102) && !tUsed.contains(201));
    EXPECT_GT(nMain, 0);

    // Where they come one after the other there is no main skill, and the order is that of his choice.
    he.tap("ui_myskill/sl_checkbox");
    // The last 1 takes the first skill out again, which leaves the third and the second in the
    // order he chose them. Chosen once more, it goes to the end instead of back to its old place.
    for (const int nRow : {3, 1, 2, 1}) choose(nRow);
    EXPECT_EQ(getSlots(), "重劈 连斩    ");
    choose(1);
    EXPECT_EQ(getSlots(), "重劈 连斩 猛击   ");
    he.takeAsked("");
    // In the other mode this tap would name a main skill; here it must send nothing.
    he.tap("ui_myskill/bt_zhiye01");
    EXPECT_EQ(he.takeAsked("ZkMain"), "");
}
