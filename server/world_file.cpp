/*
 * Keeps a JSON object in a SQLite table, one row for each top-level member, each with a checksum.
 * load has to come first, since it opens the database; read then takes the lock and checks
 * version, pages and checksums on the way to a worldMemory. A failure there either throws, sets
 * the file aside and opens a new one, or leaves database null, which makes save return false. save
 * compares the parts with tSaved and writes the changed ones in one transaction.
 */
#include "server/world_file.h"

#include "logic/config.h"
#include "logic/text/text.h"

#include <cstdio>
#include <filesystem>
#include <sqlite3.h>
#include <zlib.h>

namespace {

// The low byte of an extended code is its primary code: SQLITE_BUSY_SNAPSHOT, 517, is kept as 5
// and so equals SQLITE_BUSY in load.
struct databaseError : std::runtime_error {
    databaseError(int nCode, const char* strWhy) : std::runtime_error(strWhy), nCode(nCode & 0xff) {}
    int nCode;
};
// Thrown for content that SQLite itself can read. Not being a databaseError, it ends in load's
// second handler, and the file is set aside.
struct damage : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One statement and, step by step, its rows.
class query {
public:
    query(sqlite3* pDatabase, const std::string& strSql) : pDatabase(pDatabase) {
        check(sqlite3_prepare_v2(pDatabase, strSql.c_str(), -1, &pStatement, nullptr));
    }
    query(const query&) = delete;
    ~query() { sqlite3_finalize(pStatement); }

    // Places count from 1. SQLITE_TRANSIENT makes SQLite copy the text, so a temporary may be
    // bound.
    query& bind(int nPlace, const std::string& str) { return check(sqlite3_bind_text64(pStatement, nPlace, str.data(), str.size(), SQLITE_TRANSIENT, SQLITE_UTF8)), *this; }
    query& bind(int nPlace, std::int64_t n) { return check(sqlite3_bind_int64(pStatement, nPlace, n)), *this; }
    bool step() {
        const int nCode = sqlite3_step(pStatement);
        if (nCode != SQLITE_ROW && nCode != SQLITE_DONE) check(nCode);
        return nCode == SQLITE_ROW;
    }
    std::int64_t number(int nColumn) const { return sqlite3_column_int64(pStatement, nColumn); }
    std::string text(int nColumn) const {
        // The text is fetched before its size, because the call may convert the value and the size
        // is then that of the UTF-8. NULL gives an empty string.
        const auto* p = reinterpret_cast<const char*>(sqlite3_column_text(pStatement, nColumn));
        return {p ? p : "", static_cast<std::size_t>(sqlite3_column_bytes(pStatement, nColumn))};
    }

private:
    void check(int nCode) const {
        if (nCode != SQLITE_OK) throw databaseError(nCode, sqlite3_errmsg(pDatabase));
    }
    sqlite3* pDatabase;
    sqlite3_stmt* pStatement = nullptr;
};

// The database notices broken pages, but not a broken text.
std::int64_t checksumOf(const std::string& strName, const std::string& strContent) {
    // Carrying the first sum into the second covers the name too, so a content that has moved to
    // another row is noticed.
    const auto add = [](uLong nSum, const std::string& str) { return crc32_z(nSum, reinterpret_cast<const Bytef*>(str.data()), str.size()); };
    return static_cast<std::int64_t>(add(add(0, strName), strContent));
}

} // namespace

void worldFile::open() {
    sqlite3* p = nullptr;
    const int nCode = sqlite3_open(strFile.c_str(), &p);
    // Even a failed open can leave a handle that must be closed, so it is owned before the code is
    // looked at.
    database.reset(p, sqlite3_close);
    if (nCode != SQLITE_OK) throw databaseError(nCode, sqlite3_errmsg(p));
    query(p, "PRAGMA locking_mode = EXCLUSIVE").step();
}

