#pragma once

class equip_data {
public:
    void clear() {}
};
