#pragma once

class playerAttrData {
public:
    void clear() {}
};
