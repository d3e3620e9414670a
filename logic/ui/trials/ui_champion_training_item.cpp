/*
 * Shows one attribute's level, the bonus now and at the next level, and the cost in training value
 * and gold. The type and the training value are handed in from outside, while level, experience
 * and gold are read from the player's data. setTrainingData must come first, as it chooses the
 * type; later changes of either source end in updateView. The buttons only send a request, and its
 * result shows when new data arrive.
 */
#include "logic/ui/trials/ui_champion_training_item.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/trials/champion_training.h"
#include "logic/enum.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"

namespace {

// Indexed directly by ETrainingType, so the order must follow its values; the first entry is left
// empty.
constexpr struct { std::string_view strTitle, strIcon; } tTrainingLooks[] = {{}, {"ui_guanjun_027", "ui_tp_017"}, {"ui_guanjun_028", "ui_tp_019"}, {"ui_guanjun_025", "ui_tp_018"}, {"ui_guanjun_026", "ui_tp_020"}};

void showTrainingCost(widget label, std::int64_t nNeed, std::int64_t nHeld) {
    label.setText(text(nNeed, "/", nHeld));
    // Red only when more is needed than held: 50 of 50 is still green.
    label.setTextColour(nNeed > nHeld ? textColour{255, 0, 0} : textColour{0, 255, 0});
}

} // namespace

uiChampionTrainingItem::uiChampionTrainingItem() : uiWindow("uiChampionTrainingItem", "ui_guanjun_xunlian01.csd") {
    // Both buttons send the same request and differ only in this flag.
    onClick({"bt_train"}, [this] { requestTraining(false); });
    onClick({"bt_onekey"}, [this] { requestTraining(true); });
    onClick({"bt_close", ""}, [this] { setVisible(false); });
    onAny<UpdatePlayerAttrData>(&uiChampionTrainingItem::updateView);
}

void uiChampionTrainingItem::setTrainingData(ETrainingType eType, std::int64_t nVal) {
    eTrainType = eType;
    updateTrainVal(nVal);
}

void uiChampionTrainingItem::updateTrainVal(std::int64_t nVal) {
    nTrainVal = nVal;
    updateView();
}

void uiChampionTrainingItem::updateView() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pPlayer || !pPlayer->championTrainingData) return;
    const auto& [nLevel, nExp] = pPlayer->championTrainingData->trainings[eTrainType];
    const auto nNeed = getTrainNeed(nLevel);
    // False at the highest level, where there is no next one to show.
    const bool bNext = nLevel < CHAMPION_TRAIN_MAX_LEVEL;
    const auto showLevel = [&](std::string_view strLevel, std::string_view strBonus, int n) {
        child(strLevel).setText(text("Lv.", n));
        child(strBonus).setText(text("+", getTrainBonus(n)));
    };
    child("image_title").setImage(tTrainingLooks[eTrainType].strTitle);
    child("text_title").setText(text("Lv.", nLevel));
    child("image_now").setImage(tTrainingLooks[eTrainType].strIcon);
    showLevel("text_level", "text_bonus", nLevel);
    child("node_next").setVisible(bNext);
    child("node_next/image_next").setImage(tTrainingLooks[eTrainType].strIcon);
    // Filled at the highest level too, but node_next is hidden then.
    showLevel("node_next/text_level", "node_next/text_bonus", nLevel + 1);
    child("text_exp").setText(text(nExp, "/", nNeed));
    child("bar_exp").setPercent(100.0 * static_cast<double>(nExp) / static_cast<double>(nNeed));
    // Only what is missing counts: with 100 needed, 30 gained and 50 held, it shows "70/50" in
    // red.
    showTrainingCost(child("text_value"), nNeed - nExp, nTrainVal);
    showTrainingCost(child("text_gold"), getTrainGold(nLevel), pPlayer->userGold);
}

// How far it goes is the server's affair. The ground tells what has become of it.
void uiChampionTrainingItem::requestTraining(bool isOnekey) { send(onTrainingUpgrade{eTrainType, isOnekey}); }
