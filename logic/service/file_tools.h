#pragma once
#include <string>

class hostFiles;

// The MD5 digest of a file's content in small hex letters, or "" when it can't be read.
std::string file_md5(const std::string& strFile);

// Takes one entry out of an archive, into the folder (a path that ends in "/"). Whatever else the archive holds stays in it.
bool unzipFile(hostFiles& files, const std::string& strArchive, const std::string& strEntry, const std::string& strFolder);
