/*
 * Keeps the table that leads from a host index to a module's handlers. start_module() has the host
 * launch a name, finds the compiled-in code with service_loader() and enters it under the index
 * that the host answered; get_module() then looks it up for the calls of the app. shut_module()
 * removes every index under which a module stands.
 */
#include "logic/module_table.h"

#include "logic/text/split_string.h"
#include "logic/text/text.h"

#include <algorithm>

namespace {

constexpr moduleCode tModules[] = {
    {"logic/service/net_msg_routing", &net_msg_routing},
    {"logic/ui/ui_manager_mod", &ui_manager_mod},
    {"logic/service/test_main_scene", &test_main_scene},
};

} // namespace

const hostModule* service_loader(std::string_view strArguments, std::span<const moduleCode> tCode, std::string_view strPath) {
    constexpr std::string_view strBlanks = " \t\r\n";
    // Text of blanks alone gives npos here; min() cuts that to the length, so the name ends up
    // empty.
    strArguments.remove_prefix(std::min(strArguments.find_first_not_of(strBlanks), strArguments.size()));
    const auto SERVICE_NAME = strArguments.substr(0, strArguments.find_first_of(strBlanks));
    std::string strErrors;
    for (const auto strPattern : splitString(strPath, ';')) {
        if (strPattern.empty()) continue;
        std::string strFile;
        // With the default path, "ui_manager_mod" first becomes "logic/service/ui_manager_mod",
        // which is not in the table, and then "logic/ui/ui_manager_mod", which is.
        for (const char c : strPattern) c == '?' ? strFile += SERVICE_NAME : strFile += c;
        const auto it = std::ranges::find(tCode, strFile, &moduleCode::strFile);
        if (it != tCode.end()) return it->pModule;
        strErrors += text(strErrors.empty() ? "" : "\n", "no module ", strFile);
    }
    print(text("(", SERVICE_NAME, ") main function not exist"));
    print(strErrors);
    return nullptr;
}

void moduleTable::start_module(std::string_view strName) {
    print(text("Starting module (", strName, ")......"));
    const auto nIndex = toNumber<int>(gHost->engine.hostCommand("LAUNCH", strName));
    const auto* pModule = service_loader(strName, tModules);
    // An answer that is no number, an index of -1 or a name without code leaves the table as it
    // was.
    if (!nIndex || *nIndex == -1 || !pModule) return;
    print(text("Adding module (", strName, ") to system."));
    module_list[*nIndex] = pModule;
}

void moduleTable::shut_module(const hostModule& module) {
    std::erase_if(module_list, [&](const auto& item) {
        if (item.second != &module) return false;
        print(text("remove module ", item.first));
        return true;
    });
}

const hostModule* moduleTable::get_module(int nIndex) const {
    const auto it = module_list.find(nIndex);
    return it == module_list.end() ? nullptr : it->second;
}

void moduleTable::timeout(std::string_view strAddress, double fSeconds, bool bLoop, std::string_view strFunction) {
    // The host gets whole hundredths of a second. Adding 0.5 rounds to the nearest: 0.29 * 100
    // falls just below 29 and would otherwise be cut to 28.
    gHost->engine.hostCommand("TIMEOUT", text(strAddress, " ", static_cast<int>(fSeconds * 100 + 0.5), " ", bLoop ? 1 : 0, " ", strFunction));
}
