/*
 * Offers three sizes of donation and shows what the player and the guild own. A tap checks gold
 * and diamonds locally and sends the size; the answer isn't handled here. Instead the update
 * events of player and guild redraw the texts and lock the buttons once today's donation is
 * recorded.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/guild.h"
#include "logic/events/player.h"
#include "logic/network/guild.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/ui/shared/access.h"

namespace {

// What a member gives to the guild: once a day, in one of three sizes.
class uiGangDonateWindow final : public uiWindow {
public:
    uiGangDonateWindow() : uiWindow("uiGangDonateWindow", "ui_gonghui_juanxian.csd") {
        // Sizes count from 1, as the server gets them, while the buttons count from 0. The size is
        // captured by value, because the loop variable is gone when a tap comes.
        for (int nTier = 1; nTier <= 3; ++nTier) onClick(tButtons[nTier - 1], [this, nTier] { onDonate(nTier); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdatePlayerAttrData, UpdateGangAttrData>(&uiGangDonateWindow::updateView);
    }

private:
    void onShow() override { updateView(); }
    void updateView() {
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData()) {
            child("text_gold").setText(pPlayer->userGold);
            child("text_money").setText(pPlayer->userMoney);
        }
        if (const auto* pGang = data_manager->GangAttrData.getGangData()) child("text_fund").setText(pGang->gangGold);
        const auto* pOwn = data_manager->GangAttrData.getExtraSelfData();
        if (!pOwn) return;
        child("text_donate").setText(pOwn->donateVal);
        const bool bDone = pOwn->isDonatedToday();
        for (const auto button : tButtons) {
            button.setEnabled(!bDone);
            button.setGray(bDone);
        }
        // Passes the state on at each redraw, changed or not, so listeners must bear repeats.
        sendEvent(UpdateDonateBtnState{bDone});
    }

    // A refusal means that he is out of the guild, so what he can't pay is never asked for.
    void onDonate(int nTier) {
        // donateData is indexed by the size itself, from 1 to 3, unlike tButtons.
        if (!isGoldEnough(donateData[nTier].nGold)) return showSimpleNotice("金币不足");
        if (!isMoneyEnough(donateData[nTier].nMoney)) return showSimpleNotice("钻石不足");
        send(onGangDonate{nTier});
    }

    const widget tButtons[3]{child("bt_gold"), child("bt_min_money"), child("bt_max_money")};
};

} // namespace

void addGangDonateWindow(classTable& tClasses) { tClasses.add<uiGangDonateWindow>(); }
