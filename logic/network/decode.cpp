/*
 * Converts replies between Protocol Buffers messages and the JSON tree that the callers read. A
 * packed body is parsed into a Login or HangUp message and walked by reflection: toRecord writes
 * objects by field name, toList arrays by field position, and appendText compact texts. The way
 * back runs through readRecord, readList and readText. Both directions choose the shape by the
 * same table, which formOf looks up. Lists and texts carry no names, so the order in which the
 * message declares its fields is part of the format.
 */
#include "logic/network/decode.h"

#include "logic/network/reply.h"
#include "logic/protobuf/hangup_pb.pb.h"
#include "logic/protobuf/login_pb.pb.h"
#include "logic/text/joined_text.h"
#include "logic/text/war_data.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;
using nlohmann::json;

namespace {

// Where the JSON reply has a compact text or a list, the packed one has a message. Both hold the same things in the same
// order, so the names of these messages and what stands between their parts say all that there is to convert.
struct messageForm {
    // Compared with the end of the full name, behind a dot. So "msgUser.msgEquipment" finds only
    // the message nested in msgUser.
    std::string_view strMessage;
    char cFields;                   // between its fields; 0: it is a list
    char cEntries = 0;              // between several of them
    bool bPairs = false;            // a number alone is written "number:0"
};
// With ':' and ',' two entries of two fields each, 1 and 20, then 2 and 30, are written
// "1:20,2:30". A message that gets no row here is treated as a record, with names.
constexpr messageForm tForms[] = {
    {"msgAttrbute", ':', ','}, {"msgGodly", ':', ','}, {"msgStoneData", ':', ','}, {"msgOccupation", ':', ','},
    {"msgHangUp", ':'}, {"msgDayNumber", ':'}, {"msgDekaronData", ':'}, {"msgRaceAttack", ':'},
    {"msgLotteryData", ',', 0, true}, {"msgTask", ',', 0, true}, {"msgSign", ':'}, {"msgOnline", ':'},
    {"msgStallList", 0}, {"msgPaymentCard", 0}, {"msgActivityData", 0}, {"msgActivityGrowup", 0},
    {"msgWarData", '&'}, {"msgUser", ',', ';'}, {"msgUser.msgEquipment", '-', '_'}, {"msgWar", ';', '|'}, {"msgAttack", ','}, {"msgTarget", ',', ';'},
    {"msgBuff", '-', '*'}, {"msgWindow", '-', '*'}, {"msgAttack.msgSkill", '-'},
};

// None for a message that is a record in both.
const messageForm* formOf(const Descriptor* pMessage) {
    // Built once, at the first call. The descriptors of generated messages stay at their address,
    // so the pointer can serve as key. Only types nested in Login or HangUp, at any depth, are
    // entered; the lambda gets itself as an argument to be able to recurse.
    static const auto tByMessage = [] {
        std::unordered_map<const Descriptor*, const messageForm*> tFound;
        const auto add = [&](const auto& self, const Descriptor* pType) -> void {
            for (const auto& form : tForms)
                if (pType->full_name().ends_with("." + std::string(form.strMessage))) tFound[pType] = &form;
            for (int i = 0; i < pType->nested_type_count(); ++i) self(self, pType->nested_type(i));
        };
        add(add, Login::descriptor());
        add(add, HangUp::descriptor());
        return tFound;
    }();
    const auto it = tByMessage.find(pMessage);
    return it == tByMessage.end() ? nullptr : it->second;
}

// A field's value (the nEntry-th, of a list), as what it is: a whole number, a fraction, a text or a message.
template <class F> void visitValue(const Message& message, const Reflection& all, const FieldDescriptor* pField, int nEntry, F use) {
    const bool bList = pField->is_repeated();
    // GetStringReference may put the text in here and return a reference to it, so it must live
    // until use has returned.
    std::string strHeld;
    // Whole numbers are all widened to 64 bits, so that use has only four kinds to deal with. What
    // has no case falls to the default and is taken for a message: a field of a new type, such as
    // a bool, needs a case here and in setValue.
    switch (pField->cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32: return use(std::int64_t{bList ? all.GetRepeatedInt32(message, pField, nEntry) : all.GetInt32(message, pField)});
    case FieldDescriptor::CPPTYPE_UINT32: return use(std::int64_t{bList ? all.GetRepeatedUInt32(message, pField, nEntry) : all.GetUInt32(message, pField)});
    case FieldDescriptor::CPPTYPE_INT64: return use(std::int64_t{bList ? all.GetRepeatedInt64(message, pField, nEntry) : all.GetInt64(message, pField)});
    case FieldDescriptor::CPPTYPE_DOUBLE: return use(bList ? all.GetRepeatedDouble(message, pField, nEntry) : all.GetDouble(message, pField));
    case FieldDescriptor::CPPTYPE_STRING: return use(bList ? all.GetRepeatedStringReference(message, pField, nEntry, &strHeld) : all.GetStringReference(message, pField, &strHeld));
    default: return use(bList ? all.GetRepeatedMessage(message, pField, nEntry) : all.GetMessage(message, pField));
    }
}
int countEntries(const Message& message, const Reflection& all, const FieldDescriptor* pField) {
    // A single field counts as 0 or 1, so that callers can loop over it like over a list.
    return pField->is_repeated() ? all.FieldSize(message, pField) : all.HasField(message, pField);
}
// What stands between the entries of a list that is written into a text. One that also parts the fields has no place of its
// own: the list takes all that is left.
char between(const FieldDescriptor* pField) {
    if (!pField->is_repeated()) return 0;
    // Only messages with a row in tForms may stand inside a text: the result of formOf is used
    // without a check here, in appendText and in readText.
    if (pField->message_type()) return formOf(pField->message_type())->cEntries;
    return pField->name() == "GiveBuff" ? '*' : '-';
}

// ---- From the message

void appendText(std::string& strText, const Message& message, const messageForm& form) {
    const auto& all = *message.GetReflection();
    const auto* pType = message.GetDescriptor();
    for (int i = 0; i < pType->field_count(); ++i) {
        const auto* pField = pType->field(i);
        const char cBetween = between(pField);
        // A plain single field counts as one even when it is absent, so its zero is written and
        // holds the place: 5, nothing and 7 become "5:0:7". An absent message leaves its place
        // empty between the separators.
        const int nEntries = pField->message_type() || pField->is_repeated() ? countEntries(message, all, pField) : 1;
        // An empty list that shares the separator of the fields gets none in front of it, or it
        // would look like a list with one empty entry. With '-' for both, 3 and an empty list give
        // "3", and 3 with 8 and 9 gives "3-8-9".
        if (i > 0 && !(nEntries == 0 && cBetween == form.cFields)) strText += form.cFields;
        for (int n = 0; n < nEntries; ++n) {
            if (n > 0) strText += cBetween;
            // Texts go through withoutSeparators, because a separator inside one would shift all
            // fields behind it when the text is split again. With bPairs a 12 is written "12:0".
            visitValue(message, all, pField, n, [&](const auto& value) {
                using T = std::decay_t<decltype(value)>;
                if constexpr (std::is_same_v<T, Message>) appendText(strText, value, *formOf(pField->message_type()));
                else if constexpr (std::is_same_v<T, std::string>) strText += withoutSeparators(value);
                else if (form.bPairs) strText += std::to_string(std::llround(value)) + ":0";
                else writeJoined(strText, value, "");
            });
        }
    }
}

json toRecord(const Message& message);
json toList(const Message& message);

// One value, or one entry of a list.
json toValue(const Message& message, const FieldDescriptor* pField, int nEntry = 0) {
    json result;
    visitValue(message, *message.GetReflection(), pField, nEntry, [&](const auto& value) {
        // A message with a form becomes a list by position, one without becomes an object by name.
        // The two functions come back here for their own fields, hence the declarations above.
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, Message>) result = formOf(value.GetDescriptor()) ? toList(value) : toRecord(value);
        else result = value;
    });
    return result;
}
json toValues(const Message& message, const FieldDescriptor* pField) {
    auto values = json::array();
    for (int n = 0; n < message.GetReflection()->FieldSize(message, pField); ++n) values.push_back(toValue(message, pField, n));
    return values;
}

