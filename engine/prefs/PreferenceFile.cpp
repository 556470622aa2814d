#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include <sqlite3.h>
#include <random>

namespace fs = std::filesystem;

PreferenceFile::PreferenceFile() {
    const fs::path& folder = Application::Get().GetOptions().data;
    if (folder.empty()) return;
    std::error_code problem;
    fs::create_directories(folder, problem);
    fs::path file = folder / "progress.db";
    Open(file);
    if (database && Read()) return;
    if (database) sqlite3_close(database), database = nullptr;
    if (fs::exists(file)) SetAside(file);
    Open(file);
    if (!database || !Read()) Log::Error("progress can't be kept in {}", folder.string());
}

/// Damaged or foreign: the player, or somebody who helps him, may still get something out of it.
void PreferenceFile::SetAside(const fs::path& file) {
    std::error_code problem;
    fs::path aside = file;
    for (int i = 1; fs::exists(aside); ++i) aside = file.parent_path() / fmt::format("progress.damaged-{}.db", i);
    for (const char* ending : {"", "-wal", "-shm"}) fs::rename(file.string() + ending, aside.string() + ending, problem);
    Log::Warning("{} can't be read and was set aside as {}", file.string(), aside.filename().string());
    plain = Preferences(), hidden = Preferences();
}

PreferenceFile::~PreferenceFile() {
    Commit();
    if (database) sqlite3_close(database);
}

void PreferenceFile::Open(const fs::path& file) {
    if (sqlite3_open(file.c_str(), &database) == SQLITE_OK) return;
    sqlite3_close(database);
    database = nullptr;
}

bool PreferenceFile::Run(const char* sql) { return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }

/// The same once more gives the text back.
static std::string Mix(std::string text, const std::string& secret) {
    for (std::size_t i = 0; i < text.size(); ++i) text[i] = char(text[i] ^ secret[i % secret.size()] ^ char(i * 31));
    return text;
}

static std::string MakeSecret() {
    std::random_device chance;
    std::string secret(32, '\0');
    for (char& letter : secret) letter = char('!' + chance() % 90);
    return secret;
}

static std::string ColumnText(sqlite3_stmt* row, int column) {
    auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
    return bytes ? std::string(bytes, std::size_t(sqlite3_column_bytes(row, column))) : "";
}

/// What the hidden store keeps is one text: its kind and the value.
static std::string Pack(const Preferences::Value& value) {
    if (auto* whole = std::get_if<std::int64_t>(&value)) return "i" + std::to_string(*whole);
    if (auto* number = std::get_if<double>(&value)) return fmt::format("d{}", *number);
    return "t" + std::get<std::string>(value);
}
static Preferences::Value Unpack(const std::string& text) {
    if (text.starts_with('i')) return std::int64_t(std::strtoll(text.c_str() + 1, nullptr, 10));
    if (text.starts_with('d')) return std::strtod(text.c_str() + 1, nullptr);
    return text.empty() ? text : text.substr(1);
}

bool PreferenceFile::Read() {
    bool isReady = Run("PRAGMA journal_mode=WAL") && Run("PRAGMA synchronous=NORMAL") &&
                   Run("CREATE TABLE IF NOT EXISTS preferences(store INTEGER, key BLOB, value, PRIMARY KEY(store, key)) WITHOUT ROWID");
    sqlite3_stmt* row = nullptr;
    if (!isReady || sqlite3_prepare_v2(database, "SELECT store, key, value FROM preferences ORDER BY store", -1, &row, nullptr)) return false;
    int step;
    while ((step = sqlite3_step(row)) == SQLITE_ROW) {
        int store = sqlite3_column_int(row, 0);
        std::string key = ColumnText(row, 1);
        if (store == 0) secret = ColumnText(row, 2);
        else if (store == 2 && !secret.empty()) hidden.values[Mix(key, secret)] = Unpack(Mix(ColumnText(row, 2), secret));
        else if (sqlite3_column_type(row, 2) == SQLITE_INTEGER) plain.values[key] = std::int64_t(sqlite3_column_int64(row, 2));
        else if (sqlite3_column_type(row, 2) == SQLITE_FLOAT) plain.values[key] = sqlite3_column_double(row, 2);
        else plain.values[key] = ColumnText(row, 2);
    }
    sqlite3_finalize(row);
    return step == SQLITE_DONE;
}

static void Bind(sqlite3_stmt* row, int place, const std::string& text) {
    sqlite3_bind_blob(row, place, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

bool PreferenceFile::Write(Preferences& from, int store) {
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    bool isWell = sqlite3_prepare_v2(database, "INSERT OR REPLACE INTO preferences VALUES(?, ?, ?)", -1, &put, nullptr) == SQLITE_OK &&
                  sqlite3_prepare_v2(database, "DELETE FROM preferences WHERE store=? AND key=?", -1, &remove, nullptr) == SQLITE_OK;
    for (auto at = from.changed.begin(); isWell && at != from.changed.end(); ++at) {
        auto found = from.values.find(*at);
        sqlite3_stmt* row = found == from.values.end() ? remove : put;
        sqlite3_bind_int(row, 1, store);
        Bind(row, 2, store == 2 ? Mix(*at, secret) : *at);
        if (row == put) {
            const Preferences::Value& value = found->second;
            if (store == 2) Bind(row, 3, Mix(Pack(value), secret));
            else if (auto* whole = std::get_if<std::int64_t>(&value)) sqlite3_bind_int64(row, 3, *whole);
            else if (auto* number = std::get_if<double>(&value)) sqlite3_bind_double(row, 3, *number);
            else Bind(row, 3, std::get<std::string>(value));
        }
        isWell = sqlite3_step(row) == SQLITE_DONE;
        sqlite3_reset(row);
    }
    sqlite3_finalize(put);
    sqlite3_finalize(remove);
    return isWell;
}

bool PreferenceFile::Commit() {
    sinceCommit = 0;
    if (plain.changed.empty() && hidden.changed.empty()) return true;
    if (!database) return plain.changed.clear(), hidden.changed.clear(), true;
    bool isWell = Run("BEGIN IMMEDIATE");
    if (isWell && secret.empty()) {
        secret = MakeSecret();
        sqlite3_stmt* row = nullptr;
        sqlite3_prepare_v2(database, "INSERT INTO preferences VALUES(0, 'secret', ?)", -1, &row, nullptr);
        Bind(row, 1, secret);
        isWell = sqlite3_step(row) == SQLITE_DONE;
        sqlite3_finalize(row);
    }
    isWell = isWell && Write(plain, 1) && Write(hidden, 2) && Run("COMMIT");
    if (isWell) return plain.changed.clear(), hidden.changed.clear(), true;
    Log::Error("progress can't be saved: {}", sqlite3_errmsg(database));
    Run("ROLLBACK");
    return false;
}

void PreferenceFile::EndFrame(double realSeconds) {
    sinceCommit += realSeconds;
    if (sinceCommit >= 0.1) Commit();
}
