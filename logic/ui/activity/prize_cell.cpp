/*
 * Turns a reward into a picture, a name and a count, and shows it in a cell. getPrizeLook looks it
 * up by type in the item tables or among the two kinds of money, and gives nothing for what it
 * can't show; uiPrizeCell then hides itself, and prizeCells does this for a whole row.
 */
#include "logic/ui/activity/prize_cell.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/enum.h"
#include "logic/text/text.h"

std::optional<prizeLook> getPrizeLook(const rewardEntry& reward, std::string_view strMoneyIcon) {
    const auto& tItems = data_manager->ItemData;
    // An id that the table lacks leaves row null, falls through the tests below and ends with no
    // look.
    if (const auto* row = reward.type == GOODS_TYPE ? tItems.getGoodsData(reward.id) : nullptr) return prizeLook{row->goodsIcon, row->goodsName, reward.num};
    if (const auto* row = reward.type == EQUIP_TYPE ? tItems.getEquipData(reward.id) : nullptr)
        return prizeLook{row->icon, text("Lv:", row->level), reward.num, row->isSuit > 0, row->isGodly()};
    if (reward.type != USER_TYPE || strMoneyIcon.empty()) return {};
    if (reward.id == REWARD_MONEY) return prizeLook{std::string(strMoneyIcon), "钻石", reward.num};
    if (reward.id == REWARD_GOLD) return prizeLook{"ui_qianghua_030", "金币", reward.num};
    return {};
}

void uiPrizeCell::show(const std::optional<prizeLook>& shown) {
    setVisible(shown.has_value());
    if (!shown) return;
    child("img_icon").setImage(shown->strIcon);
    child("text_name").setText(shown->strName);
    child("text_count").showText(shown->nCount ? std::optional(std::to_string(*shown->nCount)) : std::nullopt);
    child("ani_suit").setVisible(shown->bSuit);
    const auto aniGodly = child("ani_godly");            // it flashes once
    aniGodly.setVisible(shown->bGodly);
    if (shown->bGodly) aniGodly.playAnimation({.bHideAtEnd = true, .bChildren = true});
}

prizeCells::prizeCells(uiPart& owner, int nCells, std::string_view strMoneyIcon) : strMoneyIcon(strMoneyIcon) {
    // Hidden until show() has something for it.
    for (int k = 1; k <= nCells; ++k) tCells.emplace_back(owner, owner.child(text("prize_", k))).setVisible(false);
}

void prizeCells::show(const std::vector<rewardEntry>& tRewards) {
    // Runs over the cells, not the rewards: cells left over are hidden, and rewards beyond the
    // last cell are dropped.
    for (std::size_t k = 0; k < tCells.size(); ++k) {
        auto shown = k < tRewards.size() ? getPrizeLook(tRewards[k], strMoneyIcon) : std::nullopt;
        if (shown) shown->bGodly = false;
        tCells[k].show(shown);
    }
}
