/*
 * Shows the guild's fund, its entry limit and its buildings, and lets officers raise these and
 * open the windows for joining and notice. The window draws from the guild's record when shown and
 * at each update event, and hands every listed building's type to a pooled item. The item looks up
 * its own row and runs its own countdown, so the end of an upgrade redraws that item without the
 * window.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/events/guild.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/sub_window.h"

namespace {

std::string upgradeText(std::int64_t nSeconds) {
    return text("升级倒计时", strLineBreak, " ", toClock(nSeconds, " : "));
}

// A building of the guild, and what raising it costs. The guild's record says whether it is being raised.
class uiGangHallItem final : public uiPart {
public:
    uiGangHallItem(uiPart& owner, widget node) : uiPart("uiGangHallItem", owner, node) {
        onClick(btnUplevel, &uiGangHallItem::onUplevel);
        // When the time runs out, the redraw finds the upgrade still in the record but no time
        // left, which leads to finishUpgrade.
        left.ended = [this] { updateView(); };
    }
    void setBuildingData(int eBuild) {
        typeId = eBuild;
        updateView();
    }

private:
    void updateView() {
        const auto* pGang = data_manager->GangAttrData.getGangData();
        const auto* pRow = pGang ? data_manager->GangData.getBuildDataByTypeIdAndLevel(typeId, pGang->getBuildLevel(typeId)) : nullptr;
        if (!pRow) return;
        child("Image_1").setImage(pRow->buildIcon);
        child("text_cost").setText(pRow->uplevelCost);
        child("text_name").setText(text(pRow->buildName, " lv.", pRow->buildLevel));

        const auto& upgrade = pGang->buildingUpgrade;
        const bool bRaised = upgrade.typeId == typeId && upgrade.upgradeTime > 0;
        // The end is the start plus the duration minus the time bought: 1000 + 7200 - 3600 = 4600.
        // A building that isn't being raised passes 0. The result decides whether the button
        // speeds up or raises.
        bUplevelAddSpeed = left.start(bRaised ? upgrade.upgradeTime + pRow->uplevelCostTime - upgrade.speedTime : 0);
        left.setVisible(bUplevelAddSpeed);
        btnUplevel.setText(bUplevelAddSpeed ? "加速" : "升级");
        const bool bOfficer = data_manager->GangAttrData.isOfficer();
        // Any member may speed up a running upgrade; only officers may begin one.
        btnUplevel.setVisible(bUplevelAddSpeed || bOfficer);
        if (bRaised && !bUplevelAddSpeed && bOfficer) data_manager->GangAttrData.finishUpgrade();   // others see it with the server's next answer
    }

    void onUplevel() {
        // One button serves both: what the last redraw found decides between raising, which is
        // sent at once, and speeding up, which costs diamonds and is asked about first.
        if (!bUplevelAddSpeed) return send(onUpgradeGangBuilding{typeId});
        confirm(text("加速需要钻石", nAddSpeedMoney, ",可以减少１小时升级时间，你确定要加速升级吗?"), onBuildAddSpeedUplevel{});
    }

    int typeId = 0;
    bool bUplevelAddSpeed = false;
    widget btnUplevel = child("bt_uplevel");
    countdown left{*this, child("text_left"), upgradeText};
};

// Where the guild is run: its fund and buildings, who may join, and its notice.
class uiGangHallWindow final : public uiWindow {
public:
    uiGangHallWindow() : uiWindow("uiGangHallWindow", "ui_gonghui_dating.csd") {
        onClick(btnLimit, [this] { joinSettingWindow.open(); });
        onClick(btnNotice, [this] { noticeWindow.open(); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateGangAttrData, UpdateFightValSetting>(&uiGangHallWindow::updateView);
    }

private:
    void onShow() override { updateView(); }
    void updateView() {
        const auto* pGang = data_manager->GangAttrData.getGangData();
        if (!pGang) return;
        child("text_gold").setText(text("公会资金：", pGang->gangGold));
        child("text_limit").setText(fillText("战力大于%s才可加入", {std::to_string(pGang->fightValLimit)}));
        for (const auto button : {btnLimit, btnNotice}) button.setVisible(data_manager->GangAttrData.isOfficer());
        std::vector<int> tBuilds;
        // Walks the building types by number, both ends included, so the enumerators between them
        // must follow one another. Level 0 means not built and is left out.
        for (int eBuild = EBF_HALL; eBuild <= ETF_TRAIN; ++eBuild)
            if (pGang->getBuildLevel(eBuild) > 0) tBuilds.push_back(eBuild);
        builds.update(tBuilds, &uiGangHallItem::setBuildingData);
    }

    widget btnLimit = child("bt_limit"), btnNotice = child("bt_notice");
    pooledList<uiGangHallItem> builds{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 4, .nShown = 4, .nGap = 10, .nLead = 10}};
    // These two are named by text, which the compiler can't check against the classes.
    lastingWindow<> joinSettingWindow{*this, "uiGangJoinSettingWindow"}, noticeWindow{*this, "uiGonghuiNotice"};
};

} // namespace

void addGangHallWindow(classTable& tClasses) { tClasses.add<uiGangHallWindow>(); }
