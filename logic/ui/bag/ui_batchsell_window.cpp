/*
 * Offers a sale by quality, with the number of pieces beside each choice. The table filterZone
 * drives the labels, the buttons and the check for the joint sale, while the request itself goes
 * through the bag page. Whichever button is used, onClose puts the page back to its full list and
 * hides the window.
 */
#include "logic/data/data_manager.h"
#include "logic/text/text.h"
#include "logic/ui/bag/bag_page.h"

#include <algorithm>

namespace {

// Sells all pieces of a quality at once, or of the lower four. It asks nothing and closes at once.
class uiBatchsellWindow final : public uiWindow {
public:
    explicit uiBatchsellWindow(uiBagPage& bag) : uiWindow("uiBatchsellWindow", "ui_plmc.csd"), bag(bag) {
        // Holding zone by reference is fine because filterZone is static and outlasts the
        // handlers.
        for (const auto& zone : filterZone) onClick({zone.strButton}, [this, &zone] { onSell(zone.nQuality); });
        onClick({"Button_12"}, &uiBatchsellWindow::onAllSell);
        onClick({"bt_all_close", ""}, &uiBatchsellWindow::onClose);
    }

private:
    void onShow() override {
        for (const auto& zone : filterZone) child(zone.strLabel).setText(text(QualityText[zone.nQuality], "装备", countPieces(zone.nQuality)));
    }
    static std::size_t countPieces(int nQuality) { return data_manager->EquipData.getBagData(equip_data::filterQuality, nQuality).size(); }

    void onSell(int nQuality) {
        // With no piece of this quality nothing is sent; the window just closes.
        if (countPieces(nQuality) > 0) bag.sell(nQuality);
        onClose();
    }
    void onAllSell() {
        // One filled quality among the four is enough. The empty braces become an empty optional,
        // which the page takes as the sale of all four.
        if (std::ranges::any_of(filterZone, [](const auto& zone) { return countPieces(zone.nQuality) > 0; })) bag.sell({});
        onClose();
    }
    void onClose() {
        bag.viewEquipment();
        setVisible(false);
    }

    static constexpr struct { int nQuality; std::string_view strLabel, strButton; } filterZone[] = {
        {WHITE, "Text_13", "Button_8"}, {GREEN, "Text_14", "Button_9"}, {BLUE, "Text_15", "Button_10"}, {VIOLET, "Text_16", "Button_11"}};
    uiBagPage& bag;
};

} // namespace

owned<uiWindow> makeBatchsellWindow(uiBagPage& bag) { return makeOwned<uiBatchsellWindow>(bag); }
