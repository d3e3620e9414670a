#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/ui/shared/access.h"
#include "tests/kit/player.h"

namespace {

TEST(Dialogs, scratch) {
    player one;
    sendEvent(ShowWaitingWindow{true});
    one.pass(0.7);
    one.picture("/tmp/w/kit/wait.png");
    showSimpleNotice("短的");
    one.picture("/tmp/w/kit/tip1.png");
    showSimpleNotice("一段很长的文字，它比一行能放下的文字还要长得多，所以要折成好几行，#{&C{200 0 0}C&红色的字}#也在里面");
    one.picture("/tmp/w/kit/tip2.png");
    showOkCancelWindow("重新登录", "您的账号已在其他设备登录！\\n重新登陆？", {});
    one.picture("/tmp/w/kit/ask.png");
}

}
TEST(Dialogs, box) { player one; one.pass(1); for (auto n : {"ui_tips_small", "ui_teshutishi", "ui_testloading"}) { auto& e = one.host.widgets.at(one.host.widgets.findPath(n)); std::printf("%s %g %g %g %g kind %s\n", n, e.box.x, e.box.y, e.box.w, e.box.h, e.strKind.c_str()); } }