// What is absent stands as 0 there.
json toList(const Message& message) {
    auto list = json::array();
    const auto* pType = message.GetDescriptor();
    for (int i = 0; i < pType->field_count(); ++i) {
        const auto* pField = pType->field(i);
        // An absent message is read as its default instance, so it gives a list of its defaults
        // and not null. A repeated field is one nested list, except in msgActivityGrowup, where
        // the entries are laid out flat: 4 with the list 1, 2 becomes [4,1,2] and not [4,[1,2]].
        if (!pField->is_repeated()) list.push_back(toValue(message, pField));
        else if (pType->name() == "msgActivityGrowup") for (auto& value : toValues(message, pField)) list.push_back(std::move(value));
        else list.push_back(toValues(message, pField));
    }
    return list;
}

json toRecord(const Message& message) {
    auto record = json::object();
    const auto& all = *message.GetReflection();
    const auto* pType = message.GetDescriptor();
    for (int i = 0; i < pType->field_count(); ++i) {
        const auto* pField = pType->field(i);
        const auto* pForm = pField->message_type() ? formOf(pField->message_type()) : nullptr;
        const int nEntries = countEntries(message, all, pField);
        // An absent single field gets no key at all, and readers must bring their own default. An
        // empty list does get its key, with an empty text, object or array.
        if (nEntries == 0 && !pField->is_repeated()) continue;
        auto& value = record[pField->name()];
        // A form whose cFields is 0 is a list and goes on to the last branch, where toValue picks
        // toList.
        if (pForm && pForm->cFields) {
            std::string strText;
            for (int n = 0; n < nEntries; ++n) {
                if (n > 0) strText += pForm->cEntries;
                visitValue(message, all, pField, n, [&](const auto& entry) {
                    if constexpr (std::is_same_v<std::decay_t<decltype(entry)>, Message>) appendText(strText, entry, *pForm);
                });
            }
            value = std::move(strText);
        } else if (pField->name() == "PartnerCloseness") {
            // The list of partners turns into an object with the id as key: PartnerId 3 with Level
            // 7 gives {"3":7}. If an id came twice, the later level would stay.
            value = json::object();
            for (const auto& partner : toValues(message, pField)) value[std::to_string(partner.value("PartnerId", 0))] = partner.value("Level", 0);
        } else {
            value = pField->is_repeated() ? toValues(message, pField) : toValue(message, pField);
        }
    }
    return record;
}

