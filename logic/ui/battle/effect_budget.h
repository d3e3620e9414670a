#pragma once
#include "logic/config.h"
#include "logic/data/battle/action_data.h"
#include "logic/globals.h"

#include <set>
#include <utility>

// What a figure's animation reports while it is played.
enum EGameObjEventId { EGOEI_None, EGOEI_Action_Hit, EGOEI_Client };   // the hit frame, and the one that launches a missile

// Effects that the host makes ahead, each once, and gives up with their owner.
class effectBudget {
public:
    effectBudget() = default;
    effectBudget(effectBudget&& other) noexcept : tNames(std::exchange(other.tNames, {})) {}
    effectBudget& operator=(effectBudget&& other) noexcept {
        std::swap(tNames, other.tNames);
        return *this;
    }
    ~effectBudget() {
        for (const auto& strName : tNames) g_objmgr->remove_effect_budget(strName);
    }
    void add(const std::string& strEft) {
        if (isEffect(strEft) && tNames.insert(strEft).second) g_objmgr->create_effect_budget(strEft, g->PRE_CREATE_EFFECT_COUNT);
    }
    bool has(const std::string& strEft) const { return tNames.contains(strEft); }

private:
    std::set<std::string> tNames;
};
