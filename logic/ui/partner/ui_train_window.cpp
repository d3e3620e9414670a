/*
 * Asks the server for attribute changes, previews them, and then saves or drops them. A roll lives
 * in tRolls under its partner's id, so it outlasts a switch to another partner, and saving sends
 * back the same values that were received. updateView() derives what is shown from tRolls and the
 * stored data, and the tier pressed last decides which caps it may tell.
 */
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/network/partner.h"
#include "logic/ui/partner/ui_buddy_dialog.h"
#include "logic/ui/shared/access.h"

namespace {

// Trains a partner's four attributes. Every roll is paid; it counts when it is saved, and waits for that until the tavern closes.
class uiTrainWindow final : public uiBuddyDialog {
public:
    uiTrainWindow() : uiBuddyDialog("uiTrainWindow", "ui_jiuguan_ybpy.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        // Index 0 has no button; button names and indices of fosterTiers agree from 1 on.
        for (int nTier = 1; nTier < std::ssize(fosterTiers); ++nTier) onClick({text("Button_", nTier)}, [this, nTier] { onSelBtn(nTier); });
        onClick(btnSave, &uiTrainWindow::onSave);
        onClick(btnCancel, [this] { dropRoll(nShownId); });
        onEvent<UpdatePlayerAttrData>([this](const auto&) { if (isVisible()) updateView(); });
    }

    void setData(int nBuddyId) override {
        nShownId = nBuddyId;
        updateView();
    }

    void updateView() override {
        const auto* pRow = data_manager->BuddyData.getBuddyData(nShownId);
        const auto* pMain = pRow ? data_manager->ItemData.getEquipAttrData(pRow->nMainAttriId) : nullptr;
        child("Image_head").showImage(pRow && !pRow->sHeadIcon.empty() ? std::optional(pRow->sHeadIcon) : std::nullopt);
        child("text_name").setText(buddyNameLevel(nShownId));
        child("text_main").setText(pMain ? text("主属性：", pMain->name) : "");

        const auto* pBuddy = data_manager->BuddyData.getData(nShownId);
        const auto* pInfo = data_manager->PlayerInfoManager.getPlayerInfoByRoleId(nShownId);
        const auto roll = tRolls.find(nShownId);
        const bool bRoll = roll != tRolls.end();
        // The order must match the indices of Attrbute and of the roll, and the numbers of the
        // widgets: strength is index 0 and goes to text_old1 and text_new1.
        constexpr std::int64_t player_attribute::* tTotals[] = {&player_attribute::strength, &player_attribute::intelligence, &player_attribute::dexterity, &player_attribute::vitality};
        for (std::size_t i = 0; i < std::size(tTotals); ++i) {
            const int nChange = bRoll ? roll->second[i] : 0;
            // The cap is tested against the trained part plus the roll, while text_old shows the
            // partner's whole attribute.
            const auto strCap = pBuddy ? getCapText(pBuddy->Attrbute[i] + nChange, pBuddy->userLevel) : "";
            child(text("text_old", i + 1)).setText(pBuddy && pInfo ? text(pInfo->*tTotals[i]) : "");
            // A reached cap takes the place of the change, even without a roll. A change of -3 is
            // red and brings its own sign; 0 is treated like a gain and shows as +0.
            child(text("text_new", i + 1)).setRichText(!strCap.empty() ? std::string(strCap) : !bRoll ? "" : nChange < 0 ? richColour("255 0 0", nChange) : richColour("255 255 0", "+", nChange));
        }
        for (int nTier = 1; nTier < std::ssize(fosterTiers); ++nTier) {
            const auto& tier = fosterTiers[nTier];
            const bool bEnough = isGoldEnough(tier.nGold) && isMoneyEnough(tier.nMoney);
            child(text("Button_", nTier, "/count")).setRichText(richColour(bEnough ? "11 125 0" : "210 22 0", tier.nGold + tier.nMoney));
        }
        btnSave.setVisible(bRoll);
        btnCancel.setVisible(bRoll);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        child("text_gold").setText(pPlayer ? pPlayer->userGold : 0);
        child("text_money").setText(pPlayer ? pPlayer->userMoney : 0);
    }

private:
    // The highest cap that this has reached, of the tier pressed last and those above it.
    std::string_view getCapText(int nTrained, int nLevel) const {
        // Indexed by tier. After a press on tier 2 the loop tries 4, 3 and 2, but not 1; before
        // the first press nSelIndex is -1 and no cap is told. The limit grows with the level: an
        // nCap of 4 at level 30 would be reached at 120.
        constexpr std::string_view tCaps[] = {"", "普通MAX", "高级MAX", "白金MAX", "至尊MAX"};
        if (nSelIndex > 0)
            for (int nTier = 4; nTier >= nSelIndex; --nTier)
                if (nTrained >= std::int64_t{fosterTiers[nTier].nCap} * nLevel) return tCaps[nTier];
        return "";
    }

    void onSelBtn(int nTier) {
        // Kept even if the press is refused below, so the next updateView() tells the caps from
        // this tier on.
        nSelIndex = nTier;
        const auto& tier = fosterTiers[nTier];
        if (!isGoldEnough(tier.nGold)) return showSimpleNotice("金币不足！");
        if (!isMoneyEnough(tier.nMoney)) return showSimpleNotice("钻石不足！");
        if (!isVipEnough(tier.nVipLevel)) return showSimpleNotice(text("需要VIP等级：", tier.nVipLevel));
        // The id is captured because another partner may be shown when the answer comes. A new
        // roll replaces one that wasn't saved.
        send(getPartnerFoster{nShownId, nTier}, [this, nBuddyId = nShownId](const auto& roll) {
            if (!roll) return;
            tRolls[nBuddyId] = *roll;
            updateView();
        });
    }

    void onSave() {
        const auto roll = tRolls.find(nShownId);
        if (roll == tRolls.end()) return;
        // Only a confirmed save drops the roll; after a failure it stays and can be sent again.
        send(getPartnerSave{nShownId, roll->second}, [this, nBuddyId = nShownId](const auto& done) {
            if (!done) return;
            dropRoll(nBuddyId);
            changed();
        });
    }
    void dropRoll(int nBuddyId) {
        tRolls.erase(nBuddyId);
        updateView();
    }

    int nShownId = 0, nSelIndex = -1;        // the partner, and the tier that was pressed last
    std::map<int, partnerBonus> tRolls;      // by partner, as long as they are neither saved nor dropped
    widget btnSave = child("Button_5"), btnCancel = child("Button_5_0");
};

} // namespace

void addTrainWindow(classTable& tClasses) { tClasses.add<uiTrainWindow>(); }