// ---- Into the message

void setValue(Message& message, const FieldDescriptor* pField, std::string_view str) {
    const auto& all = *message.GetReflection();
    // Repeated fields are appended to, single ones overwritten, so one call does for both.
    const auto set = [&](auto add, auto replace, auto value) { pField->is_repeated() ? (all.*add)(&message, pField, std::move(value)) : (all.*replace)(&message, pField, std::move(value)); };
    // What can't be read, or doesn't fit the field's type, becomes 0 instead of being cut to size:
    // "-1" for an unsigned field and "3000000000" for a signed 32-bit one both give 0.
    const auto whole = [&](auto nNone) {
        const auto n = readWhole(str);
        return n && std::in_range<decltype(nNone)>(*n) ? static_cast<decltype(nNone)>(*n) : nNone;
    };
    using R = google::protobuf::Reflection;
    switch (pField->cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32: return set(&R::AddInt32, &R::SetInt32, whole(std::int32_t{0}));
    case FieldDescriptor::CPPTYPE_UINT32: return set(&R::AddUInt32, &R::SetUInt32, whole(std::uint32_t{0}));
    case FieldDescriptor::CPPTYPE_INT64: return set(&R::AddInt64, &R::SetInt64, whole(std::int64_t{0}));
    case FieldDescriptor::CPPTYPE_DOUBLE: return set(&R::AddDouble, &R::SetDouble, readNumber<double>(str).value_or(0));
    default: return set(&R::AddString, &R::SetString, std::string(str));
    }
}
Message& newMessage(Message& message, const FieldDescriptor* pField) {
    // The new message belongs to its parent. A single field counts as present from here on, even
    // if nothing is filled in, so callers check for empty input first where that matters.
    const auto& all = *message.GetReflection();
    return pField->is_repeated() ? *all.AddMessage(&message, pField) : *all.MutableMessage(&message, pField);
}

void readText(std::string_view strText, Message& message, const messageForm& form) {
    // The reverse of appendText. Each field that isn't the closing list takes exactly one piece;
    // an empty piece leaves the field unset but still uses up the place, which keeps the later
    // fields aligned.
    textPieces pieces(strText, form.cFields);
    const auto* pType = message.GetDescriptor();
    for (int i = 0; i < pType->field_count(); ++i) {
        const auto* pField = pType->field(i);
        const auto read = [&](std::string_view strValue) {
            // With bPairs only the part before ':' is kept, so "12:0" gives 12.
            if (pField->message_type()) readText(strValue, newMessage(message, pField), *formOf(pField->message_type()));
            else setValue(message, pField, form.bPairs ? strValue.substr(0, strValue.find(':')) : strValue);
        };
        const char cBetween = between(pField);
        // Such a list can't be told from the fields behind it, so it takes every remaining piece
        // and has to be the last field. From "3-8-9" the first field takes 3 and the list 8 and 9.
        if (cBetween && cBetween == form.cFields) {
            while (!pieces.isOver()) read(pieces.next());
        } else if (const auto strPiece = pieces.next(); !strPiece.empty()) {
            if (!cBetween) read(strPiece);
            else for (const auto strEntry : splitString(strPiece, cBetween)) read(strEntry);
        }
    }
}

void readRecord(const json& record, Message& message);
void readList(const json& list, Message& message);

// One value, or one entry of a list.
void readEntry(const json& value, Message& message, const FieldDescriptor* pField) {
    // Numbers and texts both pass as text, so setValue accepts a number that came in quotes.
    if (!pField->message_type()) setValue(message, pField, replyView(value).text());
    else if (value.is_array()) readList(value, newMessage(message, pField));
    else readRecord(value, newMessage(message, pField));
}

