/*
 * Lets a new player pick one of six races and a name, and sends both to the server. onRole is the
 * centre: it turns the tapped place into a race, keeps that race's table row in roleInfo, and
 * redraws the model, story, jobs and skill from it. The handlers for jobs, skill and creation read
 * roleInfo and do nothing while it is null. A granted request fills gGame and sends
 * LoginFinishEvent; a refused one goes to onRefused, which may put another name into the input.
 */
#include "logic/data/battle/skill_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/city/name_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/network/login.h"
#include "logic/text/result_codes.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/shared/access.h"

namespace {

// Indexed by raceId, which starts at 1 here, so the first entry only fills place 0. onRole checks
// for 1 to 6 before it reads; a seventh story needs a wider check there.
constexpr std::string_view tRaceStories[] = {
    "",
    "铁卫出身于青石原野的边墙。他们举盾而生，立誓让身后的炊烟永不熄灭。魔潮来时，最先听见的总是他们的盾声。",
    "影舞者在雾语森林里长大，双刃是他们唯一的行李。月光下没有脚步声，只有落叶知道他们来过。",
    "游侠追着风走遍六方大地，一张弓、一袋干粮便是家当。他们说，箭离弦的那一刻，心才真正安静。",
    "咒师从赤岩峡谷的残碑中读出火与霜的名字。力量总有代价，可他们仍愿替世人翻开下一页。",
    "圣歌者守着沉月沼泽边最后一座钟楼。歌声能合上伤口，也能让迷路的灵魂想起回家的方向。",
    "蛮骑来自霜冠雪山，双手巨斧比人还高。他们大笑着冲向风雪，因为退后一步就是自己的帐篷。",
};

// The race at a place of the window.
int getRaceIdWithCreateIndex(int nSlot) {
    // Places count from 1, so entry 0 is never read. Place 2 gives race 3 and place 6 gives race
    // 2; a place outside 1 to 6 gives race 1.
    constexpr int g_CreateRacePair[] = {1, 1, 3, 5, 6, 4, 2};
    return nSlot >= 1 && nSlot <= 6 ? g_CreateRacePair[nSlot] : 1;
}
std::string getRandomName() {
    const auto& tNames = data_manager->NameData.all();
    if (tNames.empty()) return "随机名字失败";
    // The bounds are 0 and size - 1, so 100 names give 0 to 99 and std::next stops short of end().
    // An empty table must be caught before this, as its upper bound would be -1.
    return std::next(tNames.begin(), gGame->getRandom(0, static_cast<int>(tNames.size()) - 1))->second.sName;
}

// A new player chooses a race and a name, before the city that the hero will live in.
class uiCreateWindow final : public uiWindow {
public:
    uiCreateWindow() : uiWindow("uiCreateWindow", "ui_xuanren.csd") {
        for (int nRole = 1; nRole <= 6; ++nRole) onClick(roleButton(nRole), [this, nRole] { onRole(nRole); });
        for (const int nJob : {0, 1}) onClick(tJobButtons[nJob], [this, nJob] { onJob(nJob); });
        onClick(btnSkill, &uiCreateWindow::onSkill);
        onClick({"down/bt_ranname"}, &uiCreateWindow::offerName);
        onClick({"down/bt_create"}, &uiCreateWindow::onCreateRole);
        onEvent<ShowConfirmNoticeWindow>([this](const auto&) { bAsked = true; });
        // Place 6, which is race 2, is chosen at once so that the window doesn't wait for a first
        // tap. Both calls stand in the body because they use the buttons and the input, which are
        // members and are built by then.
        onRole(6);
        offerName();
    }

private:
    void onShow() override {
        g_scenemgr->load_scene("zhucheng");
        for (const auto* strPanel : {"left", "right", "down"}) child(strPanel).playAnimation({.bStopPrevious = true, .bChildren = true}, frameRange{0, 15});
        sendEvent(CameraFixed{{0, 5.816, -5.883}, {0, -2.219, 9.698}});
    }
    void onRelease() override {
        g_objmgr->del_obj(playerObj);
        g_scenemgr->unload_scene();
    }

