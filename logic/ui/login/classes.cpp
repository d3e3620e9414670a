#include "logic/events/event_owner.h"
#include "logic/features.h"

void addLoginClasses(classTable&) {}
