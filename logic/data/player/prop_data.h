#pragma once

class prop_data {
public:
    void clear() {}
};
