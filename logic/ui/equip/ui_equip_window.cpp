/*
 * Shows the hero's page with worn pieces, jobs and attributes, and opens further windows from it.
 * Hiding the page closes those windows; showing it brings the panels back, plays them in and
 * redraws. In between, data events call updateView, which reads the records anew from data_manager
 * and keeps no copy. A tap on a place and the guide event both go through onShowEquipnPos, which
 * picks between the details of a worn piece and the list for an empty place.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/login.h"
#include "logic/events/player.h"
#include "logic/ui/equip/ui_more_info_window.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/top_player_attr_window.h"
#include "logic/ui/shared/ui_body_slots.h"
#include "logic/ui/shared/ui_equip_list.h"
#include "logic/ui/shared/ui_job_item.h"

namespace {

// The hero and what he wears: a tap on a piece opens it, a tap on an empty place offers what the bag holds for it.
class uiEquipWindow final : public uiPage {
public:
    uiEquipWindow() : uiPage("uiEquipWindow", "ui_zhuangbei.csd") {
        for (const auto& place : tSlots) onClick(place.slot.mainWindow, [this, nPos = place.nPos] { onShowEquipnPos(nPos); });
        onClick(child("ui_zhuangbei001_004/Button_1"), [this] { onDisplay(false); });
        onClick(child("Panel_1"), [this] { onDisplay(true); });
        onClick(btnMoreInfo, &uiEquipWindow::onMoreInfo);
        onClick(attrPanel("ui_zb_045_1"), [] { sendEvent(ShowHelpInfo{"equip"}); });
        onAny<EquipDataChg, UpdateBodyEquip>(&uiEquipWindow::updateView);
        onEvent<UpdatePlayerInfoChange>([this](const auto& changed) {
            // Changes reported for an actor other than 0 leave the page as it is.
            if (changed.nActorId == 0) updateView();
        });
        onEvent<GuideHandMain>([this](const auto& pressed) {
            if (pressed.eSuitPart > 0) onShowEquipnPos(pressed.eSuitPart);
        });
    }

    void setVisible(bool bShow) override {
        uiPage::setVisible(bShow);
        if (bShow) return;
        // The menu comes back through onDisplay(true) on the next visit, while the two windows
        // wait to be opened again.
        equipBottomMenu.setVisible(false);
        equipSelectWindow.close();
        moreInfoWindow.close();
    }

private:
    void onShow() override {
        // The last visit may have ended with the panels hidden, so they are brought back before
        // they are animated.
        onDisplay(true);
        for (const auto group : tGroups) group.playAnimation({.bChildren = true}, frameRange{0, 30});
        mask.playAnimation({});
        // Hiding the page closed the details window, so the button goes back to its closed
        // picture.
        btnMoreInfo.setButtonImage("ui_zb_003");
        updateView();
    }

    // Without the panels nothing hides the hero; a tap beside him brings them back.
    void onDisplay(bool bShow) {
        for (const auto group : tGroups) group.setVisible(bShow);
        // ui_zhuangbei001_005 also holds the node of moreInfoWindow, so that window goes out of
        // sight with it but is not closed.
        for (const auto other : {child("ui_zhuangbei001_005"), mask}) other.setVisible(bShow);
        topPlayerWindow.setVisible(bShow);
        equipBottomMenu.setVisible(bShow);
    }

    void updateView() {
        for (auto& [nPos, slot] : tSlots) {
            if (const auto* piece = data_manager->EquipData.getWorn(nPos)) slot.show(lookOf(*piece));
            else slot.clear();
            // An empty place gets its hint too, so this stands after both branches.
            slot.setHint(checkAssignEquipHint(nPos));
        }
        showUserInfo();
    }

    void showUserInfo() {
        const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
        if (!player) return;
        // The jobs need just the attribute data, so they are drawn before the hero's record is
        // asked for.
        jobItems.show(player->jobDatas);
        const auto* hero = data_manager->PlayerInfoManager.getMainPlayerInfo();
        if (!hero) return;
        // The first job decides which attribute is marked; with no jobs none is.
        const auto* job = player->jobDatas.empty() ? nullptr : data_manager->ItemData.getJobData(player->jobDatas.front().curJobType);
        // If job->main is EPAI_DEXTERITY, Text_5 alone gets the green mark. The mark is coloured
        // text, hence setRichText for the four attributes that may carry it.
        const auto main = [&](EPlayerAttrId eAttr) { return job && job->main == eAttr ? richColour("0 255 0", "(主)") : ""; };
        attrPanel("ui_zhuangbei0003Text_1").setText(text(hero->attackDown, "-", strLineBreak, hero->attackUp));
        attrPanel("ui_zhuangbei0003Text_2").setText(hero->maxHP);
        attrPanel("ui_zhuangbei0003Text_3").setRichText(text(hero->strength, main(EPAI_STRENGTH)));
        attrPanel("ui_zhuangbei0003Text_4").setRichText(text(hero->intelligence, main(EPAI_INTELLIGENCE)));
        attrPanel("ui_zhuangbei0003Text_5").setRichText(text(hero->dexterity, main(EPAI_DEXTERITY)));
        attrPanel("ui_zhuangbei0003Text_6").setRichText(text(hero->vitality, main(EPAI_VITALITY)));
    }

    void onShowEquipnPos(int nPos) {
        if (const auto* piece = data_manager->EquipData.getWorn(nPos)) return sendEvent(ShowItemInfo{EIT_BODY_EQUIP, static_cast<std::int64_t>(piece->EquipmentId), 1});
        if (auto* pList = equipSelectWindow.open()) pList->setEquipPos(nPos);
    }

    void onMoreInfo() {
        // Read before the switch: it is the state that this press leads to, for the picture and
        // the window alike.
        const bool bOpen = !moreInfoWindow.isOpen();
        btnMoreInfo.setButtonImage(bOpen ? "ui_zb_004" : "ui_zb_003");
        if (bOpen) moreInfoWindow.open();
        else moreInfoWindow.close();
    }

    widget attrPanel(std::string_view strName) const { return child(text("ui_zhuangbei001_003/ui_zhuangbei0003_001/", strName)); }

    // These initialisers call child(), which they can do because the base is built before the
    // members; the constructor body then finds them ready.
    widget mask = child("Image_1"), btnMoreInfo = attrPanel("ui_zhuangbei0003_Button_1");
    widget tGroups[4]{child("ui_zhuangbei001_001"), child("ui_zhuangbei001_003"), child("ui_zhuangbei001_004"), child("ui_zhuangbei001_006")};
    std::deque<uiBodySlot> tSlots = makeBodySlots(*this);
    uiJobItems jobItems{*this, attrPanel("ProjectNode_1"), attrPanel("ProjectNode_2"), {.xOne = 81, .xLeft = 46, .xRight = 116, .y = 199}};
    uiTopPlayerAttrWindow topPlayerWindow{*this, "ProjectNode_1"};
    uiBottomMenuBar equipBottomMenu{*this, "ui_zhuangbei001_002"};
    subWindow<uiEquipList> equipSelectWindow{*this, "uiReplaceNone"};
    subWindow<uiMoreInfo> moreInfoWindow{*this, child("ui_zhuangbei001_005/ui_zhuangbei0005_001")};
};

} // namespace

// The page class sits in an unnamed namespace, so it is registered from here, where its name is
// known.
void addEquipWindow(classTable& tClasses) { tClasses.add<uiEquipWindow>(); }
