#pragma once
#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// The way from a packet of the socket to message tables: one packet is one message, or a cache block of several. Whatever the
// server sends, a body is compared with the bytes that are there before anything of it is used.
struct packetReader {
    // Gets a message as an object with its fields by name. Records stand under their numbers, from "Index" on.
    std::function<void(int nType, nlohmann::json& msgParamTable)> deliver;
    std::function<void(std::string_view strLine)> print;
    std::function<std::optional<int>(std::int64_t nObjid)> getUnitClass{};     // eUnitClass of a unit of the scene

    void read(std::string_view strPacket) const;

private:
    void process_cacheblock_msg(int nByteSize, std::string_view strPacket) const;
    void handle_net_msg(int nType, std::string_view strBody) const;
    void readList(const struct messageLayout& layout, std::string_view strBody) const;
    void readUserProtocol(int nType, std::string_view strBody) const;
    void readParamChange(int nType, std::string_view strBody) const;
    std::string chooseLayout(int nType, std::string_view strBody) const;
    bool check(std::string_view strLayout, std::size_t nExpected, std::size_t nBytes, int nType) const;
};
