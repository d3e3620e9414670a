/*
 * Lists the open activities and opens the page that belongs to the pressed one. One table ties
 * each activity mode to its page and its picture, and both the page map and the cells are filled
 * from it. The list comes from ActivityDataManager and is drawn on show and again on
 * UpdateActivityState. Each cell remembers the mode it was last given, and a press goes from that
 * mode through activityDatas to the page.
 */
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/network/activity.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/sub_window.h"

#include <algorithm>

namespace {

// An activity needs a row here to get its page and its picture. The modes must differ, since
// try_emplace keeps the first row of a mode and the search for the picture stops there too.
constexpr struct { int eMode; std::string_view strPage, strIcon; } tActivities[] = {
    {EAM_OPEN_SERVER, "uiActivityKfcj", "ui_hd_005"},           {EAM_ROTARY_PLATE, "uiActivityZp", "ui_hd_009"},     {EAM_CHARGE_REPAY, "uiChargeRepayWindow", "ui_hd_006"},
    {EAM_GROWTH_PLAN, "uiGrowthPlanWindow", "ui_hd_010"},       {EAM_VIP_BENEFIT, "uiVipBenefitWindow", "ui_hd_015"}, {EAM_FESTIVAL_SURPRISE, "uiFestivalSurpriseWindow", "ui_hd_018"},
    {EAM_EXTREME_CARD, "uiExtremeCardWindow", "ui_hd_017"},     {EAM_MONTH_CARD, "uiMonthCardWindow", "ui_hd_016"},  {EAM_VIP_GROWTH, "uiVipGrowthWindow", "ui_hd_014"},
    {EAM_EVERYDAY_CHARGE, "uiActivityMzcz", "ui_hd_008"},       {EAM_EVERYDAY_CONSUME, "uiActivityMzxf", "ui_hd_007"}};

// An open activity: its name as a picture, and a red dot when something can be claimed there.
class uiActivityItem final : public uiPart {
public:
    uiActivityItem(uiPart& owner, widget node) : uiPart("uiActivityItem", owner, node) {}
    void setActivityMode(const openState& shown) {
        activityMode = shown.mode;
        // A mode without a row leaves the picture that the cell had before.
        if (const auto it = std::ranges::find(tActivities, shown.mode, [](const auto& row) { return row.eMode; }); it != std::end(tActivities)) child("img_name").setImage(it->strIcon);
        child("tishi").setVisible(shown.hint);
    }
    int getActivityMode() const { return activityMode; }
    widget getActivityButton() const { return child("bt_open"); }

private:
    int activityMode = -1;
};

// The activity centre: lists what is open, and opens a page for each.
class uiActivityWindow final : public uiWindow {
public:
    uiActivityWindow() : uiWindow("uiActivityWindow", "ui_huodong.csd") {
        for (const auto& row : tActivities) activityDatas.try_emplace(row.eMode, *this, row.strPage);
        // The mode is read at the press and not here, because a redraw can give the cell another
        // activity. The handler holds a reference to the cell, so the cells must stay where they
        // are.
        for (const auto& item : activityItems.tCells) onClick(item.getActivityButton(), [this, &item] { openActivity(item.getActivityMode()); });
        onClick({"bt_close", ""}, [this] {
            data_manager->ActivityDataManager.checkAllActivityItemState();   // the city's red dot follows
            setVisible(false);
        });
        // While hidden it can skip the redraw, as onShow draws the list anew.
        onEvent<UpdateActivityState>([this](const auto&) { if (isVisible()) checkActivityOpen(); });
    }

private:
    // The server's answer counts from the next redraw on.
    void onShow() override {
        send(onGetActiveActivity{});
        data_manager->ActivityDataManager.checkAllActivityItemState();
        checkActivityOpen();
    }
    void checkActivityOpen() { activityItems.show(data_manager->ActivityDataManager.getActiveActivity(), &uiActivityItem::setActivityMode); }
    void openActivity(int eMode) {
        if (const auto it = activityDatas.find(eMode); it != activityDatas.end()) it->second.open();
    }

    std::map<int, lastingWindow<>> activityDatas;
    pooledList<uiActivityItem> activityItems{*this, {.strScroll = "ScrollView_1", .strFirst = "activity_1", .nPool = 6, .nShown = 5}};
};

} // namespace

void addActivityWindow(classTable& tClasses) { tClasses.add<uiActivityWindow>(); }
