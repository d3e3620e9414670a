/*
 * Packs bytes into zlib streams in memory and unpacks them again, with small helpers that read the
 * packed bytes from a file and write the result to another.
 */
#include "logic/update/http_zlib.h"

#include "host/host.h"

#include <array>
#include <stdexcept>
#include <zlib.h>

std::string http_zlib::getBinaryFile(const std::string& strFile) const {
    auto strBytes = files.read_file(strFile);
    if (!strBytes) throw std::runtime_error(strFile + " can't be read");
    return std::move(*strBytes);
}

bool http_zlib::saveBinaryFile(std::string_view strBytes, const std::string& strFile) const { return files.write_file(strFile, strBytes); }

// A source that can't be read throws here, while bytes that don't inflate give false and leave
// strTo untouched.
bool http_zlib::unzipFile(const std::string& strFrom, const std::string& strTo) const {
    const auto strBytes = unzipString(getBinaryFile(strFrom));
    return strBytes && saveBinaryFile(*strBytes, strTo);
}

std::string http_zlib::zipFile(std::string_view strBytes) {
    // compressBound covers the worst case, so compress has room enough. It takes nSize as the room
    // and hands it back as the true length.
    uLongf nSize = compressBound(strBytes.size());
    std::string strZipped(nSize, '\0');
    compress(reinterpret_cast<Bytef*>(strZipped.data()), &nSize, reinterpret_cast<const Bytef*>(strBytes.data()), strBytes.size());
    strZipped.resize(nSize);
    return strZipped;
}

std::optional<std::string> http_zlib::unzipString(std::string_view strBytes) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(strBytes.data()));
    stream.avail_in = static_cast<uInt>(strBytes.size());
    if (inflateInit(&stream) != Z_OK) return {};
    std::string strAll;
    std::array<char, 1 << 14> tBlock;
    int nResult = Z_OK;
    // Input that is cut off ends the loop, too: once inflate can't get any further it returns
    // Z_BUF_ERROR.
    while (nResult == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(tBlock.data());
        stream.avail_out = static_cast<uInt>(tBlock.size());
        nResult = inflate(&stream, Z_NO_FLUSH);
        strAll.append(tBlock.data(), tBlock.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    return nResult == Z_STREAM_END ? std::optional(std::move(strAll)) : std::nullopt;
}
