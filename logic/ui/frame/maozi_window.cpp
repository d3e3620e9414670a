#include "logic/data/player/checks.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// Tells in short lines what the player has just gained or lost, one line after the other. Lines come in batches; those of a
// new source take the place of what the one before still had to say.
class uiMaoziWindow final : public uiWindow {
public:
    uiMaoziWindow() : uiWindow("uiMaoziWindow", "ui_maozi.csd") {
        mainWindow.setPos(130, 300);
        mainWindow.setEnabled(false);
        for (int k = 0; k < nLines; ++k) tLines[k] = child(text("Text_", k + 1)), tLines[k].setPos(130, nLineHeight * k);
        onEvent(&uiMaoziWindow::onTick);
        onEvent<AddMaoziInfo>([this](const auto& info) {
            startBatch(info.key);
            add(info.strLabel, info.nAmount, info.colour);
        });
        onEvent(&uiMaoziWindow::onReward);
    }

private:
    static constexpr int nLines = 14, nLineHeight = 30;
    static constexpr tickTime nLineGap = 200ms, nShowTime = 5s;
    struct maoziInfo {
        std::string strLabel;
        std::int64_t nAmount;
        std::optional<std::array<int, 3>> colour;
        std::size_t nLine;
        tickTime nWait;
    };

    void onReward(const AddMaoziInfoOfReward& event) {
        startBatch(event.key);
        if (!event.reward) return;
        print("领取在线奖励成功!");
        const auto& won = *event.reward;
        const std::pair<std::string_view, std::optional<std::int64_t>> tWorth[] = {
            {"获得金币", won.coin}, {"获得钻石", won.money}, {"获得荣誉", won.honor}, {"获得经验", won.exp}, {"获得公会贡献值", won.conversion}};
        for (const auto& [strLabel, nAmount] : tWorth)
            if (nAmount.value_or(0) != 0) add(std::string(strLabel), *nAmount);
        for (const auto& equip : won.equip) add("获得装备" + getEquipName(equip.GoodsId), 1);
        for (const auto& prop : won.prop) add("获得道具" + getGoodName(prop.GoodsId), prop.Number);
    }

    void startBatch(const maoziGroupKey& key) {
        if (key == curKey) return;
        curKey = key;
        tWaiting.clear();
    }

    // The line is the place in the queue, so a late line of a batch may take the place of one that is shown.
    void add(std::string strLabel, std::int64_t nAmount, std::optional<std::array<int, 3>> colour = {}) {
        tWaiting.push_back({std::move(strLabel), nAmount, colour, tWaiting.size() % nLines, tWaiting.empty() ? 0us : nLineGap});
    }

    void onTick(const Tick& tick) {
        if (!tWaiting.empty()) {
            setVisible(true);
            if ((tWaiting.front().nWait -= tick.nPassed) <= 0us) {
                show(tWaiting.front());
                tWaiting.pop_front();
            }
        }
        if (nShown > 0us && (nShown -= tick.nPassed) <= 0us) setVisible(false);
    }

    void show(const maoziInfo& info) {
        const auto line = tLines[info.nLine];
        const bool bGain = info.colour || info.nAmount >= 0;
        const auto [red, green, blue] = info.colour.value_or(bGain ? std::array{0, 255, 0} : std::array{255, 0, 0});
        line.setTextColour({red, green, blue, 0});
        line.setText(text(info.strLabel, bGain ? "+" : "", info.nAmount));
        line.setVisible(true);
        line.playAnimation({.bStopPrevious = true});
        nShown = nShowTime;
    }

    std::array<widget, nLines> tLines;
    std::deque<maoziInfo> tWaiting;
    maoziGroupKey curKey;
    tickTime nShown{};   // left until the layer hides
};

} // namespace

void addMaoziWindow(classTable& tClasses) { tClasses.add<uiMaoziWindow>(); }
