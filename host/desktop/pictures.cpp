/*
 * Fills a map from a text file once, on construction, and answers each lookup from that map or,
 * for an unknown name, from the name's first byte.
 */
#include "host/desktop/pictures.h"

#include <fstream>
#include <sstream>

pictureList::pictureList(const std::string& strFile) {
    std::ifstream file(strFile);
    for (std::string strLine; std::getline(file, strLine);) {
        std::istringstream line(strLine);
        std::string strName, strLook, strSign;
        if (!(line >> strName >> strLook >> strSign) || strName.starts_with('#')) continue;
        auto& entry = tPictures[strName];
        entry.eLook = strLook == "word" ? picture::word : strLook == "frame" ? picture::frame : picture::plate;
        // A "-" leaves the sign as it was, but for a word it is itself the text.
        if (strSign != "-" || entry.eLook == picture::word) entry.strSign = strSign;
        // The ink stays transparent unless all three numbers can be read.
        if (line >> entry.ink.r >> entry.ink.g >> entry.ink.b) entry.ink.a = 255;
    }
}

picture pictureList::find(const std::string& strName) const {
    const auto known = tPictures.find(strName);
    if (known != tPictures.end()) return known->second;
    const bool bSign = !strName.empty() && static_cast<unsigned char>(strName.front()) >= 0x80;
    return {.strSign = bSign ? strName : ""};
}
