// What a battle has won: the lines that tell it, and the payout.
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/equip.h"
#include "logic/events/player.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "logic/ui/shared/looks.h"

namespace {

template <class... Part> std::string dropLine(const Part&... parts) { return richColour("126 0 255", parts...); }

// A positive SellGold makes two lines, the name and the price; zero makes one. A piece without a
// row in ItemData gets the colour of quality 0 and an empty name.
void addEquipLines(std::vector<std::string>& tLines, const dropEquip& piece) {
    // A negative value gives no line here, while payOut() still puts the piece in the bag.
    if (piece.SellGold < 0) return;
    const auto* pRow = data_manager->ItemData.getEquipData(piece.GoodsId);
    const auto strColour = getItemColorStrWithQuality(pRow ? pRow->quality : 0);
    const auto strName = text("\t", pRow ? pRow->name : "", ":1");
    if (piece.SellGold > 0) {
        tLines.push_back(text(richColour(strColour, strName, " "), " "));
        tLines.push_back(richColour("79 43 21", "出售:获得金币", piece.SellGold));
    } else {
        tLines.push_back(richColour(strColour, strName, piece.Delete == 0 ? "" : text("  (背包已满，自动卖出！获得金币", piece.SellGold, ")")));
    }
}

} // namespace

std::vector<std::string> getEndLines(const battleInfo& log, bool bMail) {
    if (log.result.Win != 1) return {dropLine("战斗失败！")};
    std::vector<std::string> tLines{dropLine("战斗胜利！")};
    if (bMail) return tLines;
    // For experience and gold only presence counts, so a present 0 still gets its line. The lists
    // below must also hold something, or their heading is left out.
    if (log.result.Exp) tLines.push_back(dropLine("掉落经验:", *log.result.Exp));
    if (log.result.Coin) tLines.push_back(dropLine("掉落金币:", *log.result.Coin));
    if (log.props && !log.props->empty()) {
        tLines.push_back(dropLine("掉落物品:"));
        for (const auto& prop : *log.props) tLines.push_back(dropLine("\t", getGoodName(prop.GoodsId), ":", prop.Number));
    }
    if (log.equips && !log.equips->empty()) {
        tLines.push_back(dropLine("掉落装备:"));
        for (const auto& piece : *log.equips) addEquipLines(tLines, piece);
    }
    if (!log.boxs.empty()) {
        tLines.push_back(dropLine("掉落宝箱:"));
        for (const auto& box : log.boxs) tLines.push_back(getBoxString(box));
    }
    return tLines;
}

// Adds up the diamond boxes that carry the add flag: two of them with 5 and 10 give 15. A lost
// battle gives 0.
std::int64_t getChestMoney(const battleInfo& log) {
    std::int64_t nMoney = 0;
    for (const auto& box : log.boxs)
        if (log.result.Win == 1 && box.Flag == BOX_FLAG_ADD && box.Type == BOX_OPEN_GOODS_TYPE_MONEY) nMoney += box.Number;
    return nMoney;
}

// What was found is the player's also when he lost; gold, diamonds and experience are for the winner.
void payOut(const battleInfo& log) {
    data_manager->PlayerAttrData.expectMoney(0);
    if (log.props) {
        for (const auto& prop : *log.props) data_manager->PropData.addData(prop);
        // Sent once, after the last prop is in, and also when the list is present but empty.
        sendEvent(UpdatePropItemInfo{});
    }
    if (log.equips) {
        // A positive SellGold means that the piece was sold, so it stays out of the bag.
        for (const auto& piece : *log.equips)
            if (piece.SellGold <= 0) data_manager->EquipData.addData(piece);
        sendEvent(EquipDataChg{});
    }
    // The keys are paid behind this line too, so the boxes of a lost battle bring nothing.
    if (log.result.Win != 1) return;
    payKeys(log.boxs);
    // Battle gold and chest gold go out as one event: 100 with boxes of 50 and 20 sends 170, and a
    // total of 0 sends none.
    std::int64_t nGold = log.result.Coin.value_or(0);
    for (const auto& box : log.boxs)
        if (box.Flag == BOX_FLAG_ADD && box.Type == BOX_OPEN_GOODS_TYPE_COIN) nGold += box.Number;
    const auto nMoney = getChestMoney(log);
    if (nGold > 0) sendEvent(UpdatePlayerGoldChange{nGold});
    if (nMoney > 0) sendEvent(UpdatePlayerMoneyChange{nMoney});
    if (log.result.Exp.value_or(0) > 0) sendEvent(UpdatePlayerExpChange{log.result.Exp, log.result.Level});
}
