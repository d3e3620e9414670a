#pragma once
#include "logic/config.h"

#include <memory>

// The whole game, one at a time. It lives from the app's start to its end; a restart, or a test, builds the next one in the same
// process. The app makes and ends it between two steps, and its services outlive it.
class program {
public:
    explicit program(const hostServices& host, const configuration& settings);
    ~program();

private:
    struct members;
    std::unique_ptr<members> all;
};
