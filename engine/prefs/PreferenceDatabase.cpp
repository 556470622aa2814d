#include "engine/prefs/PreferenceDatabase.h"
#include "engine/system/Files.h"
#include <sqlite3.h>
#include <cmath>
#include <cstring>
#include <fstream>

/// Written into the file's head: "ashw".
constexpr int fileMark = 0x61736877;
constexpr const char* writeMark = "PRAGMA application_id=0x61736877";

PreferenceDatabase::PreferenceDatabase(std::filesystem::path where, Use use, const Take& take) : file(std::move(where)) {
    try {
        Open(use, take);
    } catch (...) {
        Close();
        throw;
    }
}

PreferenceDatabase::~PreferenceDatabase() { Close(); }

void PreferenceDatabase::Close() noexcept {
    sqlite3_finalize(put);
    sqlite3_finalize(remove);
    sqlite3_close(database);
    put = remove = nullptr;
    database = nullptr;
}

void PreferenceDatabase::Check(int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    std::string why = database ? sqlite3_errmsg(database) : "no memory";
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DamagedFile(why);
    throw std::runtime_error(why);
}

void PreferenceDatabase::End(int newNumber) {
    Run(fmt::format("PRAGMA user_version={}", newNumber).c_str());
    Run("COMMIT");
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

// ---- rows

static std::string TextIn(sqlite3_stmt* row, int column) {
    auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
    return {bytes, bytes + sqlite3_column_bytes(row, column)};
}

static PreferenceValue ValueIn(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
        case SQLITE_INTEGER: return std::int64_t(sqlite3_column_int64(row, column));
        case SQLITE_FLOAT: return sqlite3_column_double(row, column);
        case SQLITE_NULL: return std::nan("");  // SQLite stores a NaN as NULL
        default: return TextIn(row, column);
    }
}

/// FNV-1a over all that a row holds.
static std::int64_t SumOf(int store, std::string_view key, const PreferenceValue& value) {
    std::uint64_t sum = 0xcbf29ce484222325;
    auto add = [&](const void* bytes, std::size_t size) {
        for (std::size_t i = 0; i < size; ++i) sum = (sum ^ static_cast<const unsigned char*>(bytes)[i]) * 0x100000001b3;
    };
    std::uint64_t head[] = {std::uint64_t(store), key.size(), value.index()};
    add(head, sizeof head);
    add(key.data(), key.size());
    if (auto* text = std::get_if<std::string>(&value)) add(text->data(), text->size());
    else if (auto* whole = std::get_if<std::int64_t>(&value)) add(whole, sizeof *whole);
    else if (auto* number = std::get_if<double>(&value); number && !std::isnan(*number)) {
        double plain = *number + 0.0;  // the file keeps no -0
        add(&plain, sizeof plain);
    }
    return std::int64_t(sum);
}

void PreferenceDatabase::Read(const Take& take) {
    sqlite3_stmt* all = Prepare(isOld ? "SELECT store, key, value, NULL FROM preferences ORDER BY store"
                                      : "SELECT store, key, value, checksum FROM preferences ORDER BY store");
    int result, damaged = 0;
    while ((result = sqlite3_step(all)) == SQLITE_ROW) {
        PreferenceRow row{sqlite3_column_int(all, 0), TextIn(all, 1), ValueIn(all, 2)};
        std::int64_t sum = SumOf(row.store, row.key, row.value);
        fingerprint += std::uint64_t(sum);
        if (isOld || sum == sqlite3_column_int64(all, 3)) take(std::move(row));
        else ++damaged;
    }
    sqlite3_finalize(all);
    Check(result);
    if (damaged > 0) throw DamagedFile(std::to_string(damaged) + " values have changed by themselves");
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
    if (row == put) sqlite3_bind_int64(row, 4, SumOf(store, key, value));
    sqlite3_step(row);
    Check(sqlite3_reset(row));
}

// ---- the file

void PreferenceDatabase::Open(Use use, const Take& take) {
    if (use == Use::Read) OpenToRead();
    else OpenToWrite(use);
    number = Ask("PRAGMA user_version");
    isOld = Ask("SELECT count(*) FROM pragma_table_info('preferences') WHERE name='checksum'") == 0;
    Read(take);
    if (use == Use::Read) return;
    Run(writeMark);  // changes nothing, but a new log then begins with the file's own number: HasForeignLog() needs it
    if (isOld) Run("ALTER TABLE preferences ADD COLUMN checksum INTEGER");
    put = Prepare("INSERT INTO preferences(store, key, value, checksum) VALUES(?, ?, ?, ?) "
                  "ON CONFLICT DO UPDATE SET value=excluded.value, checksum=excluded.checksum");
    remove = Prepare("DELETE FROM preferences WHERE store=? AND key=?");
}

/// Creates the file if it is missing, and keeps other users of the machine from reading it. SQLite's logs take over its permissions.
static void MakePrivate(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    std::ofstream(file, std::ios::app).close();
    std::error_code ignored;  // where it isn't the player's own
    std::filesystem::permissions(file, owner_read | owner_write, ignored);
}

