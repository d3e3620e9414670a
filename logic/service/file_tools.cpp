/*
 * Computes the MD5 digest of a file and unpacks a single archive entry, both in blocks of 64 KB,
 * so that large files needn't fit in memory.
 */
#include "logic/service/file_tools.h"

#include "host/host.h"

#include <array>
#include <fstream>
#include <memory>
#include <openssl/evp.h>
#include <zip.h>

std::string file_md5(const std::string& strFile) {
    std::ifstream file(strFile, std::ios::binary);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> digest(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    if (!file || !EVP_DigestInit_ex(digest.get(), EVP_md5(), nullptr)) return "";
    // 150000 bytes come as 65536, 65536 and 18928. The last read fails for being short, but gcount
    // still counts its bytes.
    std::array<char, 1 << 16> tBlock;
    while (file.read(tBlock.data(), tBlock.size()), file.gcount() > 0) EVP_DigestUpdate(digest.get(), tBlock.data(), static_cast<std::size_t>(file.gcount()));
    // The loop ends in the same way at the file's end and on a read error; only bad tells them
    // apart.
    if (file.bad()) return "";
    std::array<unsigned char, EVP_MAX_MD_SIZE> tSum;
    unsigned nSum = 0;
    EVP_DigestFinal_ex(digest.get(), tSum.data(), &nSum);
    std::string strSum;
    for (unsigned i = 0; i < nSum; ++i) strSum += "0123456789abcdef"[tSum[i] >> 4], strSum += "0123456789abcdef"[tSum[i] & 15];
    return strSum;
}

bool unzipFile(hostFiles& files, const std::string& strArchive, const std::string& strEntry, const std::string& strFolder) {
    const std::unique_ptr<zip_t, decltype(&zip_discard)> archive(zip_open(strArchive.c_str(), ZIP_RDONLY, nullptr), &zip_discard);
    if (!archive) return false;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen(archive.get(), strEntry.c_str(), 0), &zip_fclose);
    // Writing nothing first lets the blocks be appended to an empty file.
    if (!entry || !files.write_file(strFolder + strEntry, "")) return false;
    std::array<char, 1 << 16> tBlock;
    zip_int64_t n = 0;
    while ((n = zip_fread(entry.get(), tBlock.data(), tBlock.size())) > 0)
        if (!files.append_file(strFolder + strEntry, {tBlock.data(), static_cast<std::size_t>(n)})) return false;
    // zip_fread gives 0 at the end and -1 on an error. Blocks written before a failure stay in the
    // file.
    return n == 0;
}
