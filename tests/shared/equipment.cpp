// What several features show of somebody's equipment, careers and figure.
#include "logic/ui/shared/figures.h"
#include "logic/ui/shared/ui_equip_slot.h"
#include "logic/ui/shared/ui_figure.h"
#include "logic/ui/shared/ui_job_item.h"
#include "tests/kit/player.h"

namespace {

// The base window is constructed before the members, whose initialisers call child() on it. So the
// layout must keep the names slot, badges and figure, and sees() takes its paths from the same
// root.
struct equipmentWindow final : uiWindow {
    equipmentWindow() : uiWindow("equipmentWindow", "../tests/shared/equipment.csd") {}
    uiEquipSlot slot{*this, child("slot")};
    uiJobItems jobs{*this, child("badges/ProjectNode_1"), child("badges/ProjectNode_2"), {.xOne = 80, .xLeft = 40, .xRight = 120, .y = 70}};
    uiFigure figure{child("figure"), -1};
    bool sees(std::string_view strPath) const { return child(strPath).isVisible(); }
};

} // namespace

TEST(EquipSlot, showsNothingOfThePieceBefore) {
    player one;
    equipmentWindow window;
    // A piece with strength, godly data and gem holes turns several parts on, so that the second
    // show() has something to take away.
    window.slot.show(lookOf(dropEquip{.GoodsId = 60501021, .StrengthLevel = 3, .GodlyData = {{1, 2}}, .StoneHoleNum = 2}));
    EXPECT_EQ(window.child("slot/text_qhdj").getText(), "+3");
    EXPECT_TRUE(window.sees("slot/color_golden") && window.sees("slot/node_shenqi") && window.sees("slot/nodebaoshi"));
    window.slot.show({.strIcon = "icon", .nQuality = GODLY});                // its quality has no frame
    EXPECT_TRUE(window.sees("slot/Image_1"));
    for (const auto* strPart : {"color_golden", "node_shenqi", "nodebaoshi", "text_qhdj", "taozhuang", "node_hongdian"}) EXPECT_FALSE(window.sees(text("slot/", strPart))) << strPart;
}

TEST(JobItems, standInTheMiddleOrSideBySide) {
    player one;
    equipmentWindow window;
    const auto first = window.child("badges/ProjectNode_1"), second = window.child("badges/ProjectNode_2");
    const auto shown = [](widget badge) { return widget{g_uimgr->get_child_window(badge.nIndex, "ui_zhiye_treenode_gy")}.isVisible(); };
    // One job puts the first badge at xOne, 80, and hides the second. Two jobs use xLeft and
    // xRight, 40 and 120.
    window.jobs.show({{1, 4, 0}});
    EXPECT_EQ(first.x(), 80);
    EXPECT_TRUE(shown(first) && !shown(second));
    EXPECT_TRUE(window.sees("badges/level4") && !window.sees("badges/level5"));
    // Nothing is cleared in between, so this call must itself move the first badge from 80 to 40.
    window.jobs.show({{1, 10, 0}, {2, 1, 0}});
    EXPECT_EQ(first.x(), 40);
    EXPECT_EQ(second.x(), 120);
    EXPECT_TRUE(shown(first) && shown(second));
}

TEST(Figure, leavesBeforeTheNextComes) {
    player one;
    equipmentWindow window;
    const auto count = [&] { return std::ranges::count_if(one.host.scene.objects, [](const auto& entry) { return entry.second.bInWidget; }); };
    // The same model is shown again over a dressed figure. The count must stay 1, so the earlier
    // object has to leave the scene.
    window.figure.show("js_ntr1.sklxml", 1).dress(2, {{60501011, 4}, {60601011, 2}}, outfit::listed);
    window.figure.show("js_ntr1.sklxml", 1);
    EXPECT_EQ(count(), 1);
    window.figure.clear();
    EXPECT_EQ(count(), 0);
    // No unit name in this outfit may contain "shield".
    EXPECT_EQ(std::ranges::count_if(avatarUnits(2, {{60501011, 4}, {60601011, 2}}, outfit::listed), [](const auto& str) { return str.find("shield") != str.npos; }), 0);
}
