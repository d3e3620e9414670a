#pragma once
#include "logic/data/player/user_info.h"
#include "logic/ui/kit/ui_window.h"

// One training: its level and the next, and what that takes. The ground says how much training value there is by now.
class uiChampionTrainingItem final : public uiWindow {
public:
    uiChampionTrainingItem();
    void setTrainingData(ETrainingType eType, std::int64_t nTrainVal);
    void updateTrainVal(std::int64_t nTrainVal);

private:
    void updateView();
    void requestTraining(bool isOnekey);

    ETrainingType eTrainType = ETT_STRENGTH;
    std::int64_t nTrainVal = 0;
};
