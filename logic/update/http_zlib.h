#pragma once
#include <optional>
#include <string>
#include <string_view>

class hostFiles;

// Deflated files and texts. Nothing sends or stores any in this version.
class http_zlib {
public:
    explicit http_zlib(hostFiles& files) : files(files) {}
    std::string getBinaryFile(const std::string& strFile) const;                            // throws when it can't be read
    bool saveBinaryFile(std::string_view strBytes, const std::string& strFile) const;
    bool unzipFile(const std::string& strFrom, const std::string& strTo) const;

    static std::string zipFile(std::string_view strBytes);
    static std::optional<std::string> unzipString(std::string_view strBytes);              // none for what is cut off or never was deflated

private:
    hostFiles& files;
};
