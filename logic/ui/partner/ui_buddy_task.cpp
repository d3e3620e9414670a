/*
 * Shows a group of partner tasks and lets the player hand in goods, ask the guild for help and
 * collect the reward for the whole group. uiBuddyTask fetches the group from the server and deals
 * its tasks out to four uiTaskItem rows, each with its own copy. A row that has handed in its
 * goods marks itself done and calls finished, upon which the window fetches the group again. The
 * reward button opens when countDone reaches four.
 */
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/partner.h"
#include "logic/text/result_codes.h"
#include "logic/ui/partner/ui_buddy_dialog.h"
#include "logic/ui/shared/access.h"

#include <algorithm>
#include <deque>

namespace {

// Counts only tasks whose nDone is exactly 1; tasks marked 1, 0, 1, 1 give 3.
int countDone(const partnerTask& group) { return int(std::ranges::count(group.tSubTasks, 1, &partnerSubTask::nDone)); }

// One task of a group: goods to hand in for hearts. The guild may be asked to do it.
class uiTaskItem final : public uiPart {
public:
    uiTaskItem(uiPart& owner, widget node) : uiPart("uiTaskItem", owner, node) {
        onClick(btnHelp, &uiTaskItem::onClickHelp);
        onClick(btnSubmit, &uiTaskItem::onClickComit);
        setVisible(false);
    }

    // The task is copied, so the row doesn't depend on the group, which the window replaces with
    // each answer. nDoneCount is the group's count at this moment and changes only with the next
    // setData.
    void setData(const partnerTask& group, const partnerSubTask& shown) {
        task = shown, nKuId = group.nKuId, nDoneCount = countDone(group);
        updateView();
    }
    std::function<void()> finished;

private:
    void updateView() {
        const auto* pRow = data_manager->BuddyData.getTaskItemData(nKuId);
        setVisible(pRow);
        if (!pRow) return;
        const auto* pGoods = data_manager->ItemData.getGoodsData(task.nGoodId);
        const auto nHasCount = getItemCount(task.nGoodId);
        // Having exactly the number asked for is enough: 5 of 5 is green and can be handed in, 4
        // of 5 is red and locks the button.
        const bool bEnough = nHasCount >= task.nCount, bDone = task.nDone == 1;
        child("Panel_1/ui_bb_010_1/Image_2").showImage(pGoods ? std::optional(pGoods->goodsIcon) : std::nullopt);
        child("Panel_1/ui_bb_010_1/Text_1_0_1").setText(pGoods ? pGoods->goodsName : "");
        txtCount.setText(text(nHasCount, "/", task.nCount));
        txtCount.setTextColour(bEnough ? textColour{0, 255, 0} : textColour{255, 0, 0});
        child("Panel_1/Text_1_0_0").setText(text("X", pRow->award.nCount.value_or(0)));
        btnSubmit.setEnabled(bEnough);
        btnSubmit.setGray(!bEnough);
        for (const auto open : {btnSubmit, txtCount, child("Panel_1/Text_1")}) open.setVisible(!bDone);
        child("Panel_1/Image_3").setVisible(bDone);
        // Help can be asked once for each task: the button goes when the task is done or when
        // nHelp is 1.
        btnHelp.setVisible(!bDone && task.nHelp != 1);
    }

    void onClickHelp() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer || pPlayer->gangId == 0) return showSimpleNotice("先加入公会才能救助!");
        // nDoneCount covers the whole group, not this task: with one of four done the request is
        // refused, with two it goes out.
        if (nDoneCount < 2) return showSimpleNotice("需要先完成两个任务，才可以求助哦！");
        if (task.nHelp == 1) return showSimpleNotice("已经求助，请不要重复求助!");
        send(onTaskHelp{task}, [this](const auto& asked) {
            if (!asked) return;
            showSimpleNotice("求助成功，求助邮件已发送给公会成员!");
            // Noted in the row's own copy, so that the button goes at once without fetching the
            // group again.
            task.nHelp = 1;
            updateView();
        });
    }

    void onClickComit() {
        send(getPartnerSubmit{task, nKuId}, [this](const auto& done) {
            if (!done) return;
            task.nDone = 1;
            updateView();
            // The row is redrawn first, then the window asks the server for the group, which
            // brings the other rows their new nDoneCount. The callback has to be set before the
            // first hand-in; uiBuddyTask does so as it makes the row.
            finished();
        });
    }

    partnerSubTask task;
    int nKuId = 0, nDoneCount = 0;           // of its group
    widget btnHelp = child("Panel_1/bt_qiuzhu"), btnSubmit = child("Panel_1/bt_tijiao"), txtCount = child("Panel_1/Text_1_0");
};

// The day's tasks for the partners: two groups of four, one after the other.
class uiBuddyTask final : public uiWindow {
public:
    explicit uiBuddyTask(widget panel) : uiWindow("uiBuddyTask", panel) {
        onClick({"rl_close"}, [this] { setVisible(false); });
        onClick(btnGet, &uiBuddyTask::onGet);
        child("bt_help").setVisible(false);
        for (const auto strRow : {"ProjectNode_3", "ProjectNode_3_0", "ProjectNode_3_1", "ProjectNode_3_2"})
            tRows.emplace_back(*this, child(text("ScrollView_2/", strRow))).finished = [this] { updateView(); };
    }

private:
    void onShow() override { updateView(); }

    // Whoever was too fast, or wasn't heard, keeps what he sees.
    void updateView() {
        send(getPartnerTask{}, [this](const auto& answer) {
            group = answer ? std::optional(*answer) : std::nullopt;
            // On CODE_FAILED the rows are not redrawn. CODE_OK without a group is another matter:
            // the rows are hidden and text_over is shown.
            if (answer.nCode == CODE_FAILED) return;
            showGroup();
            child("text_over").setVisible(answer.nCode == CODE_OK && !group);
        });
    }
    void showGroup() {
        const auto* pRow = group ? data_manager->BuddyData.getTaskData(group->nTaskId) : nullptr;
        for (std::size_t i = 0; i < tRows.size(); ++i) {
            // Rows beyond the group's tasks are hidden, and so are all four when there is no group
            // or the tables do not know its nTaskId.
            if (pRow && i < group->tSubTasks.size()) tRows[i].setData(*group, group->tSubTasks[i]);
            else tRows[i].setVisible(false);
        }
        if (group) child("Text_2").setText(text("任务组数:", group->nTaskIndex, "/2"));
        child("text_ewaitaoxin").setText(text("X", pRow ? pRow->award.nCount.value_or(0) : 0));
        showGet(group && countDone(*group) == 4);
    }
    void showGet(bool bReady) {
        btnGet.setEnabled(bReady);
        btnGet.setGray(!bReady);
    }

    void onGet() {
        // Asks the group itself and not the look of the button. Three done of four ends here with
        // a notice.
        if (!group || countDone(*group) != 4) return showSimpleNotice("您还有未完成的任务哦！");
        send(getPartnerComplete{group->nTaskId}, [this](const auto& done) {
            if (!done) return;
            // Locks the button at once, before the answer to updateView brings the next group, so
            // that the same reward is not asked for twice in between.
            showGet(false);
            updateView();
        });
    }

    std::optional<partnerTask> group;
    // A deque, because emplace_back leaves the rows already made where they are. Their handlers
    // hold this, which would point to the wrong place if a row were moved.
    std::deque<uiTaskItem> tRows;
    widget btnGet = child("Button_5");
};

} // namespace

owned<uiWindow> makeBuddyTask(widget panel) { return makeOwned<uiBuddyTask>(panel); }
