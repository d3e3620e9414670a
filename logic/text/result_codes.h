#pragma once
#include <string_view>

// What the game server answers with. The client shows the text of every code that it has no answer of its own for.
enum resultCode {
    CODE_OK = 0,
    CODE_FAILED = -1,          // silent
    CODE_NO_ANSWER = -2,       // the client's own, for a blocking request that no server answered
    CODE_OLD_VERSION = 2004,
    CODE_NO_ROLE = 3003,       // silent: the account has no role yet
    CODE_LOGIN_AGAIN = 3006,
    CODE_OTHER_DEVICE = 3020,
    CODE_TASK_DONE = 8015,
    CODE_HELP_EXPIRED = 8020,
    CODE_ACTIVITY_EXPIRED = 18002,
};

// The code's text, or an empty one.
std::string_view getNetCodeStr(int nCode);
