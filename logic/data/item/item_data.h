#pragma once
#include "logic/data/tables.h"
#include "logic/enum.h"
#include "logic/text/equip_texts.h"

#include <set>

// A kind of equipment.
struct equipRow {
    int equipId = 0;
    int nPos = 0;                                                // ESuitPartType
    std::string name, icon;
    int type = 0;                                                // what kind of thing it is: EEquipTypeName
    int level = 0, quality = WHITE;
    std::int64_t sellPrice = 0, washCoinCost = 0, punchCost = 0; // gold; punchCost for the first gem hole
    attrEntry minMainAttr, maxMainAttr;
    std::string godlyAttr;                                       // the godly attribute that every piece of it has, "none" for none
    int isSuit = 0, suitIndex = 0;                               // the suit, 0 for none, and its place there
    std::int64_t honorValue = 0;                                 // price in the honour shop, 0: not sold there
    std::string metarialKeyName;                                 // its look on the avatar, "0" for none
    int nWeaponType = 0;
    void read(const tableRow& row);
    bool isGodly() const { return !godlyAttr.empty() && godlyAttr != "none" && godlyAttr != "0"; }
};

struct suitRow {
    std::string suitName;
    std::array<std::vector<attrEntry>, 5> suitAttr;              // for 2, 4, 6, 8 and 10 worn pieces
    void read(const tableRow& row);
};

struct strengthRatioRow {
    double ratioAdd = 0, totalAdd = 0;                           // what this level adds to the main attribute, and all up to it
    void read(const tableRow& row);
};

struct attributeRow {
    std::string name;
    void read(const tableRow& row) { row(2, name); }
};

struct goodsRow {
    int goodsId = 0;
    int nextLevelId = 0;                                         // the gem that it becomes, 0 at the top
    std::string goodsName, goodsTip, goodsIcon;
    int goodsType = 0, goodsChildType = 0;                       // EGoodsType; of gems the colour, 1 to 4
    int levelLimit = 0;
    int luckyValue = 0;
    void read(const tableRow& row);
};

struct mapRow {
    int mapId = 0, bossId = 0;
    int nextMapId = 0;                                           // opened by its boss; the last map names itself
    int maxLevel = 0, countPerHour = 0;
    std::int64_t goldDrop = 0, expDrop = 0;                      // of one battle, at least
    std::string name, detail, icon;
    double maxTime = 0;                                          // of one battle, in seconds
    double posX = 0, posY = 0;
    int mapLevel = 0;
    std::string sSklXml;                                         // the battlefield's scene
    void read(const tableRow& row);
};

// What the n-th purchase of a day costs, in diamonds, of each kind.
struct vipBuyRow {
    std::int64_t buyCouponCost = 0, fastBattleCost = 0, buyBossCost = 0;
    std::int64_t needMoney = 0, coinNumber = 0;                  // gold, and how much of it
    std::int64_t trainCost = 0;
    void read(const tableRow& row);
};

// The n-th gold purchase, in itself.
struct buyCoinRow {
    std::int64_t price = 0;
    double ratio = 0;
    void read(const tableRow& row) { row(2, price)(3, ratio); }
};

struct jobRow {
    int jobId = 0;
    std::string name, icon, info;
    int main = 0;                                                // EPlayerAttrId
    double intellect = 0, agile = 0, physique = 0, strength = 0; // gained with each of its levels
    int upgradeNextLevel = 0;                                    // player level that opens the careers behind it
    int maxLevel = 0;
    void read(const tableRow& row);
};

struct godlyRow {
    int godlyId = 0, godlyLevel = 0;
    std::int64_t upExp = 0;                                      // to the next level
    int attrId = 0;
    int attrVal = 0;                                             // in hundredths of a percent
    std::string attrTip;
    void read(const tableRow& row);
};

// One try to raise a piece's second godly attribute.
struct mixGodlyRow {
    int godlyLevel = 0;                                          // to which
    double successRate = 0;
    int costCrystal = 0;
    std::int64_t costGold = 0;
    void read(const tableRow& row);
};

// The tables about equipment, goods, maps, careers and prices. Only the honour shop may lose an offer; the server reads the same files.
class itemData {
public:
    explicit itemData(xls_file_loader& loader);

    const equipRow* getEquipData(int nGoodsId) const { return equips.get_data(nGoodsId); }
    const std::map<int, equipRow>& getEquipList() const { return equips.all(); }
    std::vector<const equipRow*> getAllSuitEquipDatas(int nSuitId) const;          // in the suit's order
    // What the honour shop sells him, in its order: suits of the next ten levels, or of the last that there are.
    std::vector<const equipRow*> getSuitEquipDataByLevel(int nUserLevel) const;
    const equipRow* getSuitEquipData(int nGoodsId) const;                          // an offer of the honour shop
    void removeSuitEquipData(int nGoodsId) { tNotSold.insert(nGoodsId); }
    const suitRow* getSuitAttrData(int nSuitId) const { return suits.get_data(nSuitId); }
    const strengthRatioRow* getStrengthRatioData(int nLevel) const { return strengthRatios.get_data(nLevel); }
    double getAttrScoreRatio(int nAttrId) const;                                   // 0 for an attribute that scores nothing
    const attributeRow* getEquipAttrData(int nAttrId) const { return attributes.get_data(nAttrId); }
    double getFightRatio(int nAttrId) const;

    const goodsRow* getGoodsData(int nGoodsId) const { return goods.get_data(nGoodsId); }
    const mapRow* getMapData(int nMapId) const { return maps.get_data(nMapId); }
    const std::map<int, mapRow>& getMapList() const { return maps.all(); }
    const vipBuyRow* getVipBuyData(int nNumber) const { return vipBuys.get_data(nNumber); }
    const buyCoinRow* getBuyCoin(int nNumber) const { return buyCoins.get_data(nNumber); }
    const jobRow* getJobData(int nJobId) const { return jobs.get_data(nJobId); }
    const std::map<int, jobRow>& getJobList() const { return jobs.all(); }

    const godlyRow* getGodlyData(int nGodlyId, int nLevel) const;
    int getViceGodlyData(int nPosition, int nGodlyId) const;                       // the other of the place's pair, 0 for none
    const mixGodlyRow* getMixGodlyCost(int nLevel) const;                          // to bring a second godly attribute to that level

private:
    struct ratioRow {
        double fRatio = 0;
        void read(const tableRow& row) { row(2, fRatio); }
    };
    struct pairRow {
        std::array<int, 2> dualGodly{};
        void read(const tableRow& row);
    };
    table<suitRow> suits;
    table<equipRow> equips;
    table<strengthRatioRow> strengthRatios;
    table<ratioRow> attrScores;
    table<attributeRow> attributes;
    table<goodsRow> goods;
    table<mapRow> maps;
    table<vipBuyRow> vipBuys;
    table<jobRow> jobs;
    table<buyCoinRow> buyCoins;
    table<godlyRow> godlies;
    table<pairRow> godlyPairs;
    table<mixGodlyRow> mixCosts;
    table<ratioRow> fightRatios;
    std::set<int> tNotSold;
};
