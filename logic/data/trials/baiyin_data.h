/*
 * Describes the floors of a tower as rows of a text table. Each row reads its plain columns
 * straight into fields and splits four others into nested records. Floors are linked by nextId, so
 * the way up follows ids from row to row rather than the order of the file.
 */
#pragma once
#include "logic/data/tables.h"
#include "logic/text/joined_text.h"

inline constexpr int nFirstFloor = 1001;

// One floor of the silver league's tower.
struct baiyinRow {
    struct monster {
        int id = 0;                          // actor
        std::string type;
        static constexpr auto fields = std::tuple(&monster::id, &monster::type);
    };
    struct drop {
        int id = 0, num = 0, other = 0;
        static constexpr auto fields = std::tuple(&drop::id, &drop::num, &drop::other);
    };
    struct weight {
        std::string num, weight;
        static constexpr auto fields = std::tuple(&weight::num, &weight::weight);
    };

    int id = 0;
    int bossId = 0;                          // of trailBaiyinBossData, and its actor
    std::string difficulty;
    int level = 0;                           // the floor's number
    int nextId = 0;                          // the last floor names itself
    std::vector<monster> monsterIds;
    weight countWeight;
    std::int64_t dropCoins = 0, dropExp = 0;
    std::vector<drop> dropItems, dropEquips;
    int openLevel = 0;
    std::string levelSpecialty;
    void read(const tableRow& row) {
        row(1, id)(2, bossId)(3, difficulty)(4, level)(5, nextId)(8, dropCoins)(9, dropExp)(12, openLevel)(13, levelSpecialty);
        // A list takes two separators, "|" between its entries and "_" between the members of one.
        // countWeight is a single record and needs only "_".
        readJoined(row[6], "|_", monsterIds);
        readJoined(row[7], "_", countWeight);
        readJoined(row[10], "|_", dropItems);
        readJoined(row[11], "|_", dropEquips);
    }
};

class baiyinData : public table<baiyinRow> {
public:
    explicit baiyinData(xls_file_loader& loader) : table(loader, "data/baiyin_data.txt") {}
    static constexpr int diamFee = 999;                                  // diamonds; ends a running sweep at once
};
