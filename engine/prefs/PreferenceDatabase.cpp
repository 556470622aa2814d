#include "engine/prefs/PreferenceDatabase.h"
#include <sqlite3.h>
#include <cmath>

/// Written into the file's head: "ashw".
constexpr int fileMark = 0x61736877;

PreferenceDatabase::PreferenceDatabase(std::filesystem::path where, const Row& row) : file(std::move(where)) {
    try {
        Open(row);
    } catch (...) {
        Close();
        throw;
    }
}

PreferenceDatabase::~PreferenceDatabase() { Close(); }

void PreferenceDatabase::Close() noexcept {
    if (tidying.valid()) tidying.wait();
    sqlite3_finalize(put);
    sqlite3_finalize(remove);
    sqlite3_close(database);
}

void PreferenceDatabase::Check(int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    std::string why = database ? sqlite3_errmsg(database) : "no memory";
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DamagedFile(why);
    throw std::runtime_error(why);
}

void PreferenceDatabase::Run(const char* sql) { Check(sqlite3_exec(database, sql, nullptr, nullptr, nullptr)); }

sqlite3_stmt* PreferenceDatabase::Prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(database, sql, -1, &statement, nullptr));
    return statement;
}

int PreferenceDatabase::Ask(const char* sql) {
    sqlite3_stmt* statement = Prepare(sql);
    int result = sqlite3_step(statement), answer = sqlite3_column_int(statement, 0);
    sqlite3_finalize(statement);
    Check(result);
    return answer;
}

static std::string TextIn(sqlite3_stmt* row, int column) {
    auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
    return {bytes, bytes + sqlite3_column_bytes(row, column)};
}

static PreferenceValue ValueIn(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
        case SQLITE_INTEGER: return std::int64_t(sqlite3_column_int64(row, column));
        case SQLITE_FLOAT: return sqlite3_column_double(row, column);
        case SQLITE_NULL: return std::nan("");  // which SQLite doesn't know
        default: return TextIn(row, column);
    }
}

void PreferenceDatabase::Open(const Row& row) {
    Check(sqlite3_open(file.c_str(), &database));
    if (Ask("PRAGMA application_id") != fileMark) {
        if (Ask("SELECT count(*) FROM sqlite_master") > 0) throw DamagedFile("it belongs to another program");
        Run("PRAGMA application_id=0x61736877");
    }
    // The game only waits for the log to be written, never for the disk: a power cut may cost the last moments.
    Run("PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL; PRAGMA wal_autocheckpoint=0; PRAGMA busy_timeout=2000;"
        "CREATE TABLE IF NOT EXISTS preferences(store INTEGER, key BLOB, value, PRIMARY KEY(store, key))");
    sqlite3_wal_hook(database, [](void* pagesInLog, sqlite3*, const char*, int count) {
        *static_cast<int*>(pagesInLog) = count;
        return SQLITE_OK;
    }, &pagesInLog);
    put = Prepare("INSERT INTO preferences VALUES(?, ?, ?) ON CONFLICT DO UPDATE SET value=excluded.value");
    remove = Prepare("DELETE FROM preferences WHERE store=? AND key=?");

    sqlite3_stmt* all = Prepare("SELECT store, key, value FROM preferences ORDER BY store");
    int result;
    while ((result = sqlite3_step(all)) == SQLITE_ROW) row(sqlite3_column_int(all, 0), TextIn(all, 1), ValueIn(all, 2));
    sqlite3_finalize(all);
    Check(result);
}

void PreferenceDatabase::Write(int store, std::string_view key, const PreferenceValue& value) {
    sqlite3_stmt* row = value.index() == 0 ? remove : put;
    auto bindText = [&](int place, std::string_view text) {
        sqlite3_bind_blob(row, place, text.data(), int(text.size()), SQLITE_STATIC);
    };
    sqlite3_bind_int(row, 1, store);
    bindText(2, key);
    if (auto* whole = std::get_if<std::int64_t>(&value)) sqlite3_bind_int64(row, 3, *whole);
    else if (auto* number = std::get_if<double>(&value)) sqlite3_bind_double(row, 3, *number);
    else if (auto* text = std::get_if<std::string>(&value)) bindText(3, *text);
    sqlite3_step(row);
    Check(sqlite3_reset(row));
}

void PreferenceDatabase::End() {
    Run("COMMIT");
    bool isTidying = tidying.valid() && tidying.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    if (pagesInLog < 1000 || isTidying) return;
    tidying = std::async(std::launch::async, [file = file.string()] {
        sqlite3* second = nullptr;
        if (sqlite3_open(file.c_str(), &second) == SQLITE_OK) sqlite3_wal_checkpoint(second, nullptr);
        sqlite3_close(second);
    });
}

void PreferenceDatabase::Undo() noexcept { sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr); }
