/*
 * Melts the pieces that the picker has chosen and shows what came of them. This window does not
 * choose by itself: it sends events to the picker, and the choice comes back as
 * FinishEquipCheckBoxChoose, which setData stores and draws. onMelt sends that stored choice to
 * the server, shows the gains and asks for the next pieces. Forging shares the place of this
 * window and is reached through the bag page.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/player/checks.h"
#include "logic/events/login.h"
#include "logic/network/bag.h"
#include "logic/text/text.h"
#include "logic/ui/bag/bag_page.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <deque>

namespace {

// Up to six pieces become chips and essence, now and then a better piece. The picker chooses them, by itself at first; what the
// player wants to keep he takes out of its slot.
class uiMelting final : public uiWindow {
public:
    explicit uiMelting(uiBagPage& bag) : uiWindow("uiMelting", bag.child("ui_bb_rl_main")), bag(bag) {
        for (const auto line : tLines) line.setAnimationSpeed(25, false);   // long enough to be read
        // Slot names start at 1 in the layout, while the index kept for onClickEquip starts at 0
        // and matches chooseData.
        for (std::size_t i = 0; i < nMostMelted; ++i) {
            const auto& slot = equipZone.emplace_back(*this, child(text("rl_slot_", i + 1, "/Panel_1")), slotParts{.strStrength = "Text_2", .strGodly = "", .strStones = "", .strHint = "Image_2"});
            onClick(slot.mainWindow, [this, i] { onClickEquip(i); });
        }
        onClick({"rl_bt_yjtc"}, &uiMelting::onPadding);
        onClick({"rl_bt_main"}, &uiMelting::onMelt);
        onClick({"rl_bt_zbdz"}, [&bag] { bag.onForging(); });
        onClick({"rl_bt_help"}, [] { sendEvent(ShowHelpInfo{"mix"}); });
        onClick({"rl_close"}, [this, &bag] {
            bag.viewEquipment();
            setVisible(false);
        });
        onEvent<FinishEquipCheckBoxChoose>([this](const auto& answer) {
            // The event carries the purpose of the choice; answers meant for another one are
            // passed over.
            if (answer.eChoose == EECT_MELTING) setData(answer.tChosen);
        });
        onAny<GuideonMelting>(&uiMelting::onMelt);
        onEvent<GuideonForging>([&bag](const auto&) { bag.onForging(); });
    }

private:
    void onShow() override {
        // Lines and fire of an earlier melting may still be visible, so they are put away first.
        for (const auto& line : tLines) line.setVisible(false);
        imgFire.setVisible(false);
        mainWindow.playAnimation({}, frameRange{0, 15});
        for (const auto* strLoop : {"ui_ronglian_an01", "ProjectNode_1", "ProjectNode_3"}) child(strLoop).showLoop(true);
        sendEvent(GuideStepId{2});
        bag.viewEquipment();
        // Asks the picker for a first choice; the slots are filled when its answer reaches
        // setData.
        onPadding();
    }

    void onPadding() { sendEvent(AutoChooseEquipCheckData{EECT_MELTING}); }

    void setData(const std::vector<equipId>& tChosen) {
        chooseData = tChosen;
        for (std::size_t i = 0; i < equipZone.size(); ++i) {
            // Slots beyond the choice are emptied: with 4 pieces chosen, slots 4 and 5 show
            // nothing. An id whose piece is no longer found also gives an empty slot.
            const auto* pPiece = i < chooseData.size() ? data_manager->EquipData.getDataWithId(chooseData[i]) : nullptr;
            equipZone[i].show(pPiece ? lookOf(*pPiece) : itemLook());
            equipZone[i].setHint(pPiece && isBetter(*pPiece));
        }
    }
    // Better than what the hero wears: a pity to melt it.
    static bool isBetter(const equipRecord& piece) {
        const auto* pWorn = data_manager->EquipData.getWorn(piece.Position);
        // With nothing worn in that place, any piece counts as better. An equal score does not.
        return !pWorn || pWorn->equipScore < piece.equipScore;
    }

    void onClickEquip(std::size_t nSlot) {
        // A filled slot gives its piece back, an empty one opens the picker. The slot itself
        // changes only when the picker answers.
        if (nSlot < chooseData.size()) sendEvent(RemoveEquipCheckData{chooseData[nSlot]});
        else sendEvent(OpenEquipCheckBoxChoose{EECT_MELTING});
    }

    // What the server answers, the next pieces lie ready; but not for somebody who has left.
    void onMelt() {
        if (chooseData.empty()) return;
        send(onMelting{chooseData}, [this](const auto& won) {
            // The reply may come after the window was closed; showing gains or choosing new pieces
            // would then be out of place.
            if (!isVisible()) return;
            if (won) showWon(*won);
            // Also after a failed melting, so the slots get a fresh choice instead of keeping the
            // old one.
            onPadding();
        });
    }

    void showWon(const meltingResult& won) {
        imgFire.setVisible(true);
        imgFire.playAnimation({.bHideAtEnd = true, .bChildren = true});
        // More pieces than there are lines are not listed. A piece without an equipment row leaves
        // its line hidden.
        for (std::size_t i = 0; i < std::min(won.equip.size(), nPieceLines); ++i)
            if (const auto* pRow = data_manager->ItemData.getEquipData(won.equip[i].GoodsId)) {
                tLines[i].setTextColour(pRow->quality == WHITE ? textColour{0, 255, 255} : getQualityNameColor(pRow->quality));
                showLine(tLines[i], text("Lv", pRow->level, "     ", pRow->name));
            }
        // The chip lines follow the piece lines. With six of those, chip number 1 falls on index 6
        // and number 4 on index 9, which leaves index 10, the last, for the essence.
        for (int eChip = COMMON_CHIP; eChip <= EXTREME_CHIP; ++eChip)
            if (won.chips[eChip] > 0) showLine(tLines[nPieceLines + eChip - 1], text("熔炼成功：获得", getGoodName(ChipGoodsId[eChip]), "：", won.chips[eChip]));
        if (won.elites > 0) showLine(tLines.back(), text("获得", won.elites, "块强化精华"));
    }
    static void showLine(widget line, std::string_view strText) {
        line.setText(strText);
        // Needed each time, because the line hides itself at the end of its animation.
        line.setVisible(true);
        line.playAnimation({.bHideAtEnd = true}, frameRange{0, 50});
    }

    uiBagPage& bag;
    std::vector<equipId> chooseData;
    std::deque<uiEquipSlot> equipZone;
    widget imgFire = child("ProjectNode_2");
    static constexpr std::size_t nPieceLines = nMostMelted;
    // The order matters to showWon: first the pieces, then the chips by their number, and the
    // essence last.
    const std::array<widget, 11> tLines{child("text_zb_1"), child("text_zb_2"), child("text_zb_3"), child("text_zb_4"), child("text_zb_5"), child("text_zb_6"),
                                        child("text_sp_1"), child("text_sp_2"), child("text_sp_3"), child("text_sp_4"), child("text_qhjh")};
};

} // namespace

owned<uiWindow> makeMelting(uiBagPage& bag) { return makeOwned<uiMelting>(bag); }
