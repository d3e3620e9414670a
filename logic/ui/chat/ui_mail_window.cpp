/*
 * Lists the player's mails on two tabs and lets him claim, look at, help with or remove each of
 * them. The window hands only mail ids to the list; a row looks its mail up in mailData whenever
 * it is drawn and keeps id and type for its buttons. The list is drawn first from what mailData
 * holds, then again when the server has answered or a SocietyMailRemove event arrives.
 */
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/events/battle.h"
#include "logic/events/chat.h"
#include "logic/network/mail.h"
#include "logic/network/partner.h"
#include "logic/text/text.h"
#include "logic/time.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/ui_tabs.h"
#include "logic/ui/shared/rewards.h"

namespace {

// One mail of the list, with the buttons that its kind allows.
class uiMailItemWindow final : public uiPart {
public:
    uiMailItemWindow(uiPart& owner, widget node) : uiPart("uiMailItemWindow", owner, node) {
        // The handlers read the id at the tap, because the same row shows other mails in the
        // course of time.
        onClick(btnReward, [this] { claim(btnReward, onMailReward{id}); });
        onClick(btnLook, &uiMailItemWindow::onLook);
        onClick(btnHelp, [this] { claim(btnHelp, onMailHelp{id}); });
        onClick(btnRemove, [this] { send(onMailRemove{id}); });
    }

    void updateData(mailId shown) {
        const auto* pMail = data_manager->mailData.getDataByMailId(shown);
        setVisible(pMail);
        // A mail that is gone hides its row, and with it the buttons, which would still carry the
        // previous id.
        if (!pMail) return;
        id = shown, type = pMail->type;
        // Claiming and removing exclude each other: as long as a reward can be claimed, the row
        // offers no way to delete the mail.
        const bool bReward = pMail->canBeClaimed();
        btnReward.setVisible(bReward);
        btnLook.setVisible(type == MAIL_TYPE_RACEFAIL || type == MAIL_TYPE_WAR_FAIL);
        btnHelp.setVisible(type == MAIL_TYPE_TASK_HELP);
        btnRemove.setVisible(!bReward);
        strTime.setRichText(toDatetimeInter2String(pMail->time));
        strText.setRichText(pMail->text + richColour("0 200 0", pMail->help ? rewardWords({*pMail->help}) : ""));
        // Depends on the reward itself and not on bReward, so the row still tells what the mail
        // brought when it can no longer be claimed.
        strReward.setVisible(pMail->reward.has_value());
        if (pMail->reward) strReward.setRichText(pMail->rewardText + rewardWords(*pMail->reward));
    }

private:
    // The battle page shows the fight that the mail tells of, then goes on with its own.
    void onLook() {
        if (id <= mailId{}) return;
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        // The button shows for two types only, so whatever is not MAIL_TYPE_WAR_FAIL here is
        // MAIL_TYPE_RACEFAIL. A third type with this button would need its own case.
        sendEvent(BattleNextData{{.nType = type == MAIL_TYPE_WAR_FAIL ? BattleType::TEAM : BattleType::JJC, .nMailId = id, .bPlayOnce = true}});
    }

    mailId id{};
    int type = 0;
    widget strTime = child("Panel_1/Text_1"), strText = child("Panel_1/Text_1_0"), strReward = child("Panel_1/Text_1_0_0");
    widget btnReward = child("Panel_1/Button_1"), btnLook = child("Panel_1/Button_1_0"), btnHelp = child("Panel_1/Button_1_0_1"), btnRemove = child("Panel_1/Button_1_0_0");
};

// The player's mails: help requests of the guild on one tab, all others on the other.
class uiMailWindow final : public uiWindow {
public:
    uiMailWindow() : uiWindow("uiMailWindow", "ui_youjian.csd") {
        onClick({"ui_youjian_close", "Image_1"}, [this] { setVisible(false); });
        onClick({"ui_youjian_help"}, [] { sendEvent(ShowHelpInfo{"mail"}); });
        onEvent<SocietyMailRemove>([this](const auto&) { updateMails(); });
    }

private:
    // What is held already, and soon the new ones below it.
    void onShow() override {
        showMails();
        // A failed request leaves the mails on the screen as they are.
        send(onMailInfo{}, [this](const auto& answer) { if (answer) updateMails(); });
    }
    auto getIds() const { return idsOf(data_manager->mailData.getData(tabs.getChosen() == 0), &mailEntry::mailId); }
    // Starts the list anew, for an opening or another tab; updateMails is for changes while the
    // player is reading.
    void showMails() { mails.show(getIds(), &uiMailItemWindow::updateData); }
    void updateMails() { mails.update(getIds(), &uiMailItemWindow::updateData); }

    uiTabs tabs{*this, {"ui_youjian_zbpage", "ui_youjian_wppage"}, [this] { showMails(); }};
    pooledList<uiMailItemWindow> mails{*this, {.strScroll = "ScrollView_1", .strFirst = "youjian001", .nPool = 7, .nShown = 5}};
};

} // namespace

void addMailWindow(classTable& tClasses) { tClasses.add<uiMailWindow>(); }
