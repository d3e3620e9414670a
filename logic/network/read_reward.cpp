/*
 * Reads what a reply grants and hands it to the player at once. Goods are stored by parseBagProp
 * and the equipment readers, while plain amounts are collected in a rewardResult and paid out by
 * credit. parseMailInfo only files mails: their rewards are kept as entries to show and are not
 * credited.
 */
#include "logic/network/read_reward.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/prop_data.h"
#include "logic/enum.h"
#include "logic/events/player.h"
#include "logic/network/read_equip.h"

#include <algorithm>

namespace {

// [kind, id, amount]
rewardEntry readRewardEntry(const replyView& list) {
    const auto tFields = list.list();
    return {numberAt<int>(tFields, 0), numberAt<int>(tFields, 1), numberAt(tFields, 2)};
}

} // namespace

std::optional<std::vector<propEntry>> parseBagProp(const replyView& reply, bool bNotAutoAdd) {
    const auto list = reply["Prop"];
    if (!list) return {};
    std::vector<propEntry> tProps;
    for (const auto& prop : list.list()) {
        if (!prop.isRecord()) continue;
        const auto nLuckyValue = prop["LuckyValue"].number<int>();
        tProps.push_back({prop.number<int>("GoodsId"), prop.number("Number"), nLuckyValue});
        // Stored piece by piece, but announced once after the loop, even for an empty list.
        if (!bNotAutoAdd) data_manager->PropData.addData(tProps.back());
    }
    if (!bNotAutoAdd) sendEvent(UpdatePropItemInfo{});
    return tProps;
}

std::optional<std::vector<battleBox>> parseBox(const replyView& reply) {
    const auto list = reply["Box"];
    if (!list) return {};
    std::vector<battleBox> tBoxes;
    for (const auto& box : list.list())
        if (box.isRecord()) tBoxes.push_back({box.number<int>("BoxId"), box.number<int>("Flag"), box.number<int>("Type"), box.number("Number"), box.number<int>("GoodsId")});
    return tBoxes;
}

// "Conversion" says that guild contribution comes with it, "AllianceDedicate" how much.
rewardResult parseReward(const replyView& reply) {
    rewardResult won{.coin = reply["Coin"].number(), .money = reply["Money"].number(), .honor = reply["Honor"].number()};
    // The test is for presence, so a "Conversion" of 0 counts too. Its own value is only the
    // fallback: 1 with an "AllianceDedicate" of 50 gives 50, without it 1.
    if (const auto nConversion = reply["Conversion"].number()) won.conversion = reply.number("AllianceDedicate", *nConversion);
    // The amounts must be in won before this call; equipment and goods reach their containers
    // through their own readers below.
    credit(won);
    won.equip = parseBagPackEquip(reply, "EquipmentList").value_or(std::vector<dropEquip>());
    won.prop = parseBagProp(reply).value_or(std::vector<propEntry>());
    return won;
}

rewardResult parseGift(const replyView& reply) {
    rewardResult won;
    won.prop = parseBagProp(reply).value_or(std::vector<propEntry>());
    // Not parseBagPackEquip, which would also put pieces into the bag that were sold at once.
    won.equip = praseEquips(reply["EquipmentList"]);
    won.coin = reply["Coin"].number(), won.money = reply["Money"].number();
    credit(won);
    return won;
}

// A mail's "Info" is a list: its text, its reward (a list of entries, or words), and what a call for help asks for.
void parseMailInfo(const replyView& reply) {
    for (const auto& row : reply["MailList"].list()) {
        if (!row.isRecord() || row.id<mailId>("MailId") == mailId{}) continue;
        mailEntry mail{.mailId = row.id<mailId>("MailId"), .type = row.number<int>("Type"), .time = row.number("AddTime")};
        auto tInfo = row["Info"].list();
        // Pads a short list with empty views, so that the indexes 0 to 2 are valid: a list with
        // one text gives a mail without reward or help.
        tInfo.resize(3);
        mail.text = tInfo[0].text();
        if (hasReward(mail.type) && tInfo[1]) {
            auto& tReward = mail.reward.emplace();
            for (const auto& entry : tInfo[1].list()) tReward.push_back(readRewardEntry(entry));
            // list() of a text is empty, so no entries means that the reward may be words. For an
            // empty list text() is empty as well.
            if (tReward.empty()) mail.rewardText = tInfo[1].text();
        }
        if (mail.type == MAIL_TYPE_TASK_HELP && tInfo[2]) mail.help = readRewardEntry(tInfo[2]);
        data_manager->mailData.addData(std::move(mail));
    }
}
