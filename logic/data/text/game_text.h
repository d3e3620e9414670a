#pragma once
#include <string_view>

// Texts that are written into the program, 50 numbers for each window.
class gameText {
public:
    std::string_view getGameText(int nId) const {
        switch (nId) {
        case 140: return "已下载 %sKB / %sKB";
        case 158: return "正在检查更新%s";
        default: return "nil";
        }
    }
};