void PreferenceDatabase::OpenToWrite(Use use) {
    MakePrivate(file);
    Check(sqlite3_open(file.c_str(), &database));
    bool isMarked = Ask("PRAGMA application_id") == fileMark;
    if (!isMarked && Ask("SELECT count(*) FROM sqlite_master") > 0) throw DamagedFile("it belongs to another program");
    // The game only waits for the log to be written, never for the disk: that is what Sync is for.
    Run(use == Use::Build ? "PRAGMA journal_mode=OFF; PRAGMA synchronous=OFF"
                          : "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL; PRAGMA wal_autocheckpoint=0; PRAGMA busy_timeout=300");
    if (!isMarked) Run(writeMark);
    Run("CREATE TABLE IF NOT EXISTS preferences(store INTEGER, key BLOB, value, checksum INTEGER, PRIMARY KEY(store, key))");
}

/// SQLite writes beside a file even if it only reads it. Where it can't, the file is read without its log.
void PreferenceDatabase::OpenToRead() {
    std::string address = "file:";
    for (char letter : std::filesystem::absolute(file).string())
        if (std::strchr("%?#", letter)) address += fmt::format("%{:02x}", int(letter));
        else address += letter;
    for (const char* how : {"?mode=ro", "?mode=ro&immutable=1"}) {
        sqlite3_close(std::exchange(database, nullptr));
        Check(sqlite3_open_v2((address + how).c_str(), &database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr));
        if (sqlite3_exec(database, "SELECT count(*) FROM sqlite_master", nullptr, nullptr, nullptr) == SQLITE_OK) break;
    }
    if (Ask("PRAGMA application_id") != fileMark) throw DamagedFile("it isn't this game's");
}

/// Reads a number as SQLite writes it; 0 beyond the end.
static std::uint32_t ReadNumber(std::istream& from, std::streamoff at) {
    unsigned char bytes[4] = {};
    from.seekg(at).read(reinterpret_cast<char*>(bytes), sizeof bytes);
    return from ? std::uint32_t(bytes[0]) << 24 | std::uint32_t(bytes[1]) << 16 | std::uint32_t(bytes[2]) << 8 | bytes[3] : 0;
}

/// Compares commit numbers: page 1 holds that of the last commit, and each commit writes page 1 into the log. The log begins with its
/// file's own number, and its later pages may be in the file already. If the whole folder was replaced soon after a game's start, the log
/// fits both files. Then only the lock file, which was replaced, too, shows that the log is another game's: its own one had ended before.
bool PreferenceDatabase::HasForeignLog(const std::filesystem::path& file, int ended) {
    constexpr int numberAt = 60, logHead = 32, pageHead = 24;  // pageHead: before each page in the log
    std::ifstream pages(file, std::ios::binary), log(file.string() + "-wal", std::ios::binary);
    const std::uint32_t number = ReadNumber(pages, numberAt), pageSize = ReadNumber(log, 8), mark = ReadNumber(log, 16);
    std::uint32_t first = ~0u, last = 0;
    for (std::streamoff at = logHead; ReadNumber(log, at + 8) == mark && log; at += pageHead + pageSize) {
        if (ReadNumber(log, at) != 1) continue;
        const std::uint32_t logged = ReadNumber(log, at + pageHead + numberAt);
        first = std::min(first, logged);
        last = std::max(last, logged);
    }
    const bool isLater = int(number) == ended && int(last) > ended + 1;  // the lock file may lack one
    return number > 0 && last > 0 && (number < first || number > last || isLater);  // 0: a new file, or a damaged one, which proves nothing
}

void PreferenceDatabase::Sync(const std::filesystem::path& file, std::mutex& writing) {
    sqlite3* second = nullptr;
    int result = sqlite3_open_v2(file.c_str(), &second, SQLITE_OPEN_READWRITE, nullptr);
    auto run = [&](const char* sql) {
        if (result == SQLITE_OK) result = sqlite3_exec(second, sql, nullptr, nullptr, nullptr);
    };
    // Reads something first: a connection that hasn't moves nothing into the file, and SQLite still reports success.
    run("PRAGMA busy_timeout=2000; PRAGMA synchronous=FULL; SELECT count(*) FROM sqlite_master");
    // SQLite leaves the file to the next try if somebody has written meanwhile.
    for (int tries = 0, logged = 1, moved = 0; result == SQLITE_OK && moved < logged && tries < 5; ++tries)
        result = sqlite3_wal_checkpoint_v2(second, nullptr, SQLITE_CHECKPOINT_PASSIVE, &logged, &moved);
    std::lock_guard lock(writing);
    if (result == SQLITE_OK) result = sqlite3_wal_checkpoint_v2(second, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    run(writeMark);  // as in Open(); and a new log's first write waits for the disk, so that the game's won't
    sqlite3_close(second);
    if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errstr(result));
}

void PreferenceDatabase::SyncLog(const std::filesystem::path& file) { Files::Sync(file.string() + "-wal"); }

void PreferenceDatabase::Replace(const std::filesystem::path& file, const std::vector<PreferenceRow>& rows, int number) {
    std::filesystem::path fresh = file;
    fresh += ".new";
    for (const char* ending : {"", "-wal", "-shm", "-journal"}) std::filesystem::remove(fresh.string() + ending);
    {
        PreferenceDatabase database(fresh, Use::Build, [](auto&&) {});
        database.Begin();
        for (auto& [store, key, value] : rows) database.Write(store, key, value);
        database.End(number);
    }
    Files::PutInPlace(fresh, file);
}
