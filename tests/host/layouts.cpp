// Every layout of the game, looked at as a person would: texts that don't fit, buttons on each other, parts outside of their window.
#include "host/desktop/desktop_host.h"
#include "logic/events/equip.h"
#include "logic/events/ui.h"
#include "tests/kit/city_player.h"
#include "tests/kit/source_folder.h"

#include <filesystem>

TEST(Layouts, areTidy) {
    widgetTree widgets(sourceFolder() + "/layouts", 640, 960);
    int nLayouts = 0;
    for (const auto& file : std::filesystem::directory_iterator(sourceFolder() + "/layouts")) {
        if (file.path().extension() != ".xml") continue;
        const int w = widgets.load(file.path().stem().string() + ".csd", -1);
        for (const auto& strFault : widgets.untidy(w)) ADD_FAILURE() << file.path().stem().string() << ": " << strFault;
        widgets.erase(w);
        ++nLayouts;
    }
    for (const auto& strFault : widgets.faults()) ADD_FAILURE() << strFault;
    EXPECT_GT(nLayouts, 0);
}

// A notice is as large as its text, so the text has to break in it as it did when it was measured.
TEST(Layouts, suitNoticeFitsItsPaper) {
    cityPlayer he([](playerRecord& his) { his.equips = {{{.EquipmentId = equipId{1}, .GoodsId = 61501101, .Quality = ORANGE}, 0}}; });
    gHostCalls->enter([] { sendEvent(ShowItemInfo{EIT_BODY_EQUIP, 1, 1}); });
    he.one.pass(0.3);
    he.tap("ui_zhuangbei_xiangqing/card/bt_taozhuang");
    const auto& tree = he.one.host.widgets;
    const auto& words = tree.at(tree.findPath("ui_tips_small/Image_1/text_1"));
    EXPECT_LE(tree.layText(words).h, words.box.h);
    he.one.tap("ui_tips_small");
}
