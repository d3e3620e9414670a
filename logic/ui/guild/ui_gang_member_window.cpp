/*
 * Shows the guild's members and carries out what is done with the selected one: changing the
 * title, expelling, handing over the lead. A selection travels as an event that the rows hear, and
 * the window reads it back from them when a button is tapped. Opening draws the data already held
 * and then asks the server; UpdateGangAttrData draws again. Rows hold ids and look the member up
 * each time, so they follow whatever data is held.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/events/chat.h"
#include "logic/events/guild.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/access.h"

#include <algorithm>

namespace {

// Tells the largest unit that isn't zero and drops the rest: one day and two hours read 离线1天. Less
// than a minute has a text of its own.
std::string offlineText(std::int64_t nSeconds) {
    const auto away = toDatetime(static_cast<double>(nSeconds));
    if (away.nDay > 0) return text("离线", away.nDay, "天");
    if (away.nHour > 0) return text("离线", away.nHour, "小时");
    if (away.nMinute > 0) return text("离线", away.nMinute, "分钟");
    return "离线小于1分钟";
}

// One member. The first tap selects the row for the buttons below the list, the second one opens the member's profile. The
// selection belongs to the row, whoever scrolls under it.
class uiGangMemberItem final : public uiPart {
public:
    uiGangMemberItem(uiPart& owner, widget node) : uiPart("uiGangMemberItem", owner, node) {
        onClick(mainWindow, &uiGangMemberItem::onSelect);
        // The tapped row is marked here too, not in onSelect; the same event clears the row that
        // was marked before, as its index differs.
        onEvent<SocietyMemberSelectState>([this](const auto& chosen) {
            bSelected = chosen.nWidget == mainWindow.nIndex;
            updateView();
        });
    }
    void setMemberData(userId id) {
        memberId = id;
        updateView();
    }
    // Looks the member up at the moment of the call, so after scrolling it is whoever the row
    // shows now. A row hidden past the end of the list keeps its mark but counts as not selected.
    const gangMember* getSelected() const { return bSelected && isVisible() ? data_manager->GangAttrData.getMember(memberId) : nullptr; }

private:
    void updateView() {
        // Set before the lookup, so the mark follows the selection even if the member isn't held;
        // the texts then stay as they were.
        imgSelected.setVisible(bSelected);
        const auto* pMember = data_manager->GangAttrData.getMember(memberId);
        if (!pMember) return;
        constexpr std::string_view tTitles[] = {"普通会员", "副会长", "会长"};
        child("text_level").setText(text("Lv.", pMember->memberLevel));
        child("text_name").setText(pMember->memberName);
        child("text_fight").setText(pMember->fightVal);
        child("text_donate").setText(pMember->donateVal);
        // The order of tTitles has to follow the values from EMT_MEMBER to EMT_LEADER. A title
        // outside them is cut to the nearer end, so it can't index past that range.
        child("text_title").setText(tTitles[std::clamp<int>(pMember->memberTitle, EMT_MEMBER, EMT_LEADER)]);
        // An offlineTime of 0 or less means online. On a selected row the hint to tap again takes
        // the place of either state.
        const bool bOnline = pMember->offlineTime <= 0;
        txtState.setText(bSelected ? "点击查看" : bOnline ? "在线" : offlineText(pMember->offlineTime));
        txtState.setTextColour(bSelected ? textColour{255, 255, 110} : bOnline ? textColour{0, 255, 0} : textColour{255, 110, 110});
    }

    void onSelect() {
        if (bSelected) sendEvent(CheckOthersInfo{memberId});
        else sendEvent(SocietyMemberSelectState{mainWindow.nIndex});
    }

    userId memberId{};
    bool bSelected = false;
    widget imgSelected = child("Image_select"), txtState = child("text_state");
};

// All members, and what the officers may do with them.
class uiGangMemberWindow final : public uiWindow {
public:
    uiGangMemberWindow() : uiWindow("uiGangMemberWindow", "ui_gonghui_chengyuan.csd") {
        onClick(btnManager, &uiGangMemberWindow::onSetTitle);
        onClick(btnReject, &uiGangMemberWindow::onReject);
        onClick(btnTransfer, &uiGangMemberWindow::onTransfer);
        onClick({"bt_quit"}, [this] { ask("退出公会", "再次加入公会所需时间24小时！是否退出当前公会？", onQuitGang{}); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateGangAttrData>(&uiGangMemberWindow::updateView);
    }

private:
    // The list that is held, and soon that of the server.
    void onShow() override {
        members.show(std::vector<userId>(), &uiGangMemberItem::setMemberData);   // from the top
        updateView();
        send(onGetSelfGangData{});
    }

    void updateView() {
        const auto* pGang = data_manager->GangAttrData.getGangData();
        // Once the guild data is gone, the next update closes the window.
        if (!pGang) return setVisible(false);
        child("text_level").setText(text("公会等级：", pGang->gangLevel));
        if (const auto* pLevel = data_manager->GangData.getLevelDataByLevel(pGang->gangLevel)) child("text_number").setText(text("公会人数：", pGang->memberNumber, "/", pLevel->maxMember));
        members.update(idsOf(pGang->memberDatas, &gangMember::memberId), &uiGangMemberItem::setMemberData);
        // Set at each update, so a change of the player's own title shows or hides the buttons
        // without reopening.
        for (const auto button : {btnManager, btnReject, btnTransfer}) button.setVisible(data_manager->GangAttrData.isOfficer());
    }

    // Gives the first row that has a selected member. With none it shows the notice itself, so
    // callers merely return on null.
    const gangMember* getSelected(std::string strNobody) const {
        for (const auto& row : members.tCells)
            if (const auto* pMember = row.getSelected()) return pMember;
        showSimpleNotice(std::move(strNobody));
        return nullptr;
    }

    void onSetTitle() {
        const auto* pMember = getSelected("你没有选择成员!");
        if (!pMember) return;
        if (pMember->memberTitle == EMT_LEADER) return showSimpleNotice("你是会长拥有最高权限无需设置!");
        // One button works both ways: the flag is true for an ordinary member and false for a 副会长.
        // The leader has been turned away above.
        send(onSetManager{pMember->memberId, pMember->memberTitle == EMT_MEMBER}, [](const auto& done) { if (done) showSimpleNotice("设置成功!"); });
    }

    void onReject() {
        const auto* pMember = getSelected("你没有选择要踢出的成员!");
        // While the request to expel this same member is under way, no second question is put.
        if (!pMember || gNetwork->isUnderWay(onGonghuiReject{pMember->memberId})) return;
        // Id and title are copied, because the dialog stays open for as long as the player likes
        // and the member's record may change or go meanwhile. The title tested after the
        // confirmation is thus the one from when the question was put.
        ask("踢出成员", text("踢出成员要减少", nRejectExp, "公会经验,是否确定踢出成员：", nameRun(*pMember), " ？"), [this, id = pMember->memberId, eTitle = pMember->memberTitle] {
            if (eTitle == EMT_LEADER) return showSimpleNotice("权限不够，无法操作");
            send(onGonghuiReject{id});
        });
    }

    void onTransfer() {
        const auto* pMember = getSelected("你没有选择要转移的成员!");
        if (!pMember) return;
        ask("转移会长", text("会长转移给：", nameRun(*pMember), " ？"), onGonghuiTransfer{pMember->memberId});
    }

    static std::string nameRun(const gangMember& member) { return richColour("93 255 4", plainText(member.memberName)); }

    widget btnManager = child("bt_manager"), btnReject = child("bt_reject"), btnTransfer = child("bt_transfer");
    pooledList<uiGangMemberItem> members{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 13, .nShown = 12, .nGap = 5, .nLead = 5}};
};

} // namespace

void addGangMemberWindow(classTable& tClasses) { tClasses.add<uiGangMemberWindow>(); }
