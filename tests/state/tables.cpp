/*
 * Checks how the game's tables are read and what is computed from them. Most tests write small
 * table files in memory, pass them through xls_file_loader to the table class in question and look
 * up rows, prices or scores. They fix the rounding, the lookup between keys and the handling of
 * bad rows. The last test instead walks the tables that data_manager has loaded and checks that
 * their references to each other hold.
 */
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/arena/rank_award_data.h"
#include "logic/data/arena/team_award_data.h"
#include "logic/data/item/costs.h"
#include "logic/data/item/feicui_gp.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

namespace {

// Table files that a test writes down.
class writtenTables final : public hostTables {
public:
    writtenTables(std::initializer_list<std::pair<const std::string, std::string>> tFiles) : tFiles(tFiles) {}
    // A file that the test didn't write has no rows and is no error, so a test needs to write only
    // the tables it is about.
    int load_xls_file(std::string_view strPath) override {
        const auto it = tFiles.find(std::string(strPath));
        tLines = it == tFiles.end() ? std::vector<std::vector<std::string_view>>() : splitStringNested(it->second, '\n', '\t');
        return static_cast<int>(tLines.size());
    }
    // Rows and columns count from 0 and must lie within the loaded file.
    int get_row_count(int nRow) override { return static_cast<int>(tLines[nRow].size()); }
    std::string get_string_xls(int nRow, int nColumn) override { return std::string(tLines[nRow][nColumn]); }
    void close_xls_file() override { tLines.clear(); }

private:
    // Owns the text that the views in tLines point into, so it must stay unchanged while a file is
    // open.
    std::map<std::string, std::string> tFiles;
    std::vector<std::vector<std::string_view>> tLines;
};

// Starts with the line break, so that lines can simply be appended to the header. The higher
// attribute value stands before the lower one, each as id_value.
std::string equipLine(int nId, int nPosition, std::string_view strMax, std::string_view strMin) {
    return text("\n", nId, "\t", nPosition, "\t剑\t剑\t0\t1\t30\t3\t0\t0\t0\t500\t", strMax, "\t", strMin, "\t\tnone\t10000\t\t0");
}

} // namespace

TEST(ItemTables, scorePieces) {
    // Level 2 adds 1500 of 10000, so 35 becomes 40.25 and 50 becomes 57.5. They are cut to 40 and
    // 57 before they are added up to 97. For the hat, 21 x 1.5 = 31.5 counts as 31.
    writtenTables files{{"data/equips.txt", "header\t" + equipLine(60000001, ESPT_HAND_MAIN, "101_50", "101_35") + equipLine(60000002, ESPT_HAT, "107_21", "107_21") + equipLine(60000003, ESPT_HAT, "", "?")},
                         {"data/strengthenpctconfig.txt", "header\t\n2\t500\t1500"},
                         {"data/attributescore.txt", "header\t\n107\t1.5\n1\t2.5"}};
    xls_file_loader loader(files);
    const itemData items(loader);
    const struct {
        dropEquip piece;
        equipScores scores;
    } tCases[] = {
        {{.GoodsId = 60000001}, {85, 35, 50}},
        {{.GoodsId = 60000001, .StrengthLevel = 2}, {97, 40, 57}},
        {{.GoodsId = 60000002}, {31, 21, 21}},
        {{.GoodsId = 60000002, .AttrbuteData = {{1, 3}, {1, 1}, {999, 50}}}, {31 + 7 + 2, 21, 21}},   // each rounded down by itself
        {{.GoodsId = 60000003}, {0, 0, 0}},
        {{.GoodsId = 5}, {0, 0, 0}},
    };
    for (const auto& [piece, scores] : tCases) {
        const auto found = countEquipScore(items, piece);
        EXPECT_EQ(found.equipScore, scores.equipScore) << piece.GoodsId << " +" << piece.StrengthLevel;
        EXPECT_EQ(found.nRealMinValue, scores.nRealMinValue);
        EXPECT_EQ(found.nRealMaxValue, scores.nRealMaxValue);
    }
}

// "50.0" is fifty, as in replies. What is no number keeps the default.
TEST(ItemTables, holdWholeQuantities) {
    int nPrice = 7, nNothing = 7;
    // Columns count from 1 here, so 2 is "50.0" and 3 is "x".
    tableRow({"1", "50.0", "x"})(2, nPrice)(3, nNothing);
    EXPECT_EQ(nPrice, 50);
    EXPECT_EQ(nNothing, 7);
}

