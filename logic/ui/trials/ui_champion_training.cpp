/*
 * Shows the pool of training value and the levels of four attributes, opens the window of a single
 * training, and offers to expand the pool. Server data enters by updateTrainingInit, which sets a
 * new starting point; from there tick adds what has flowed in since, up to the maximum. Each
 * change of the whole number goes through updateTrainVal, which also passes it to the training
 * window. All the figures of the reckoning must therefore be set together.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/vip.h"
#include "logic/data/trials/champion_training.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/trials/ui_champion_training_item.h"

namespace {

// The training ground: a pool of training value that fills by itself, and the four attributes that it can raise. Between two
// answers of the server the window reckons how full the pool is.
class uiChampionTraining final : public uiWindow {
public:
    uiChampionTraining() : uiWindow("uiChampionTraining", "ui_guanjun_xunlian.csd") {
        for (const auto& [eType, strButton] : tTrainings) onClick({strButton}, [this, eType] { if (auto* pItem = item.open()) pItem->setTrainingData(eType, nTrainVal); });
        onClick(btnExpand, &uiChampionTraining::onClickExpand);
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"champion"}); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateChampionTrainingInit>(&uiChampionTraining::updateTrainingInit);
        onEvent(&uiChampionTraining::tick);
        // Draws from the data already held, before any event has come.
        updateTrainingInit();
    }

private:
    void onShow() override {
        // A good answer needs nothing here, since the new figures come by
        // UpdateChampionTrainingInit. Without an answer the reckoning stops rather than run on
        // from old figures.
        send(onTraining{}, [this](const auto& answer) { if (!answer) isTimeValid = false; });
    }
    // Null if the player or his training record is missing. The pointer leads into the player's
    // data, so it is fetched anew at each use and not kept.
    static const trainingRecord* getTraining() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        return pPlayer && pPlayer->championTrainingData ? &*pPlayer->championTrainingData : nullptr;
    }

    // What the server says is where the reckoning begins.
    void updateTrainingInit() {
        const auto* pTraining = getTraining();
        // The time goes back to zero along with the new initVal; otherwise the value gained before
        // this answer would be counted twice.
        timePassed = {};
        initVal = nTrainVal = pTraining ? pTraining->nCurrent : 0;
        isTimeValid = pTraining && initVal < pTraining->nMax;
        updateView();
    }
    void tick(const Tick& passed) {
        const auto* pTraining = getTraining();
        // The player can be followed without a test here, because getTraining gives a record only
        // when there is a player.
        const auto* pVip = isTimeValid && pTraining ? data_manager->Vip.get_data(data_manager->PlayerAttrData.getMainPlayerData()->vipLevel) : nullptr;
        if (!pVip) return;
        timePassed += passed.nPassed;
        // Reckoned from the start each time, not added tick by tick, so that fractions are not
        // lost. With initVal 100, a product of 7.9 is cut to 7 and gives 107; the maximum caps it.
        const auto nNow = std::min(initVal + static_cast<std::int64_t>(seconds(timePassed) * pVip->trainRatio), pTraining->nMax);
        // A full pool ends the ticking until updateTrainingInit starts it again.
        isTimeValid = nNow < pTraining->nMax;
        // exchange stores the new value and gives the former one, so that ticks within the same
        // whole number draw nothing.
        if (std::exchange(nTrainVal, nNow) != nNow) updateTrainVal(*pTraining);
    }

    void updateView() {
        const auto* pTraining = getTraining();
        // The row of the next expansion: after 2 expansions, row 3. Without such a row there is no
        // price and the button is off.
        const auto* pPrice = pTraining ? data_manager->ItemData.getVipBuyData(pTraining->nExpansions + 1) : nullptr;
        expandCost = pPrice ? pPrice->trainCost : 0;
        child("text_cost").showText(pPrice ? std::optional(std::to_string(expandCost)) : std::nullopt);
        btnExpand.setEnabled(pPrice);
        btnExpand.setGray(!pPrice);
        if (!pTraining) return;
        for (const auto& [eType, strButton] : tTrainings) {
            const int nLevel = pTraining->trainings[eType].nLevel;
            child(text(strButton, "/text_jiacheng")).setText(text("Lv.", nLevel));
            child(text(strButton, "/text_leixing")).setText(text("+", getTrainBonus(nLevel)));
        }
        updateTrainVal(*pTraining);
    }
    void updateTrainVal(const trainingRecord& training) {
        child("bar_pool").setPercent(100.0 * static_cast<double>(nTrainVal) / static_cast<double>(training.nMax));
        child("text_pool").setText(text(nTrainVal, "/", training.nMax));
        // Keeps the training window, if there is one, at the same value as the pool.
        if (auto* pItem = item.get()) pItem->updateTrainVal(nTrainVal);
    }

    void onClickExpand() {
        ask("训练场扩建", text("是否花费", expandCost, "钻石扩建训练场？"), onTrainingPromote{});
    }

    // The button's name is also the front part of the paths to its two labels, as in
    // "Button_5/text_jiacheng".
    static constexpr struct { ETrainingType eType; std::string_view strButton; } tTrainings[] = {{ETT_STRENGTH, "Button_5"}, {ETT_INTELLIGENCE, "Button_7"}, {ETT_DEXTERITY, "Button_6"}, {ETT_VITALITY, "Button_8"}};
    std::int64_t initVal = 0, nTrainVal = 0;     // at the last answer, and by now
    tickTime timePassed{};                       // since then
    // True while the record is known and the pool is not full; tick does nothing otherwise.
    bool isTimeValid = false;
    int expandCost = 0;
    widget btnExpand = child("bt_expand");
    lastingWindow<uiChampionTrainingItem> item{*this};
};

} // namespace

void addChampionTraining(classTable& tClasses) { tClasses.add<uiChampionTraining>(); }
