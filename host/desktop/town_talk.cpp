/*
 * Gives the chat channel invented speakers. The constructor reads people and remarks, shuffles the
 * remarks and says older ones before it starts to listen. What is heard and what the timer starts
 * both become entries in tWaiting. From then on only step speaks, once an entry's wait has run
 * out.
 */
#include "host/desktop/town_talk.h"

#include "host/desktop/desktop_host.h"
#include "logic/data/tables.h"

#include <algorithm>

townTalk::townTalk(desktopHost& host) : service(host.messaging), random(host.host.engine.getRandomSeed()) {
    xls_file_loader loader(host.host.tables);
    loader.forEachRow("data/server/rivals.txt", [this](const tableRow& row) { row(1, tPeople.emplace_back().nUserId)(2, tPeople.back().strName); });
    // A row without a number in its third cell counts as talk.
    loader.forEachRow("data/server/talk.txt", [this](const tableRow& row) { tTexts[remarkKind{row.number<int>(2).value_or(talk)}].emplace_back(row[3]); });
    for (auto& [eKind, t] : tTexts) std::ranges::shuffle(t, random);
    // The ranges don't overlap, so the remarks keep their order: 24 gives 9300 to 9600, 23 gives
    // 8900 to 9200.
    for (int nAgo = 24; nAgo > 0; --nAgo) service.say(anybody(), "1", nextText(talk), nAgo * 400 - draw(0, 300));
    service.onSpoken = [this](const auto& heard) { onSpoken(heard); };
}

const messagingService::person& townTalk::anybody() { return tPeople[static_cast<std::size_t>(draw(0, static_cast<int>(tPeople.size()) - 1))]; }

// One after the other, so that nobody repeats what was said just now.
const std::string& townTalk::nextText(remarkKind eKind) {
    auto& t = tTexts[eKind];
    t.push_back(std::move(t.front()));
    t.pop_front();
    return t.back();
}

// Who is asked alone always answers; in the world's channel somebody may.
void townTalk::onSpoken(const messagingService::spoken& heard) {
    // In tenths of a second, so an answer takes 3.0 to 9.0 seconds.
    const double fWait = draw(30, 90) / 10.0;
    const auto asked = std::ranges::find(tPeople, heard.nToUserId, &messagingService::person::nUserId);
    if (asked != tPeople.end()) tWaiting.push_back({fWait, privateAnswer, *asked, heard.nUserId});
    else if (heard.strChannel == "1" && draw(1, 3) > 1) tWaiting.push_back({fWait, answer, anybody()});
}

void townTalk::step(double fSeconds) {
    if ((fUntilTalk -= fSeconds) <= 0) {
        fUntilTalk = draw(40, 80);
        tWaiting.push_back({0, talk, anybody()});
    }
    for (auto& one : tWaiting) {
        if ((one.fWait -= fSeconds) > 0) continue;
        if (one.eKind == privateAnswer) service.whisper(one.from, one.nToUserId, nextText(one.eKind));
        else service.say(one.from, "1", nextText(one.eKind));
    }
    // The same test as in the loop, so an entry is spoken once and then goes.
    std::erase_if(tWaiting, [](const auto& one) { return one.fWait <= 0; });
}
