/*
 * Declares the events about equipment: changes to pieces, sales, and the choosing of pieces and
 * gems. They are plain structs that the event manager delivers by type, so sender and listener
 * need to share no more than these definitions.
 */
#pragma once
#include "logic/events/event_manager.h"
#include "logic/ids.h"

#include <vector>

struct EquipDataChg {};
struct SortEquipData {};
struct UpdateBagShow {};
struct EquipSold { int nFirst = 0, nLast = 0; };                          // all of these qualities, also what the running replay is yet to bring
struct UpdateEquipItemInfo { equipId id{}; bool bForced = false; };

enum EEquipOperateType { EEOT_NULL, EEOT_PUTON, EEOT_UNLOAD, EEOT_CHANGE, EEOT_STRENGTHEN };
struct UpdateBodyEquip { int eOperate = EEOT_NULL; int nActorId = 0; equipId id{}; };

// ---- Choosing pieces and gems

enum EEquipChooseType { EECT_MELTING = 1, EECT_INHERIT, EECT_SWALLOW = 4, EECT_NULL = 10 };
struct OpenEquipCheckBoxChoose { int eChoose = EECT_NULL; equipId id{}; };
struct AutoChooseEquipCheckData { int eChoose = EECT_NULL; equipId id{}; };
struct RemoveEquipCheckData { equipId id{}; };
// Every listener of this type gets the event, whoever asked for the choice; eChoose tells the
// purposes apart.
struct FinishEquipCheckBoxChoose { int eChoose = EECT_NULL; std::vector<equipId> tChosen{}; };
struct OpenStoneChooseWindow { int eItemType = 0; };
struct FinishStoneChoose { std::int64_t nItemId = 0; int eItemType = 0; };
