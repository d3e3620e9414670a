/*
 * Turns a battleInfo into one line of text and back. attackEntry and defendEntry name the fields
 * of an entry once, in order; they are run with an entryReader to parse and with an entryWriter to
 * print, so both directions keep the same layout. The first entry of each step is the attacker's,
 * the others are the targets'. What has been read passes through cutNumbers before the caller gets
 * it.
 */
#include "logic/text/war_data.h"

namespace {

// What stands between two commas of an entry, read or written by the same description.
struct entryReader {
    textPieces fields;

    void operator()(auto& value, std::string_view strSeparators = "") { readJoined(fields.next(), strSeparators, value); }
    // "12-1*7" gives the ids 12 and 7. An id that is no number becomes 0 and keeps its place, and
    // an empty field adds none.
    void ids(std::vector<int>& tIds) {                      // whatever follows an id after a "-" is not for us
        const auto strIds = fields.next();
        if (!strIds.empty()) for (const auto strId : splitString(strIds, '*')) tIds.push_back(readNumber<int>(textPieces(strId, '-').next()).value_or(0));
    }
    void flags(auto&... bFlag) {                            // what is no number has every flag, a negative one none
        const auto strFlags = fields.next();
        // The first argument is bit 0: for a target, 5 sets bTarget and bStrike and leaves bHit
        // and bBlock off.
        int nFlags = strFlags.empty() ? 0 : std::max(readNumber<int>(strFlags).value_or(0xf), 0), nBit = 0;
        ((bFlag = nFlags >> nBit++ & 1), ...);
    }
};
struct entryWriter {
    std::string& strText;
    // A writer serves one entry: this starts true in each new one, so that no comma stands before
    // its first field.
    bool bFirst = true;

    void operator()(const auto& value, std::string_view strSeparators = "") {
        if (!std::exchange(bFirst, false)) strText += ',';
        writeJoined(strText, value, strSeparators);
    }
    void ids(const std::vector<int>& tIds) { (*this)(tIds, "*"); }
    void flags(auto... bFlag) {
        int nFlags = 0, nBit = 0;
        ((nFlags |= bFlag << nBit++), ...);
        (*this)(nFlags);
    }
};

// Who acts, and each of those who are acted on.
void attackEntry(auto io, auto& entry) {
    // The order of these calls is the format. A field that is added, dropped or moved here changes
    // reading and writing together, but not the texts written before.
    io(entry.round);
    io(entry.order.nOrder);
    io(entry.buffers1, "*-");
    io(entry.windows1, "*-");
    io(entry.skills, "-");
    io.flags(entry.bMainSkill, entry.bTarget);
    io.ids(entry.buffers2);
    io(entry.windows2, "*-");
    io(entry.recover);
}
void defendEntry(auto io, auto& entry) {
    io(entry.order.nOrder);
    io(entry.buffers1, "*-");
    io(entry.windows1, "*-");
    io.ids(entry.buffers2);
    io.flags(entry.bTarget, entry.bHit, entry.bStrike, entry.bBlock);
    // The sixth field, so five commas stand before it; readWarData counts on that.
    io(entry.hutrs, "-");
    io(entry.bloods, "-");
    io(entry.reflects, "-");
    io(entry.windows2, "*-");
}

// A fight adds its numbers up and takes shares of them: none may be too large for that, whatever the text says.
void cutNumbers(battleInfo& info) {
    const auto cut = [](std::int64_t& n) { n = std::clamp<std::int64_t>(n, 0, nMostQuantity); };
    for (auto& tSide : info.actors)
        for (auto& fighter : tSide) cut(fighter.HP);
    for (auto& step : info.detail) {
        for (auto& entry : step) {
            for (auto& buff : entry.buffers1) cut(buff.nValue);
            for (auto* pWindows : {&entry.windows1, &entry.windows2})
                for (auto& window : *pWindows) cut(window.nValue);
            for (auto* pHits : {&entry.hutrs, &entry.bloods, &entry.reflects})
                for (auto& n : *pHits) cut(n);
            cut(entry.skills.nValue);
            cut(entry.recover);
        }
    }
}

} // namespace

bool readWarData(std::string_view strText, battleInfo& info, int* pWithoutHurts) {
    const auto tParts = splitString(strText, '&');
    // Leaves before info is touched, so a text of another shape keeps the caller's old fight.
    if (tParts.size() != 3) return false;
    for (const int nSide : {0, 1}) info.actors[nSide] = readJoined<std::vector<battleActor>>(tParts[nSide], ";,_-");
    info.detail.clear();
    for (textPieces steps(tParts[2], '|'); !tParts[2].empty() && !steps.isOver();) {
        auto& step = info.detail.emplace_back();
        const auto strStep = steps.next();
        step.reserve(static_cast<std::size_t>(std::ranges::count(strStep, ';')) + 1);
        for (textPieces entries(strStep, ';'); !entries.isOver();) {
            const auto strEntry = entries.next();
            const entryReader fields{{strEntry, ','}};
            // Looked at before emplace_back, while an empty step still marks the attacker. The
            // count is added to what the caller had there.
            if (pWithoutHurts && !step.empty()) *pWithoutHurts += std::ranges::count(strEntry, ',') < 5;
            if (step.empty()) attackEntry(fields, step.emplace_back());
            else defendEntry(fields, step.emplace_back());
        }
    }
    cutNumbers(info);
    return true;
}

std::string writeWarData(const battleInfo& info) {
    std::string strText;
    // A copy, because the names are changed for the text and info must keep its own.
    for (auto tActors : info.actors) {
        for (auto& actor : tActors) actor.Name = withoutSeparators(actor.Name);
        writeJoined(strText, tActors, ";,_-");
        strText += '&';
    }
    for (const auto& step : info.detail) {
        if (&step != &info.detail.front()) strText += '|';
        for (const auto& entry : step) {
            if (&entry == &step.front()) attackEntry(entryWriter{strText}, entry);
            else strText += ';', defendEntry(entryWriter{strText}, entry);
        }
    }
    return strText;
}

std::string withoutSeparators(std::string_view strName) {
    std::string strPlain;
    for (const char c : strName) {
        // The bytes of a longer UTF-8 character are never below 128, so none of them is taken for
        // a separator.
        if (c == '&') strPlain += "＆";
        else if (c == ';') strPlain += "；";
        else if (c == ',') strPlain += "，";
        else strPlain += c;
    }
    return strPlain;
}
