/*
 * Shows the current gift of each of five task chains and lets the player claim it. getTaskData()
 * asks TaskInfoData for the current task of every chain, passes the task ids to the pooled cells
 * and sends UpdateGiftHint if the state is to be shown elsewhere. It runs on show and on both task
 * events. A cell turns its id into a title, a reward text and either a button or a note that the
 * task isn't done.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/activity.h"
#include "logic/events/ui.h"
#include "logic/network/gift.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/rewards.h"

namespace {

// What the player has to do for a gift.
std::string taskWords(const taskRow& task) {
    // The meaning of taskLimit depends on the type: a level, a number of days, an amount in yuan,
    // or by default the id of a map. An id without a map leaves the name blank.
    switch (task.taskType) {
    case ETT_UP_LEVEL: return text(task.taskLimit, "级奖励：");
    case ETT_OPEN_SERVER: return text("开服", task.taskLimit, "天奖励：");
    case ETT_SIGN_LOGIN: return text("签到", task.taskLimit, "天奖励：");
    case ETT_RECHARGE: return text("充值", task.taskLimit, "元奖励：");
    default:
        const auto* pMap = data_manager->ItemData.getMapData(static_cast<int>(task.taskLimit));
        return text("挑战", pMap ? pMap->name : "", "boss奖励：");
    }
}

// The next gift of one chain.
class uiGiftItem final : public uiPart {
public:
    uiGiftItem(uiPart& owner, widget node) : uiPart("uiGiftItem", owner, node) {
        // The claim names the chain and not the task. The type is read at the press, since the
        // cell may have been given another task by then.
        onClick(btnGet, [this] { claim(btnGet, onReceiveGift{eTaskType}); });
    }

    void setTaskId(int nTaskId) {
        const auto* pTask = data_manager->TaskInfoData.getTaskData(nTaskId);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // The cell hides rather than show an old gift when its task or the player is missing.
        if (!pTask || !pPlayer) return setVisible(false);
        eTaskType = static_cast<ETaskType>(pTask->taskType);
        const bool bActive = checkTaskActive(*pTask, *pPlayer, getTodayTimestamp());
        btnGet.setVisible(bActive);
        child("text_undone").setVisible(!bActive);
        child("text_title").setText(taskWords(*pTask));

        // Player values such as money and all other rewards go to separate labels. Rewards without
        // a name are dropped from both.
        std::string strMoney, strItems;
        for (const auto& reward : pTask->awardData) {
            const auto strName = rewardName(reward);
            if (strName.empty()) continue;
            if (reward.type == USER_TYPE) strMoney += text("获得", reward.num, strName, " ");
            else strItems += text(strName, "*", reward.num, " ");
        }
        child("text_money").setText(strMoney);
        child("text_items").setText(strItems);
    }

private:
    ETaskType eTaskType = ETT_UP_LEVEL;
    widget btnGet = child("bt_get");
};

// Gifts for growing: the next one of each chain that isn't finished.
class uiGiftWindow final : public uiWindow {
public:
    uiGiftWindow() : uiWindow("uiGiftWindow", "ui_libao.csd") {
        onClick({"bt_cdkey"}, [this] { cdkeyWindow.open(); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"gift"}); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateTaskInfo, UpdateTaskState>(&uiGiftWindow::getTaskData);
    }

private:
    void onShow() override { getTaskData(); }

    void getTaskData() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        std::vector<int> tTasks;
        bool bActive = false;
        // The order here is the order of the list. Each chain adds one task at most, so the five
        // cells of the pool are enough.
        for (const auto eFlag : {ETF_UP_LEVEL, ETF_OPEN_SERVER, ETF_SIGN_LOGIN, ETF_FIGHT_BOSS, ETF_RECHARGE}) {
            const auto* pTask = data_manager->TaskInfoData.getCurTask(eFlag, pPlayer->doneTaskData);
            // A chain without a current task gets no cell.
            if (!pTask) continue;
            tTasks.push_back(pTask->taskId);
            // Gathered over all chains without leaving early, because the loop must also collect
            // the remaining ids.
            bActive |= checkTaskActive(*pTask, *pPlayer, getTodayTimestamp());
        }
        gifts.update(std::move(tTasks), &uiGiftItem::setTaskId);
        sendEvent(UpdateGiftHint{bActive});
    }

    pooledList<uiGiftItem> gifts{*this, {.strScroll = "ScrollView_1", .strFirst = "gift_1", .nPool = 5, .nShown = 5}};
    lastingWindow<> cdkeyWindow{*this, "uiCdkeyWindow"};
};

} // namespace

void addGiftWindow(classTable& tClasses) { tClasses.add<uiGiftWindow>(); }