TEST(ItemTables, theHonourShopMayLoseAnOffer) {
    writtenTables files{{"data/equips.txt", "header\t\n60000001\t4\t甲\t甲\t0\t2\t30\t4\t0\t0\t0\t0\t\t\t\tnone\t0\t\t7\t500\n60000002\t4\t衣\t衣\t0\t2\t30\t4\t0\t0\t0\t0\t\t\t\tnone\t0\t\t7\t0"}};
    xls_file_loader loader(files);
    itemData items(loader);
    ASSERT_TRUE(items.getSuitEquipData(60000001));
    EXPECT_FALSE(items.getSuitEquipData(60000002)) << "has no price there";
    EXPECT_EQ(items.getSuitEquipDataByLevel(25).size(), 1u);
    // Removes only the offer, from the lookups by id and by level. The piece itself must stay
    // known.
    items.removeSuitEquipData(60000001);
    EXPECT_FALSE(items.getSuitEquipData(60000001));
    EXPECT_TRUE(items.getSuitEquipDataByLevel(25).empty());
    EXPECT_TRUE(items.getEquipData(60000001));
}

TEST(ItemTables, pricesAreTheSameOnBothSides) {
    equipRow row;
    row.nPos = ESPT_HAT, row.quality = 3, row.level = 30, row.punchCost = 10000;
    // An exact 0.9 of level 30 would be 27. The product of doubles is 0.8999999999999999, and
    // cutting off the fraction leaves 26.
    EXPECT_EQ(getStrengthenCost(row, 0), (cost{18000, 5001, 26})) << "0.3 x 3 is just below 0.9";
    EXPECT_EQ(getPunchCost(row, 0), (cost{10000}));
    EXPECT_EQ(getPunchCost(row, 2), (cost{0, 3002, 1}));
    EXPECT_EQ(getInheritCost(row), (cost{90000}));
    EXPECT_EQ(getSwallowCost(row, {{1, 4, 0}, {3, 9, 0}}), (cost{12000}));

    // The rows give a rate out of 10000, the number of stones and the gold. One godly attribute
    // uses the first row, two use the second.
    writtenTables files{{"data/godlyrefineconfig.txt", "header\t\n1\t1\t9000\t3\t2000\n2\t2\t3000\t4\t6000"},
                         {"data/doubleartifactconfig.txt", "header\t\n5\t1|11"}};
    xls_file_loader loader(files);
    const itemData items(loader);
    EXPECT_EQ(getMixCost(items, {{1, 4, 0}}), (cost{2000, 7501, 3}));
    EXPECT_EQ(getMixCost(items, {{1, 4, 0}, {11, 1, 0}}), (cost{6000, 7501, 4}));
    EXPECT_DOUBLE_EQ(getMixRate(items, {{1, 4, 0}}, 7603), 1) << "never above 1";
    // The second row's 3000 is 0.3, and goods 7601 add 0.05.
    EXPECT_DOUBLE_EQ(getMixRate(items, {{1, 4, 0}, {11, 1, 0}}, 7601), 0.35);
    // The pair 1|11 also answers in reverse: 11 leads to 1. An attribute without a partner gives
    // 0.
    EXPECT_EQ(items.getViceGodlyData(ESPT_HAND_MAIN, 11), 1);
    EXPECT_EQ(items.getViceGodlyData(ESPT_HAND_MAIN, 2), 0);
}

TEST(ItemTables, theNearestLowerLevelTellsWhatTheTributeBrings) {
    writtenTables files{{"data/feicui_gp.txt", "header\t\n1\t1\t5\t30000_1101_1|40000_60100050_1\n2\t1\t20\t30000_1102_1\n3\t1\t40\t"}};
    xls_file_loader loader(files);
    const feicuiGp table(loader);
    EXPECT_EQ(table.getData(4), nullptr);
    // 19 lies between the rows for 5 and 20 and gets the lower one. Below the first row there is
    // none, so 4 finds nothing, while 45 finds a row whose reward list is empty.
    EXPECT_EQ(table.getData(19)->dropEquip, (std::vector<rewardEntry>{{30000, 1101, 1}, {40000, 60100050, 1}}));
    EXPECT_EQ(table.getData(39)->dropEquip.front().id, 1102);
    EXPECT_TRUE(table.getData(45)->dropEquip.empty());
}

// An update may bring any number.
TEST(FestivalTables, numberTheirRewardsWithinTheFestival) {
    // Row 2003 of festival 2 becomes its number 3, as 2003 - 2 x 1000. For the other two rows this
    // sum would leave the range of int, so neither may be listed.
    writtenTables files{{"data/festivalrewards.txt", "header\t\n2003\t2\t6\t10000_1002_5\n-2147483648\t2\t6\t10000_1002_5\n7\t2147483647\t6\t10000_1002_5"}};
    xls_file_loader loader(files);
    const partActivityAwardData awards(loader);
    ASSERT_TRUE(awards.getFestivalAward(2, 3));
    EXPECT_EQ(awards.getFestivalAward(2, 3)->getFestivalId(), 2003);
    EXPECT_EQ(awards.getFestivalData(2).size() + awards.getFestivalData(2147483647).size(), 1u);
}

