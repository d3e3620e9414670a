#pragma once
#include "logic/events/event_manager.h"
#include "logic/ids.h"

#include <string>
#include <vector>

enum ChatDataType { CDT_WORLD = 1, CDT_TEAM, CDT_PRIVATE, CDT_BATTLE };
struct BattleLogLines { std::vector<std::string> tLines{}; bool bReplace = false; };   // new in the story of the battles; bReplace: in place of the last
struct ChatDataUpdate { int eType = CDT_WORLD; };
struct ChatDataHistroyResp { int eType = CDT_WORLD; };                   // an older line stands in front now
struct ChatTypeChange { int eType = CDT_WORLD; };
struct CheckOthersInfo { userId nUserId{}; std::int64_t nYayaId = 0; };   // opens another player's profile

struct SocietyMailRemove { mailId id{}; };
struct UpdateMailHint { bool bShow = false; };
