#pragma once
#include <string>
#include <vector>

// The chat logs and the state of the messaging service.
class chat_data {
public:
    void clear() {}
    void process_yaya(int, int, const std::vector<std::string>&) {}
};
