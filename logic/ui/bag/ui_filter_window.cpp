/*
 * Turns a click on a button into a bagView and hands it to the bag page, which does the listing.
 * One table holds both the buttons and their views, so the click handlers and the counts cannot
 * drift apart. The counts are taken when the window is shown.
 */
#include "logic/data/data_manager.h"
#include "logic/text/text.h"
#include "logic/ui/bag/bag_page.h"

namespace {

constexpr auto byPlace = equip_data::filterPosition, byQuality = equip_data::filterQuality;
// A new filter needs only a row here, provided that the layout has the button and, under it, a
// text_shuoming for the count. The last row has no filter and brings back the full list.
constexpr struct { std::string_view strButton; bagView view; } tBagFilters[] = {
    {"bt_wq_head", {byPlace, ESPT_HAT, "头盔"}},               {"bt_wq_ring", {byPlace, ESPT_RING, "戒指"}},
    {"bt_wq_shoulder", {byPlace, ESPT_SHOULDER, "肩膀"}},      {"bt_wq_chest", {byPlace, ESPT_CLOTHES, "胸甲"}},
    {"bt_wq_zs", {byPlace, ESPT_HAND_MAIN, "主手武器"}},       {"bt_wq_fs", {byPlace, ESPT_HAND_VICE, "副手"}},
    {"bt_wq_leg", {byPlace, ESPT_PANTS, "护腿"}},              {"bt_wq_foot", {byPlace, ESPT_SHOES, "鞋子"}},
    {"bt_wq_arm", {byPlace, ESPT_GLOVES, "手套"}},             {"bt_wq_necklace", {byPlace, ESPT_NECKLACE, "项链"}},
    {"bt_wq_white", {byQuality, WHITE, "白色装备"}},           {"bt_wq_green", {byQuality, GREEN, "绿色装备"}},
    {"bt_wq_blue", {byQuality, BLUE, "蓝色装备"}},             {"bt_wq_purple", {byQuality, VIOLET, "紫色装备"}},
    {"bt_wq_gloden", {byQuality, ORANGE, "橙色装备"}},         {"bt_wq_red", {byQuality, GODLY, "神器"}},
    {"bt_wq_red_0", {equip_data::filterNone, 0, "全部装备"}},
};

// Narrows the bag page to the pieces of one place or of one quality. Each button tells how many there are.
class uiFilterWindow final : public uiWindow {
public:
    explicit uiFilterWindow(uiBagPage& bag) : uiWindow("uiFilterWindow", "ui_zhuangbeishaixuan.csd") {
        // The handlers keep references to row and bag. The table has static storage, but the bag
        // page must live as long as this window.
        for (const auto& row : tBagFilters) onClick({row.strButton}, [this, &bag, &row] {
            bag.viewEquipment(row.view);
            setVisible(false);
        });
        // Closing without a choice also drops a filter that the page was showing, since the
        // default view lists everything.
        onClick({"bt_close", ""}, [this, &bag] {
            bag.viewEquipment();
            setVisible(false);
        });
    }

private:
    void onShow() override {
        // The row without a filter gets no count, so its label stays as the layout has it.
        for (const auto& [strButton, view] : tBagFilters)
            if (view.eFilter != equip_data::filterNone) child(text(strButton, "/text_shuoming")).setText(text(view.strTitle, "*", data_manager->EquipData.getBagData(view.eFilter, view.nValue).size()));
    }
};

} // namespace

owned<uiWindow> makeFilterWindow(uiBagPage& bag) { return makeOwned<uiFilterWindow>(bag); }
