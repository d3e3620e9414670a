#pragma once

class activityDataManager {
public:
    void clear() {}
    // The supreme card lasts thirty days; while it does, quick battles and boss challenges cost nothing.
    bool checkExtremeCardStateing() const;
};
