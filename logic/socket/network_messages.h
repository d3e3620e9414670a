#pragma once
#include <optional>
#include <string>
#include <string_view>

// What a received message holds; see network_common.h for the notation. One with records tells how many follow its head in
// nCount, unless there are always so many.
struct messageLayout {
    int nType;
    std::string_view strHead, strRecord{};
    int nRecords = 0;
};
const messageLayout* getMessageLayout(int nType);
std::string_view getStructure(std::string_view strName);                   // that several messages share; empty for an unknown one

// Parts that the body itself chooses. Empty for what nobody knows.
std::string getUnitLayout(int eChunk);                                     // EMsgClAndZoParamCreateUnit
std::string_view getDestLayout(int eDestType);                             // ESkillDestType, eight bytes
std::string_view getAccountLayout(int eProperty);                          // eGameAccountInfo, eight bytes
std::optional<std::string_view> getProtocolLayout(int eValueType);         // eUserProtocolType; one of them has no value

// A parameter of a unit: the name that its number stands for, which may depend on the unit's class, and what its value holds.
struct unitParameter {
    bool bKnown = false, bShared = false;                                  // the number; by units of several classes
    std::string_view strField{}, strValue{};
};
unitParameter getUnitParameter(int nParamId, std::optional<int> eUnitClass);
