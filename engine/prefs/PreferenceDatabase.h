// The SQLite file behind the preferences: rows of a store, a key and a value, changed in transactions. Each row carries a
// check sum, so that a single wrong byte is found.
#pragma once
#include "engine/prefs/Preferences.h"
#include <filesystem>
#include <functional>
#include <mutex>

struct sqlite3;
struct sqlite3_stmt;

/// Thrown when a file can't be read, or belongs to another program.
struct DamagedFile : std::runtime_error {
    using runtime_error::runtime_error;
};

struct PreferenceRow {
    int store = 0;
    std::string key;
    PreferenceValue value;
};

class PreferenceDatabase {
public:
    using Take = std::function<void(PreferenceRow)>;
    enum class Use {
        Write,
        Build,  // a new file, of no use before it is complete
        Read    // the file may be in use, or on a disk that can't be written
    };

    /// Passes every intact row to `take`. Then throws DamagedFile if there were damaged ones; throws other errors if the system
    /// doesn't let us open the file.
    PreferenceDatabase(std::filesystem::path file, Use, const Take&);
    ~PreferenceDatabase();
    PreferenceDatabase(const PreferenceDatabase&) = delete;

    // A transaction: all changes between Begin() and End() are made, or none. Each call throws if the disk refuses.
    void Begin() { Run("BEGIN IMMEDIATE"); }
    void Write(int store, std::string_view key, const PreferenceValue&);
    void DeleteAll() { Run("DELETE FROM preferences"); }
    void End(int number);

    /// Moves the log into the file, waits until the disk has it all, and begins a new log. Meanwhile another thread may write, if it holds
    /// the lock: this one only takes it at the end, for the little that is left.
    static void Sync(const std::filesystem::path& file, std::mutex& writing);
    /// Only waits until the disk has the log: a sixth of the work of Sync(), which this run must have called before.
    static void SyncLog(const std::filesystem::path& file);
    /// Writes a new file with these rows, which replaces the old one once it is complete and on the disk.
    static void Replace(const std::filesystem::path& file, const std::vector<PreferenceRow>&, int number);

    /// True if another file has taken the place of the one that the log belongs to: SQLite would make a mixture of both. `ended` is the last
    /// commit of a game that has ended well; 0 if the last one hasn't, or if that is unknown.
    static bool HasForeignLog(const std::filesystem::path& file, int ended);
    int GetNumber() const { return number; }            // of the last commit when it was opened
    bool IsOld() const { return isOld; }                // from before there were check sums
    std::uint64_t GetFingerprint() const { return fingerprint; }  // a sum over all rows that were read, to tell files apart

private:
    void Open(Use, const Take&);
    void OpenToWrite(Use);
    void OpenToRead();
    void Read(const Take&);
    void Close() noexcept;
    void Run(const char* sql);
    int Ask(const char* sql);
    sqlite3_stmt* Prepare(const char* sql);
    void Check(int result);

    std::filesystem::path file;
    sqlite3* database = nullptr;
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    int number = 0;
    bool isOld = false;
    std::uint64_t fingerprint = 0;
};
