/*
 * Works out how many hearts are missing for the next closeness and sends a gift of that size or of
 * the typed size. Both ways go through give(), which checks the player's stock before the request.
 * After success the dialog closes and changed() lets its opener fetch fresh data; after a failure
 * it stays open.
 */
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/network/partner.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/partner/ui_buddy_dialog.h"
#include "logic/ui/shared/access.h"

namespace {

// Gives hearts to a partner: as many as the player types, or all that the next closeness takes.
class uiHeartGiveWindow final : public uiBuddyDialog {
public:
    uiHeartGiveWindow() : uiBuddyDialog("uiHeartGiveWindow", "ui_jiuguan_zengsong.csd") {
        onClick({"Button_1", ""}, [this] { setVisible(false); });
        onClick({"Button_2_0"}, &uiHeartGiveWindow::onBtnGive);
        onClick({"Button_2"}, [this] { if (nNeedCount > 0) give(nNeedCount); });
    }

    // The number typed last stays, under the hint.
    void setData(int nBuddyId) override {
        nShownId = nBuddyId;
        updateView();
        count.mainWindow.setText("点击输入赠送桃心的数量");
    }
    void updateView() override {
        const auto* pBuddy = data_manager->BuddyData.getData(nShownId);
        const auto* pRow = pBuddy ? data_manager->BuddyData.getCloseDataWithActorId(nShownId, pBuddy->nRelationLev) : nullptr;
        // With 80 needed and 30 given this is 50. It is 0 when the partner's data is missing or
        // the need is already met, and then the button that gives the rest does nothing.
        nNeedCount = pRow ? std::max<std::int64_t>(pRow->nHeartNeed - pBuddy->nPeach, 0) : 0;
        child("Text_2_1").setText(getItemCount(nItemHeartId));
        child("Text_2_0_0").setText(nNeedCount);
    }

private:
    void onBtnGive() {
        const auto& strCount = count.text();
        if (strCount.empty()) return;
        // So "007" passes as 7, while "-5" and "000" get the notice.
        if (strCount.find_first_not_of("0123456789") != strCount.npos || strCount.find_first_not_of('0') == strCount.npos) return showSimpleNotice("别闹，只能输入正整数！");
        // A number that can't be converted becomes the largest one, so that give() turns it down
        // for lack of hearts.
        give(toNumber<std::int64_t>(strCount).value_or(std::numeric_limits<std::int64_t>::max()));
    }
    void give(std::int64_t nCount) {
        if (getItemCount(nItemHeartId) < nCount) return showSimpleNotice("桃心不足！");
        send(getPartnerUpgrade{nShownId, nCount}, [this, close = closing()](const auto& done) {
            if (!done) return;
            close();
            changed();
        });
    }

    int nShownId = 0;
    std::int64_t nNeedCount = 0;
    textInput count{*this, "Text_5", 20, true, "Image_2"};
};

} // namespace

void addHeartGiveWindow(classTable& tClasses) { tClasses.add<uiHeartGiveWindow>(); }
