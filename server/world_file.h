#pragma once
#include "server/world_memory.h"

#include <memory>

struct sqlite3;

// The server's memory in a SQLite database, a row for each of its parts. It belongs to one server at a time. What is damaged or
// comes from a newer game is set aside under another name; what can't be opened stays as it is, and then nothing is kept. Both
// are said on standard error.
class worldFile {
public:
    explicit worldFile(std::string strFile) : strFile(std::move(strFile)) {}
    worldMemory load();                             // empty at the first start; throws when another server has the file
    // All of it or nothing, whenever the process ends. Parts that haven't changed are not written again. False when it couldn't be.
    bool save(const nlohmann::json& memory);

private:
    void open();
    worldMemory read();
    void setAside(const std::string& strWhy);
    void fail(const std::string& strWhy);           // once

    std::string strFile;
    std::shared_ptr<sqlite3> database;
    std::map<std::string, std::string> tSaved;      // by the names of the parts
    bool bFailed = false;
};
