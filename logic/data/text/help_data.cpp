#include "logic/data/text/help_data.h"

#include "logic/text/text.h"

#include <algorithm>

// A row starts a help text with its title, or goes on with the last one: a heading in column 2 or a body line in column 3.
helpData::helpData(xls_file_loader& loader) {
    constexpr std::string_view strGreen = "0 255 0", strBrown = "81 65 43";
    loader.forEachRow("data/helpData.txt", [&](const tableRow& row) {
        const bool bNew = row[1] != "-", bBody = !bNew && row[2] == "-", bPoint = row[2].find("●") != std::string_view::npos;
        if (row.size() == 0 || (!bNew && helpInfo.empty())) return;
        if (bNew) helpInfo.push_back({std::string(row[1]), ""});
        helpInfo.back().helpData += text(bBody ? "    " : "", richColour(!bNew && (bBody || bPoint) ? strBrown : strGreen, row[bBody ? 3 : 2]), " ", strLineBreak);
    });
}

std::string_view helpData::gethelpData(std::string_view strHelpId) const {
    const auto it = std::ranges::find(helpInfo, strHelpId, &entry::helpId);
    return it == helpInfo.end() ? "还未配置帮助信息" : std::string_view(it->helpData);
}
