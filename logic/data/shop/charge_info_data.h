#pragma once
#include "logic/data/tables.h"

// A top-up product. Ids run from 1 without gaps.
struct chargeRow {
    int chargeId = 0;
    std::string icon, name;
    int needMoney = 0;                       // yuan
    std::int64_t gainMoney = 0;              // diamonds, and twice as many more the first time; 0 for a card
    std::string productId;                   // as the platform's shop knows it
    std::string detail;
    void read(const tableRow& row) { row(2, chargeId)(3, icon)(4, name)(5, needMoney)(6, gainMoney)(7, productId)(8, detail); }
};

// How an order stands.
enum EOrderState { EOS_WAITING, EOS_PAID, EOS_FAILED };

class chargeInfoData {
public:
    explicit chargeInfoData(xls_file_loader& loader);
    const std::map<int, chargeRow>& getChargeData() const { return chargeDatas; }
    const chargeRow* getChargeData(int nChargeId) const;

private:
    std::map<int, chargeRow> chargeDatas;
};
