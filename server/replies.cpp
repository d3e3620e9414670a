/*
 * Turns the server's records into the JSON of its replies. The smaller builders each tell one kind
 * of thing: attributes, a piece of equipment, goods or boxes. The profile lays the account's own
 * fields over the hero's attributes, and withAttributes adds fresh attributes to a reply that is
 * already made. Nothing here changes a record, so an operation has to finish its changes before it
 * builds the reply.
 */
#include "server/replies.h"

#include "logic/data/item/item_data.h"
#include "server/attributes.h"

json attributesJson(const player_attribute& attributes) {
    json all;
    // A field points either to a whole number or to a rate. Where pValue is null, pRate is the one
    // that is set, and the JSON number gets the matching type.
    for (const auto& field : attributeFields) {
        auto& value = all[std::string(field.strKey)];
        if (field.pValue) value = attributes.*field.pValue;
        else value = attributes.*field.pRate;
    }
    return all;
}

json equipJson(const serverTables& tables, const dropEquip& piece) {
    // A piece whose GoodsId has no row is still told, with Position 0.
    const auto* pRow = tables.items.getEquipData(piece.GoodsId);
    return {{"EquipmentId", piece.EquipmentId}, {"GoodsId", piece.GoodsId}, {"Position", pRow ? pRow->nPos : 0}, {"Quality", piece.Quality},
            {"StrengthenLevel", piece.StrengthLevel}, {"AttrbuteData", joinEquipAttrbuteData(piece.AttrbuteData)}, {"GodlyData", joinGodlyData(piece.GodlyData)},
            {"GemStoneHole", piece.StoneHoleNum}, {"GemStoneData", joinGemStoneData(piece.GemStoneData)}, {"Bind", piece.Bind}, {"Sell", piece.SellGold}, {"Delete", piece.Delete}};
}

json propsJson(const serverTables& tables, const std::map<int, std::int64_t>& goods) {
    auto list = json::array();
    for (const auto& [nGoodsId, nNumber] : goods) {
        json prop{{"GoodsId", nGoodsId}, {"Number", nNumber}};
        // The key appears only for goods that have a lucky value, so a reader must allow for its
        // absence.
        if (const auto* pRow = tables.items.getGoodsData(nGoodsId); pRow && pRow->luckyValue != 0) prop["LuckyValue"] = pRow->luckyValue;
        list.push_back(std::move(prop));
    }
    return list;
}

json boxesJson(const std::vector<battleBox>& boxes) {
    auto list = json::array();
    for (const auto& box : boxes) list.push_back({{"BoxId", box.BoxId}, {"Flag", box.Flag}, {"Type", box.Type}, {"Number", box.Number}, {"GoodsId", box.GoodsId}});
    return list;
}

json userJson(const serverTables& tables, const playerRecord& player) {
    const auto& info = player.info;
    auto skills = json::array(), stalls = json::array(), cards = json::array(), claims = json::array();
    for (const auto& skill : info.skills)
        skills.push_back({{"Id", skill.SkillId}, {"Type", skill.Type}, {"Attack", skill.Attack}, {"HangUp", skill.HangUp}, {"Defense", skill.Defense},
                          {"League", skill.League}, {"Sort", skill.Sort}, {"Scuffle", skill.Scuffle}, {"ScuffleSort", skill.ScuffleSort}});
    // Two plain numbers make a JSON array and not an object, so each entry is a pair such as [3,
    // 1]: the charge id, then how often it was used. The cards below are pairs of time and charge
    // id in the same way.
    for (const auto& [nChargeId, nUsed] : info.chargeData) stalls.push_back({nChargeId, nUsed});
    for (const auto& card : info.cardData) cards.push_back({card.nTime, card.nChargeId});
    // The flags count from 1 but the JSON array from 0, so the claims of flag 3 stand at index 2.
    // A flag without claims still adds its empty list, or all later ones would move to the wrong
    // place.
    for (int nFlag = 1; nFlag <= EAF_COUNT; ++nFlag) {
        auto& list = claims.emplace_back(json::array());
        for (const auto n : info.doneActivityData[nFlag]) list.push_back(std::to_string(n));
    }
    // Made an object at the start, so that a player without partners sends {} and not null. JSON
    // keys have to be strings, and the levels are sent as strings too.
    json closeness = json::object();
    for (const auto& [nPartnerId, nLevel] : info.buddyRelations) closeness[std::to_string(nPartnerId)] = std::to_string(nLevel);

    // The attributes come first because update overwrites: where both have a key of the same name,
    // the value from the account wins.
    auto all = attributesJson(heroAttributes(tables, player));
    all.update({{"UserId", info.userId}, {"UserName", info.userName}, {"AccountId", info.AccountId}, {"Level", info.userLevel}, {"Vip", info.vipLevel}, {"RaceId", info.raceId},
                {"AllianceId", fullGangId(info.gangId, nServerGroup)}, {"TrainerLevel", info.trainerLevel}, {"Amount", info.chargeMoney},
                {"Occupation", joinJobData(info.jobDatas)}, {"OccupationPoint", info.jobPoint}, {"PackageSize", info.bagSize}, {"Honor", info.honorVal},
                {"Experience", info.userExp}, {"Coin", info.userGold}, {"Money", info.userMoney}, {"Skill", skills}, {"AttrbuteSkill", json::array()},
                {"DekaronData", joinDekaronData(info.dekaronData)}, {"HangUpData", joinHangup(info.hangUpData)}, {"HangUpFastData", joinDayCounter(info.hangUpFastData)},
                {"LotteryData", joinLotteryData(info.lotteryData)}, {"RaceData", joinDayCounter(info.raceData)}, {"RaceAttackData", joinRaceAttackData(info.raceTimeData)},
                {"ConfigData", info.hangUpSettingData.value_or(0)}, {"BuyCoinData", joinDayCounter(info.buyCoinData)}, {"RefreshData", joinDayCounter(info.refreshData)},
                {"TaskData", joinTaskData(info.doneTaskData)}, {"OpenTime", info.openServerTime}, {"AddDay", info.accountCreateTime}, {"OnlineData", joinDayCounter(info.onlineData)},
                {"PaymentCard", cards}, {"ActivityData", claims}, {"DayPayment", info.dayPayment}, {"DayConsume", info.dayConsume}, {"StallList", stalls},
                {"FestivalData", info.doneFestivalData}, {"FestivalPayment", info.festivalPayment}, {"PartnerCloseness", closeness}});
    return all;
}

// The reply comes in by value and goes back with the attributes added, so its other keys stay
// while older attributes in it are replaced. With nPartnerId at 0 only the hero's are added.
json withAttributes(const serverTables& tables, const playerRecord& player, int nPartnerId, json reply) {
    reply["UserAttrbute"] = attributesJson(heroAttributes(tables, player));
    if (nPartnerId > 0) {
        reply["PartnerAttrbute"] = attributesJson(partnerAttributes(tables, player, nPartnerId));
        reply["PartnerAttrbute"]["Partner"] = nPartnerId;
    }
    return reply;
}
