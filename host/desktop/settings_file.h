#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// An ini file in the writable folder. Saving writes a new file and renames it over the old one; only its owner may read it.
class settingsFile {
public:
    explicit settingsFile(std::string strFolder) : strFolder(std::move(strFolder)) {}
    bool load(std::string_view strName);   // a missing file is an empty one
    std::optional<std::string> get(std::string_view strSection, std::string_view strKey) const;
    void set(std::string_view strSection, std::string_view strKey, std::string_view strText);   // a line break would make a key: nothing is set
    bool save(std::string_view strName) const;
    void close() { tSections.clear(); }

private:
    std::string strFolder;
    std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> tSections;
};
