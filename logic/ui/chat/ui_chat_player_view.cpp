#include "logic/data/chat/chat_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/network/profile.h"
#include "logic/ui/shared/ui_body_slots.h"
#include "logic/ui/shared/ui_figure.h"
#include "logic/ui/shared/ui_job_item.h"

namespace {

// Another player, as the server describes him: careers, attributes, what he wears, and the way to write to him. Whatever lists
// players opens it.
class uiChatPlayerView final : public uiWindow {
public:
    uiChatPlayerView() : uiWindow("uiChatPlayerView", "ui_liaotian_playerinfo.csd") {
        child("Button_2_0").setVisible(false);
        child("ui_zhuangbei0003_Button_1").setVisible(false);
        onEvent(&uiChatPlayerView::onCheck);
        onClick({"Button_1", ""}, [this] { setVisible(false); });
        onClick(btnChat, &uiChatPlayerView::onClickChat);
    }

private:
    // The last player stays on the screen until the answer, but nobody can write to him by the new one's number.
    void onCheck(const CheckOthersInfo& asked) {
        const auto id = nUserId = asked.nUserId;
        nYayaId = asked.nYayaId;
        btnChat.setVisible(false);
        setVisible(true);
        send(onGetUserInfo{id}, [this, id](const auto& answer) {
            if (id == nUserId) updateView(answer ? *answer : otherPlayer());
        });
    }

    // Without an answer, or with a race that nobody knows, everything is empty.
    void updateView(const otherPlayer& answer) {
        const auto* pRace = data_manager->CreateData.get_data(answer.user.raceId);
        const auto& [user, attributes, tPieces] = pRace ? answer : otherPlayer();
        strName = user.userName;
        btnChat.setVisible(pRace && nYayaId);
        imgHead.showImage(pRace ? std::optional(pRace->icon) : std::nullopt);
        txtName.setText(strName);
        txtLevel.setText(pRace ? text("lv.", user.userLevel) : "");
        jobItems.show(user.jobDatas);
        const std::string tTexts[] = {text(attributes.attackDown, "-", attributes.attackUp), text(attributes.maxHP), text(attributes.strength), text(attributes.intelligence), text(attributes.dexterity), text(attributes.vitality)};
        for (std::size_t i = 0; i < std::size(tTexts); ++i) child(text("ui_zhuangbei0003_001/ui_zhuangbei0003Text_", i + 1)).setText(pRace ? tTexts[i] : "");

        for (auto& [nPos, slot] : equipItemWindows) {
            const auto piece = std::ranges::find(tPieces, nPos, &equipRecord::Position);
            auto shown = piece != tPieces.end() ? lookOf(*piece) : itemLook();
            shown.bGodly = false;
            slot.show(shown);
        }
        std::vector<equipLook> tWorn;
        for (const auto& piece : tPieces) tWorn.push_back({piece.GoodsId, piece.StrengthLevel});
        if (pRace) figure.show(pRace->actor_file, pRace->cityScale).dress(user.raceId, tWorn);
        else figure.clear();
    }

    // From now on private lines go to him, wherever the player writes them.
    void onClickChat() {
        setVisible(false);
        data_manager->ChatData.dstData = {*nYayaId, strName};
        sendEvent(ChatTypeChange{CDT_PRIVATE});
    }

    userId nUserId{};
    std::optional<std::int64_t> nYayaId;
    std::string strName;
    widget btnChat = child("Button_2"), txtName = child("player_infonode/Panel_1/Button4/Text_13"), imgHead = child("player_infonode/Panel_1/Button4/Image_6"), txtLevel = child("player_infonode/Panel_1/Button4/Text_13_0");
    uiJobItems jobItems{*this, child("ui_zhuangbei0003_001/ProjectNode_1"), child("ui_zhuangbei0003_001/ProjectNode_2"), {.xOne = 78.67, .xLeft = 40, .xRight = 112, .y = 73}};
    std::deque<uiBodySlot> equipItemWindows = makeBodySlots(*this);
    uiFigure figure{child("Panel_2"), -1.5};
};

} // namespace

void addChatPlayerView(classTable& tClasses) { tClasses.add<uiChatPlayerView>(); }
