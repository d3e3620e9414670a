/*
 * Small tables and lookups that the battle's view shares: places, tags, times, colours, skill
 * names and the way into the battle log.
 */
#include "logic/ui/battle/battle_helpers.h"

#include "logic/data/battle/skill_data.h"
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/globals.h"
#include "logic/text/text.h"

std::optional<point3> getActorPos(actorOrder order) {
    // Places of side 1 by slot; side 2 mirrors them in x, so slot 2 stands at -1.5 on side 1 and
    // at 1.5 on side 2.
    constexpr point3 tLeft[] = {{-2.35, -1.8, 0}, {-1.5, -1.4, 0.5}, {-1.5, -2.2, -0.5}, {-2.35, -1.0, 1.0}, {-2.35, -2.6, -1.0}};
    if (order.side() < 1 || order.side() > 2 || order.slot() < 1 || order.slot() > 5) return {};
    auto pos = tLeft[order.slot() - 1];
    if (order.side() == 2) pos.x = -pos.x;
    return pos;
}

std::string_view getActorTagName(int eTag) {
    // The index is the EActorTagType value; the empty first name fills the unused 0.
    constexpr std::string_view tNames[] = {"", "buff", "XueTiao", "ZhuShou", "DaZhao"};
    return eTag >= EATT_Buff && eTag <= EATT_DaZhao ? tNames[eTag] : "";
}

tickTime getActionTime(std::string_view strAction) { return strAction == "show_buff" ? 750ms : strAction == "show_skill_name" ? 1s : 0s; }

std::string_view getNameColor(int nSide) { return nSide == 1 ? "185 29 223" : "3 19 223"; }

std::string getSkillName(int nSkillId) {
    if (nSkillId == 0) return "普通攻击";
    const auto* row = data_manager->SkillData.get_data(nSkillId);
    // A skill without a row shows its number, in another colour.
    return row ? richColour("1 133 14", row->name) : richColour("39 110 255", nSkillId);
}

void addLog(std::vector<std::string> tLines, bool bReplace) { data_manager->ChatData.addBattleLog(std::move(tLines), bReplace); }
