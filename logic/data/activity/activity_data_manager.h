#pragma once

class activityDataManager {
public:
    void clear() {}
};
