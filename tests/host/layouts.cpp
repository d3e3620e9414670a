// Every layout of the game, looked at as a person would: texts that don't fit, buttons on each other, parts outside of their window.
#include "host/desktop/desktop_host.h"
#include "host/desktop/text.h"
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

// The letters are 12 wide, the others 20. A line ends at each "/".
TEST(Layouts, breakLinesAsPrintersDo) {
    const auto linesOf = [](std::string_view str, double nWidth) {
        std::string strLines;
        double y = 0;
        for (const auto& piece : layText(str, true, 20, {}, nWidth).pieces) {
            for (; y < piece.y; y += lineHeight(20)) strLines += '/';
            strLines += piece.str;
        }
        return strLines;
    };
    const struct { std::string_view strText; double nWidth; std::string_view strLines; } tCases[] = {
        {"走得再远，也不换行。", 0, "走得再远，也不换行。"},
        {"走得再远也要换行", 60, "走得再/远也要/换行"},
        {"上\\n\\n下", 60, "上//下"},
        {"你好吗？", 60, "你好/吗？"},                                                    // a closing mark begins no line
        {"获得金币*6400", 80, "获得金/币*6400"},                                          // a count stays with its thing
        {"点伤害(暴击)", 80, "点伤害/(暴击)"},                                            // an opening one ends none
        {"他今天得到《“星”》！", 120, "他今天得到/《“星”》！"},                           // nor do several
        {"打出#{&C{255 0 0}C&暴击}#！", 80, "打出暴/击！"},                               // whatever their colours
        {"太好了！！！！！！", 80, "太好了！/！！！！/！"},                               // more of them than a line holds fill it
        {"金币 12,345", 100, "金币 /12,345"},                                             // a number stays whole, with its signs
        {"提高+56%了", 80, "提高/+56%了"},
        {"网址abcdefghijkl", 60, "网址a/bcdef/ghijk/l"},                                  // unless no line holds it
        {"（大）", 20, "（/大/）"}};
    for (const auto& [strText, nWidth, strLines] : tCases) EXPECT_EQ(linesOf(strText, nWidth), strLines);
}
