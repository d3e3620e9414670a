/*
 * Asks for several players in one request, then joins each row of the reply with the chat number
 * that the request still holds.
 */
#include "logic/network/profile.h"

void onGetUserBrief::write(requestText& text) const {
    std::vector<userId> tIds;
    for (const auto& user : tUsers) tIds.push_back(user.UserId);
    text.add("UserId", writeJoined(tIds, "_"));
}

std::vector<userBrief> onGetUserBrief::read(const replyView& reply) const {
    std::vector<userBrief> tBriefs;
    for (const auto& row : reply["UserList"].list()) {
        // A row for somebody who isn't in tUsers keeps nYayaId empty.
        auto& brief = tBriefs.emplace_back(userBrief{row.id<userId>("UserId"), row.text("UserName"), row.number<int>("Level"), row.number<int>("RaceId")});
        for (const auto& user : tUsers)
            if (user.UserId == brief.UserId) brief.nYayaId = user.nYayaId;
    }
    return tBriefs;
}
