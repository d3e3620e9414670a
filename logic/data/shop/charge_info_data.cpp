/*
 * Loads the top-up products under the id from column 2, not column 1 as table does; a later row
 * replaces an earlier one with the same id.
 */
#include "logic/data/shop/charge_info_data.h"

chargeInfoData::chargeInfoData(xls_file_loader& loader) {
    loader.forEachRow("data/chargeinfo.txt", [&](const tableRow& cells) {
        chargeRow row;
        row.read(cells);
        chargeDatas.insert_or_assign(row.chargeId, std::move(row));
    });
}

const chargeRow* chargeInfoData::getChargeData(int nChargeId) const {
    const auto it = chargeDatas.find(nChargeId);
    return it == chargeDatas.end() ? nullptr : &it->second;
}