    void onRole(int nRole) {
        for (int n = 1; n <= 6; ++n) {
            roleButton(n).setGray(n != nRole);
            child("left/Button" + std::to_string(n) + "/Image1").setVisible(n == nRole);
        }
        // The old model goes before the new row is looked up. If there is no row, the -1 stays,
        // and onRelease does not pass the number of a deleted object to del_obj a second time.
        g_objmgr->del_obj(std::exchange(playerObj, -1));
        roleInfo = data_manager->CreateData.get_data(getRaceIdWithCreateIndex(nRole));
        if (!roleInfo) return;
        playerObj = g_objmgr->create_obj(roleInfo->actor_file_nb, 0, 0.5, -0.8, 0, roleInfo->cityScale);
        g_objmgr->set_pitch(playerObj, -5500);
        g_objmgr->play_anim(playerObj, "stand", true, 1);
        if (roleInfo->raceId >= 1 && roleInfo->raceId <= 6) child("right/Text_3_0").setText(tRaceStories[roleInfo->raceId]);
        for (const int nJob : {0, 1})
            if (const auto* pJob = jobOf(nJob)) setFace(tJobButtons[nJob], "text_jobname", *pJob);
        if (const auto* pSkill = data_manager->SkillData.get_data(roleInfo->skillId)) setFace(btnSkill, "text_jobname_0", *pSkill);
    }
    template <class Row> void setFace(widget button, std::string_view strLabel, const Row& row) {
        button.setButtonImage(row.icon, row.icon, row.icon);
        widget{g_uimgr->get_child_window(button.nIndex, strLabel)}.setText(row.name);
    }

    // Only tells about the career; the hero takes one up later.
    void onJob(int nJob) {
        const auto* pJob = jobOf(nJob);
        if (!pJob) return;
        for (const int n : {0, 1}) tJobButtons[n].setCheck(n == nJob);
        showSimpleNotice(pJob->info);
    }
    // nJob is the index into the race's jobs, 0 for the left button and 1 for the right. Null when
    // no race is loaded or the race has no jobs, so callers must check.
    const jobRow* jobOf(int nJob) const { return roleInfo && roleInfo->jobs ? data_manager->ItemData.getJobData((*roleInfo->jobs)[nJob]) : nullptr; }

    void onSkill() {
        if (const auto* pSkill = roleInfo ? data_manager->SkillData.get_data(roleInfo->skillId) : nullptr) showSimpleNotice(pSkill->detail);
    }

    // strOffered remembers the name as it was put in; onRefused compares the input with it to tell
    // an untouched offer from a typed name.
    void offerName() { nameInput.setText(strOffered = getRandomName()); }

    void onCreateRole() {
        if (!roleInfo) return;
        if (nameInput.text().empty()) return showSimpleNotice("名字最多6个字！");
        bAsked = false;
        // Name and race are copied into the callback, because the player may edit the input or tap
        // another race before the answer comes. gGame must get what was sent.
        send(onCreate{.strUserName = nameInput.text(), .nRaceId = roleInfo->raceId}, [this, strName = nameInput.text(), nRaceId = roleInfo->raceId](const auto& answer) {
            if (!answer) return onRefused(answer.nCode);
            gGame->strUserName = strName;
            gGame->nRaceId = nRaceId;
            g_shell->setNewRoleFlag(1);
            sendEvent(LoginFinishEvent{});
        });
    }

    // Mostly the name is taken. One that was offered gives way to the next, one that the player has typed is his to change.
    void onRefused(int nCode) {
        if (bAsked) return;                      // he is asked about the connection, or his session
        if (nameInput.text() == strOffered) offerName();
        const auto strText = getNetCodeStr(nCode);
        showSimpleNotice(std::string(strText.empty() ? "创建失败，请检查名字或稍后重试！" : strText));
    }

    widget roleButton(int nRole) const { return child("left/Button" + std::to_string(nRole)); }

    const createRow* roleInfo = nullptr;
    int playerObj = -1;
    bool bAsked = false;                         // a dialog was opened since the last tap
    std::string strOffered;
    tickBox tJobButtons[2]{child("right/bt_jobleft"), child("right/bt_jobright")};
    widget btnSkill = child("right/Button_2");
    textInput nameInput{*this, "down/input_name", 8};
};

} // namespace

void addCreateWindow(classTable& tClasses) { tClasses.add<uiCreateWindow>(); }