TEST(ArenaTables, rewardAPlaceAndAWonMatch) {
    // The second column is the last place that a row covers, so row 2 serves places 2 and 3, and
    // row 3 serves 4 to 10. Key 4 is missing, which ends the search before the row for 99.
    writtenTables files{{"data/rankaward.txt", "header\t\n1\t1\t10000_1011_600\t荣誉600\n2\t3\t10000_1011_450\t荣誉450\n3\t10\t10000_1011_90\t荣誉90\n5\t99\t10000_1011_60\t荣誉60"},
                         {"data/team_award_data.txt", "header\t\n1\t10000_1002_1\n5\t10000_1002_5\n6\t10000_1002_6"}};
    xls_file_loader loader(files);
    const rankAwardData places(loader);
    const auto tipOf = [&](int nRank) { const auto* pRow = places.getAwardDataByRank(nRank); return pRow ? pRow->awardTip : "none"; };
    EXPECT_EQ(tipOf(1) + tipOf(2) + tipOf(3) + tipOf(4) + tipOf(10), "荣誉600荣誉450荣誉450荣誉90荣誉90");
    EXPECT_EQ(tipOf(0) + tipOf(11), "nonenone") << "no place, and one behind the missing key";
    const teamAwardData wars(loader);
    EXPECT_EQ(wars.get_data(false, 5)->awardInfo.front().num, 5);
    // Both kinds share one table: keys 1 to 5 belong to false, and true starts behind them, so its
    // 1 is key 6.
    EXPECT_EQ(wars.get_data(true, 1)->awardInfo.front().num, 6);
    EXPECT_FALSE(wars.get_data(false, 6) || wars.get_data(true, 0)) << "those are the other's";
}

// What the tables say must fit together, or players meet holes in their world.
TEST(SampleData, fitsTogether) {
    somebody player;
    const auto& items = data_manager->ItemData;
    std::map<std::array<int, 3>, int> tKinds;
    for (const auto& [nId, row] : items.getEquipList()) {
        EXPECT_GE(nId, nFirstEquipGoodsId);
        EXPECT_TRUE(items.getEquipAttrData(row.minMainAttr.extraAttrId)) << row.name;
        EXPECT_GE(row.maxMainAttr.extraAttrVal, row.minMainAttr.extraAttrVal) << row.name;
        // The partner is looked up only for godly rows, since std::stoi throws on text that is no
        // number.
        EXPECT_TRUE(!row.isGodly() || items.getViceGodlyData(row.nPos, std::stoi(row.godlyAttr)) != 0) << row.name;
        EXPECT_EQ(row.isSuit > 0, items.getSuitAttrData(row.isSuit) != nullptr) << row.name;
        ++tKinds[{row.level, row.nPos, row.quality}];
    }
    // Every tier needs a piece for each position and quality; the map built above shows the gaps.
    for (const int nTier : {1, 10, 20, 30, 40, 50})
        for (int nPosition = 1; nPosition <= ESPT_COUNT; ++nPosition)
            for (int nQuality = WHITE; nQuality <= GODLY; ++nQuality) EXPECT_TRUE((tKinds.contains({nTier, nPosition, nQuality}))) << nTier << " " << nPosition << " " << nQuality;

    for (const auto& [nId, stone] : data_manager->StoneData.all()) {
        const auto* pGoods = items.getGoodsData(nId);
        ASSERT_TRUE(pGoods) << nId;
        // A stone must name a next level exactly when that next stone exists.
        EXPECT_EQ(pGoods->nextLevelId > 0, data_manager->StoneData.getStoneDataById(pGoods->nextLevelId) != nullptr) << pGoods->goodsName;
    }
    // Holds for the last map too, so its nextMapId must also name a map that exists.
    for (const auto& [nId, map] : items.getMapList()) EXPECT_TRUE(items.getMapData(map.nextMapId)) << map.name;
    for (int nLevel = 1; nLevel < 60; ++nLevel) EXPECT_TRUE(data_manager->PlayerExpData.getPlayerExpDataByLevel(nLevel)) << nLevel;
    for (const int nChip : {COMMON_CHIP, SENIOR_CHIP, SUIT_CHIP, EXTREME_CHIP}) EXPECT_TRUE(items.getGoodsData(ChipGoodsId[nChip]));
    // Drops other than GOODS_TYPE are looked up as equipment.
    for (const auto& drop : data_manager->FeicuiGp.getData(60)->dropEquip) EXPECT_TRUE(drop.type == GOODS_TYPE ? !!items.getGoodsData(drop.id) : !!items.getEquipData(drop.id)) << drop.id;
}
