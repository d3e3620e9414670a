#pragma once
#include "logic/events/event_owner.h"
#include "logic/time.h"

// A main tick, a hundred times a second.
struct Tick { tickTime nPassed{}; };
struct SceneEnd {};                           // the login or the main scene has ended; the next one comes