worldMemory worldFile::load() {
    std::string strDamage;
    try {
        open();
        return read();
    } catch (const databaseError& error) {
        if (error.nCode == SQLITE_BUSY) throw std::runtime_error(strFile + " belongs to a server that is running.");
        // SQLITE_ERROR counts as damage because a database with other tables gives it: the SELECT
        // finds no memory table. Other codes, such as a refused access, say nothing against the
        // content, so the file is left alone.
        if (error.nCode != SQLITE_CORRUPT && error.nCode != SQLITE_NOTADB && error.nCode != SQLITE_ERROR) return database.reset(), fail(error.what()), worldMemory();
        strDamage = error.what();
    } catch (const std::exception& error) {          // texts that are no memory
        strDamage = error.what();
    }
    database.reset();
    setAside(strDamage);
    return {};
}

worldMemory worldFile::read() {
    const auto p = database.get();
    query(p, sqlite3_db_readonly(p, "main") == 1 ? "BEGIN" : "BEGIN EXCLUSIVE").step();   // the lock outlasts the transaction
    nlohmann::json kept;
    // quick_check gives "ok" or its first finding in the first row. A new file has no tables, and
    // selecting from memory would fail there.
    query version(p, "PRAGMA user_version"), check(p, "PRAGMA quick_check"), tables(p, "SELECT count(*) FROM sqlite_schema");
    version.step(), check.step(), tables.step();
    if (version.number(0) > configuration().nPackageVersion) throw damage("it comes from a newer game");
    if (check.text(0) != "ok") throw damage(check.text(0));
    if (tables.number(0) > 0)
        for (query part(p, "SELECT name, content, checksum FROM memory"); part.step();) {
            const auto strName = part.text(0), strContent = part.text(1);
            if (part.number(2) != checksumOf(strName, strContent)) throw damage(strName + " has changed by itself");
            kept[strName] = nlohmann::json::parse(strContent);
        }
    auto memory = kept.is_null() ? worldMemory() : readMemory(kept);
    query(p, "COMMIT").step();
    return memory;
}

void worldFile::setAside(const std::string& strWhy) {
    namespace fs = std::filesystem;
    std::string strOther;
    for (int n = 1; strOther.empty() || fs::exists(strOther); ++n) strOther = text(strFile, ".", n);
    std::error_code error;
    fs::rename(strFile, strOther, error);
    if (error) return fail(text(strWhy, ", and it can't be set aside: ", error.message()));
    // SQLite looks for a journal by the name of its database. When there is none, the error is
    // ignored.
    fs::rename(strFile + "-journal", strOther + "-journal", error);                      // it belongs to that file alone
    std::fprintf(stderr, "%s can't be used: %s. It is now %s, and the game begins anew.\n", strFile.c_str(), strWhy.c_str(), strOther.c_str());
    try {
        open();
    } catch (const databaseError& why) {
        database.reset(), fail(why.what());
    }
}

bool worldFile::save(const nlohmann::json& memory) {
    const auto p = database.get();
    if (!p) return false;
    std::map<std::string, std::string> tNew;
    // load leaves tSaved empty, so the first save writes every part. Broken UTF-8 is replaced,
    // where dump would otherwise throw.
    for (const auto& [strName, part] : memory.items())
        if (auto strContent = part.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace); tSaved[strName] != strContent) tNew[strName] = std::move(strContent);
    if (tNew.empty()) return true;
    try {
        query(p, "BEGIN EXCLUSIVE").step();
        query(p, "CREATE TABLE IF NOT EXISTS memory(name TEXT PRIMARY KEY, content TEXT, checksum INTEGER)").step();
        query(p, text("PRAGMA user_version = ", configuration().nPackageVersion)).step();
        for (const auto& [strName, strContent] : tNew)
            query(p, "INSERT OR REPLACE INTO memory VALUES(?, ?, ?)").bind(1, strName).bind(2, strContent).bind(3, checksumOf(strName, strContent)).step();
        query(p, "COMMIT").step();
    } catch (const databaseError& error) {
        // error already holds its own copy of the message. tSaved stays as it was, so the next
        // save tries the same parts again.
        sqlite3_exec(p, "ROLLBACK", nullptr, nullptr, nullptr);
        return fail(error.what()), false;
    }
    for (auto& [strName, strContent] : tNew) tSaved[strName] = std::move(strContent);
    return true;
}

void worldFile::fail(const std::string& strWhy) {
    if (!std::exchange(bFailed, true)) std::fprintf(stderr, "%s can't be written, so nothing is kept: %s.\n", strFile.c_str(), strWhy.c_str());
}
