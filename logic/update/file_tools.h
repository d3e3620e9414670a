#pragma once
#include <string>
#include <string_view>

class hostFiles;

// MD5 digests in small hex letters; "" for a file that can't be read.
std::string md5Text(std::string_view strContent);
std::string file_md5(hostFiles& files, const std::string& strFile);

// Takes one entry out of an archive, into the folder (a path that ends in "/"). Whatever else the archive holds stays in it.
bool unzipFile(hostFiles& files, const std::string& strArchive, const std::string& strEntry, const std::string& strFolder);
