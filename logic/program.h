#pragma once
#include "logic/config.h"

#include <memory>

// The whole game. It lives from the app's start to its end; a restart, or a test, builds the next one in the same process.
class program {
public:
    explicit program(const hostServices& host, const configuration& settings);
    ~program();

private:
    struct members;
    std::unique_ptr<members> all;
};
