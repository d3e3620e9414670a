#pragma once
#include <cstdint>
#include <string_view>

// What the game server answers with. The client shows the text of every code that it has no answer of its own for.
enum resultCode {
    CODE_OK = 0,
    CODE_FAILED = -1,          // silent
    CODE_NO_GOLD = 1001, CODE_NO_MONEY, CODE_NO_HONOR, CODE_NO_GOODS, CODE_BAG_FULL,
    CODE_NOT_YET,              // the player hasn't come so far
    CODE_USED_UP,              // for today
    CODE_GONE,                 // what was asked for is no longer there
    CODE_NO_HOLE,              // every gem hole of the piece is taken, or it has none
    CODE_HIGHEST_LEVEL,
    CODE_SIDE_FULL,            // five fight on a side, the hero among them
    CODE_TOO_MANY_HEARTS,      // more than the highest closeness takes
    CODE_OLD_VERSION = 2004,
    CODE_NAME,                 // can't be a hero's
    CODE_NAME_TAKEN,
    CODE_NO_ROLE = 3003,       // silent: the account has no role yet
    CODE_LOGIN_AGAIN = 3006,
    CODE_OTHER_DEVICE = 3020,
    CODE_GANG_OUT = 7101,      // he is in none
    CODE_GANG_FULL,
    CODE_GANG_LIMIT,           // the guild asks for more strength
    CODE_GANG_LEFT,            // he has left one today
    CODE_GANG_NAME,            // can't be a name
    CODE_GANG_NAME_TAKEN,
    CODE_GANG_NO_FUND,
    CODE_GANG_UPGRADING,       // another building
    CODE_GANG_VICES,           // enough of them
    CODE_GANG_HUNTING,         // already
    CODE_GANG_UNKNOWN,         // none has this id
    CODE_LEAGUE_HIGHEST = 7201,  // nothing to sweep above his floor
    CODE_TRAINING_EMPTY,         // the pool
    CODE_MIRRORS_LEFT,           // to beat
    CODE_TASK_DONE = 8015,
    CODE_HELP_EXPIRED = 8020,
    CODE_KEY_UNKNOWN = 9001,   // no such gift code
    CODE_KEY_USED,             // by this player
    CODE_ACTIVITY_EXPIRED = 18002,
};

// The code's text, or an empty one.
std::string_view getNetCodeStr(std::int64_t nCode);
