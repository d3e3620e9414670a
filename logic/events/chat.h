#pragma once
#include "logic/events/event_manager.h"
#include "logic/ids.h"

#include <optional>
#include <string>
#include <vector>

enum ChatDataType { CDT_WORLD = 1, CDT_TEAM, CDT_PRIVATE, CDT_BATTLE };
struct BattleLogLines { std::vector<std::string> tLines{}; bool bReplace = false; };   // new in the story of the battles; bReplace: in place of the last
struct ChatDataUpdate { int eType = CDT_WORLD; };
struct ChatDataHistroyResp { int eType = CDT_WORLD; };                   // an older line stands in front now
struct ChatTypeChange { int eType = CDT_WORLD; };
struct CheckOthersInfo { userId nUserId{}; std::optional<std::int64_t> nYayaId{}; };   // opens another player's profile; nYayaId: at the messaging service, if the asker knows it

struct SocietyMailRemove { mailId id{}; };
struct UpdateMailHint { bool bShow = false; };