void readField(const json& value, Message& message, const FieldDescriptor* pField) {
    const auto* pForm = pField->message_type() ? formOf(pField->message_type()) : nullptr;
    if (pForm && pForm->cFields) {
        const auto strText = replyView(value).text();
        // Without this an empty text would still create a message, and a list would get an entry
        // that nobody sent.
        if (strText.empty()) return;
        if (!pField->is_repeated()) return readText(strText, newMessage(message, pField), *pForm);
        for (const auto strEntry : splitString(strText, pForm->cEntries)) readText(strEntry, newMessage(message, pField), *pForm);
    } else if (pField->name() == "PartnerCloseness") {
        // The key and the level are read by position, so the partner's id and level must be the
        // first two fields of that message, in this order.
        for (const auto& [strPartner, level] : value.items()) readList({strPartner, level}, newMessage(message, pField));
    } else if (pField->is_repeated()) {
        for (const auto& entry : value) readEntry(entry, message, pField);
    } else {
        readEntry(value, message, pField);
    }
}

void readList(const json& list, Message& message) {
    const auto* pType = message.GetDescriptor();
    // A short list leaves the remaining fields unset; surplus entries are ignored.
    for (int i = 0; i < pType->field_count() && i < static_cast<int>(list.size()); ++i) {
        const auto* pField = pType->field(i);
        // Undoes the flat layout made by toList: from this position on, everything belongs to the
        // repeated field.
        if (pType->name() == "msgActivityGrowup" && pField->is_repeated()) for (auto it = list.begin() + i; it != list.end(); ++it) readEntry(*it, message, pField);
        else readField(list[i], message, pField);
    }
}

void readRecord(const json& record, Message& message) {
    // Driven by the message's fields, so names in the record that the message doesn't know are
    // passed over.
    const auto* pType = message.GetDescriptor();
    for (int i = 0; i < pType->field_count(); ++i)
        if (const auto it = record.find(pType->field(i)->name()); it != record.end()) readField(*it, message, pType->field(i));
}

// The arena owns the message, so it must outlive the reference. Everything but login gives a
// HangUp.
Message& newReply(packedReply ePacked, google::protobuf::Arena& arena) {
    if (ePacked == packedReply::login) return *google::protobuf::Arena::CreateMessage<Login>(&arena);
    return *google::protobuf::Arena::CreateMessage<HangUp>(&arena);
}

} // namespace

json decodeJsonReply(const std::string& strBody) {
    // With false as third argument a broken body doesn't throw but comes back as a discarded
    // value.
    auto body = json::parse(strBody, nullptr, false);
    if (body.is_discarded()) return {};
    return body;                 // never a copy: that of a deeply nested one would end the game
}

json decodePackedReply(packedReply ePacked, const std::string& strBody) {
    google::protobuf::Arena arena;
    auto& message = newReply(ePacked, arena);
    // The partial parse also accepts a message that lacks required fields; only a body that is
    // malformed gives the empty tree.
    if (!message.ParsePartialFromString(strBody)) return {};
    auto reply = toRecord(message);
    // A zero may be left out; but what says nothing at all is no success.
    if (!reply.contains("Code") && (reply.contains("UserInfo") || reply.contains("WarData"))) reply["Code"] = 0;
    // The session's key stands behind the goods: a login without it was cut off.
    if (ePacked == packedReply::login && reply.value("Code", 0) == 0 && reply.value("_GJS", "").empty()) return {};
    // Offline gains without a battle, or without a count of them, are dropped, so whoever finds
    // the key can count on at least one battle.
    if (const auto it = reply.find("Offline"); it != reply.end() && it->value("BattleNumber", 0) <= 0) reply.erase(it);
    return reply;
}

std::string withoutSession(packedReply ePacked, const std::string& strBody) {
    google::protobuf::Arena arena;
    auto& message = newReply(ePacked, arena);
    if (!message.ParsePartialFromString(strBody)) return {};
    message.DiscardUnknownFields();   // they may hold anything
    // The field is looked up by name because the same code serves both messages; one that has no
    // such field is simply written out again.
    if (const auto* pSession = message.GetDescriptor()->FindFieldByName("_GJS")) message.GetReflection()->ClearField(&message, pSession);
    return message.SerializePartialAsString();
}

std::string encodePackedReply(packedReply ePacked, const json& reply) {
    google::protobuf::Arena arena;
    auto& message = newReply(ePacked, arena);
    readRecord(reply, message);
    // Fields that the reply didn't name stay unset, and the partial form writes the message even
    // if a required one is among them.
    return message.SerializePartialAsString();
}
