// Dialogs that an answer closes.
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/enum.h"
#include "tests/kit/strong_player.h"

// The answer to an earlier visit closes no dialog that he has opened anew.
TEST(Dialogs, ofAnotherVisitStayOpen) {
    // Gives him beforehand what the dialogs below need, so no block has to earn it and each can go
    // straight to its request.
    strongPlayer he([](gameWorld& world, playerRecord& his) {
        leads(world, his);
        his.trials.mirrors.fill(true);
        his.goods = {{nItemHeartId, 300}, {8001, 3}};
    });
    // Typed text is read in the next tick. Without the short pass the button tapped next would
    // find the field empty.
    const auto type = [&](std::string_view strInput, std::string_view str) {
        he.one.tap(strInput);
        he.one.type(str);
        he.one.pass(0.01);
    };
    // Lets the answers come in while the dialog is open for the second time, and clears any notice
    // they brought. The dialog is closed just if it is there, so that a failure in one block does
    // not keep the next from running.
    const auto expectOpen = [&](const std::string& strDialog, const std::string& strClose) {
        he.one.waitForAnswers();
        he.notice();
        EXPECT_TRUE(he.one.sees(strDialog)) << strDialog;
        if (he.one.sees(strDialog)) he.tap(strDialog + "/" + strClose);
    };
    he.open("bt_libao");
    he.tap("ui_libao/bt_cdkey");
    std::string strCode;
    // The code is taken from the tables of the server, so it is one that the server accepts and
    // whose answer would close the dialog.
    he.one.server.change([&](gameWorld& world, playerRecord&) { strCode = world.tables.giftCodes.all().begin()->second.strCode; });
    type("ui_libao_cdkey/input_code", strCode);
    he.one.tap("ui_libao_cdkey/bt_exchange");
    // Closes and reopens without waiting, so the answer to the exchange meets the second visit.
    he.one.tap("ui_libao_cdkey/bt_close");
    he.one.tap("ui_libao/bt_cdkey");
    expectOpen("ui_libao_cdkey", "bt_close");
    he.tap("ui_libao/bt_close");

    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_hall");
    he.tap("ui_gonghui_dating/bt_limit");
    type("ui_gonghui_zhanlishezhi/input_limit", "100");
    he.one.tap("ui_gonghui_zhanlishezhi/bt_confirm");
    he.one.tap("ui_gonghui_zhanlishezhi/bt_close");
    he.one.tap("ui_gonghui_dating/bt_limit");
    expectOpen("ui_gonghui_zhanlishezhi", "bt_close");
    he.tap("ui_gonghui_dating/bt_close");
    he.tap("ui_gonghui/bt_close");

    he.open("bt_jiuguan");                               // hearts for one partner, then for the next
    he.one.tap("ui_jiuguan/bt_songheart");
    he.one.tap("ui_jiuguan_zengsong/Button_2");
    he.one.tap("ui_jiuguan_zengsong/Button_1");
    // The dialog is opened again for another partner, while the answer for the first is still to
    // come.
    he.one.tap("ui_jiuguan/Button_3");
    he.one.tap("ui_jiuguan/bt_songheart");
    expectOpen("ui_jiuguan_zengsong", "Button_1");
    he.tap("ui_jiuguan/Button_1");

    he.open("ui_bt_guanjun");
    he.tap("ui_guanjun_base/Button_jingxiang");
    for (int n = 0; n < 2; ++n) {                        // he activates a talent, and looks at them again
        he.one.tap("ui_guanjun_jingxiang/Button_2");
        // Just the first round activates and closes. The second leaves the talents open for the
        // check.
        if (n == 0) he.one.tap("ui_guanjun_jingxiang_02/Button_3"), he.one.tap("ui_guanjun_jingxiang_02/Button_2");
    }
    expectOpen("ui_guanjun_jingxiang_02", "Button_2");
}
