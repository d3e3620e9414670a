/*
 * Reckons MD5 sums of texts and files, and unpacks a single entry of a zip archive block by block
 * through hostFiles.
 */
#include "logic/update/file_tools.h"

#include "host/host.h"

#include <array>
#include <memory>
#include <openssl/evp.h>
#include <zip.h>

std::string md5Text(std::string_view strContent) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> tSum;
    unsigned nSum = 0;
    EVP_Digest(strContent.data(), strContent.size(), tSum.data(), &nSum, EVP_md5(), nullptr);
    std::string strSum;
    // Two digits for each byte, the high half first: 0xAF becomes "af".
    for (unsigned i = 0; i < nSum; ++i) strSum += "0123456789abcdef"[tSum[i] >> 4], strSum += "0123456789abcdef"[tSum[i] & 15];
    return strSum;
}

std::string file_md5(hostFiles& files, const std::string& strFile) {
    const auto strContent = files.read_file(strFile);
    // A file that can't be read gives an empty string; an empty file still gives a sum.
    return strContent ? md5Text(*strContent) : "";
}

bool unzipFile(hostFiles& files, const std::string& strArchive, const std::string& strEntry, const std::string& strFolder) {
    // Opened only for reading, so discarding is enough. The entry, declared later, is closed
    // before its archive.
    const std::unique_ptr<zip_t, decltype(&zip_discard)> archive(zip_open(strArchive.c_str(), ZIP_RDONLY, nullptr), &zip_discard);
    if (!archive) return false;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen(archive.get(), strEntry.c_str(), 0), &zip_fclose);
    // Writing nothing first empties an older file, since the blocks are appended. The folder must
    // bring its own closing slash.
    if (!entry || !files.write_file(strFolder + strEntry, "")) return false;
    std::array<char, 1 << 16> tBlock;
    zip_int64_t n = 0;
    while ((n = zip_fread(entry.get(), tBlock.data(), tBlock.size())) > 0)
        if (!files.append_file(strFolder + strEntry, {tBlock.data(), static_cast<std::size_t>(n)})) return false;
    // 0 is the end of the entry, a negative number a failed read.
    return n == 0;
}
