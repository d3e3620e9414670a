/*
 * Holds sections of keys and values in memory: loading replaces them all, setting changes only the
 * memory, and nothing reaches the disk before a save. What is saved reads back the same way, since
 * both sides use one bracketed line for a section and one line for each value.
 */
#include "host/desktop/settings_file.h"

#include <filesystem>
#include <fstream>

bool settingsFile::load(std::string_view strName) {
    tSections.clear();
    std::ifstream file(strFolder + "/" + std::string(strName));
    std::string strSection;
    for (std::string strLine; std::getline(file, strLine);) {
        // Values ahead of any heading go to the section with the empty name, which is saved as
        // "[]".
        if (strLine.starts_with('[') && strLine.ends_with(']')) strSection = strLine.substr(1, strLine.size() - 2);
        else if (const auto nAt = strLine.find('='); nAt != strLine.npos) tSections[strSection][strLine.substr(0, nAt)] = strLine.substr(nAt + 1);
    }
    return true;
}

std::optional<std::string> settingsFile::get(std::string_view strSection, std::string_view strKey) const {
    const auto section = tSections.find(strSection);
    if (section == tSections.end()) return {};
    const auto value = section->second.find(strKey);
    return value == section->second.end() ? std::nullopt : std::optional(value->second);
}

void settingsFile::set(std::string_view strSection, std::string_view strKey, std::string_view strText) {
    const auto isOneLine = [](std::string_view str) { return str.find_first_of("\r\n") == str.npos; };
    if (isOneLine(strSection) && isOneLine(strKey) && isOneLine(strText)) tSections[std::string(strSection)][std::string(strKey)] = strText;
}

bool settingsFile::save(std::string_view strName) const {
    const auto strFile = strFolder + "/" + std::string(strName), strNew = strFile + ".new";
    {
        std::ofstream file(strNew);
        std::error_code error;
        // Set while the file is still empty, so that no value is ever in it under wider
        // permissions.
        std::filesystem::permissions(strNew, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, error);
        for (const auto& [strSection, tValues] : tSections) {
            file << '[' << strSection << "]\n";
            for (const auto& [strKey, strText] : tValues) file << strKey << '=' << strText << '\n';
        }
        // After a failed write the old file stays as it was.
        if (!file.flush()) return false;
    }
    std::error_code error;
    std::filesystem::rename(strNew, strFile, error);
    return !error;
}
