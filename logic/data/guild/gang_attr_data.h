#pragma once

class gangAttrData {
public:
    void clear() {}
};
