#pragma once

class playerInfoManager {
public:
    void clear() {}
};
