/*
 * Shows the running festival with its raised rates, the time left and the player's payments, above
 * tiers of gifts for topping up. The page takes its words from the open festival and the main
 * player, and each tier takes its own from the award table. When the countdown ends, the window
 * hides itself.
 */
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/ui/activity/tier_page.h"
#include "logic/ui/activity/time_words.h"
#include "logic/ui/kit/countdown.h"

namespace {

// What somebody gets who has topped up so much during the festival.
class uiFestivalSurpriseItem final : public uiTierItem {
public:
    uiFestivalSurpriseItem(cellPool& list, widget node) : uiTierItem("uiFestivalSurpriseItem", list, node) {
        // The request is read at the press, so it is the one that updateView() stored for the tier
        // now in this cell.
        onClaim([this] { return gift; });
    }

private:
    void updateView() override {
        const auto* pAward = showAward(EAM_FESTIVAL_SURPRISE);
        if (!pAward) return;
        gift = {pAward->activityType, pAward->getFestivalId()};
        showWords(text("充值", pAward->activityLimit, "元开启"), text(pAward->activityLimit, "元"));
    }

    onGetFestivalGift gift;
};

// The festival that is running: what it raises, how long it lasts, and gifts for topping up.
class uiFestivalSurpriseWindow final : public uiTierPage<uiFestivalSurpriseItem> {
public:
    uiFestivalSurpriseWindow() : uiTierPage("uiFestivalSurpriseWindow", "ui_huodong_shuangbei.csd", EAM_FESTIVAL_SURPRISE, 4, 2) {
        left.ended = [this] { setVisible(false); };
    }

private:
    void updateView() override {
        const auto* pFestival = data_manager->ActivityDataManager.getOpenFestivalData();
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Without a festival or a player the earlier words stay and the countdown isn't started.
        if (!pFestival || !pPlayer) return;
        constexpr std::string_view tWords[] = {"金币", "经验", "掉落率"};
        std::string strRaised;
        // The check keeps the index inside tWords, which relies on the kinds from EFB_GOLD to
        // EFB_DROP being 1 to 3 in the order of the words. Gold and experience at 2 give ": 金币2倍,
        // 经验2倍", as only the first entry gets the colon. The ratio loses its fraction.
        for (const auto& [eAward, fRatio] : pFestival->awardsInfo)
            if (eAward >= EFB_GOLD && eAward <= EFB_DROP) strRaised += text(strRaised.empty() ? ": " : ", ", tWords[eAward - 1], static_cast<int>(fRatio), "倍");
        child("text_festival").setText(text(pFestival->activityName, strLineBreak, "活动期间", strRaised));
        txtPayment.setVisible(pFestival->chargeEnabled);
        txtPayment.setText(text("当前活动充值为:", pPlayer->festivalPayment));
        left.start(pFestival->endTime);
    }

    widget txtPayment = child("text_payment");
    countdown left{*this, child("text_left"), [](std::int64_t nSeconds) { return "剩余" + timeWords(nSeconds); }};
};

} // namespace

void addFestivalSurpriseWindow(classTable& tClasses) { tClasses.add<uiFestivalSurpriseWindow>(); }
