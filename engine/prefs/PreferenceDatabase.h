// The SQLite file behind the preferences: rows of a store, a key and a value, changed in transactions. Each row carries a
// check sum, so that a single wrong byte is found.
#pragma once
#include "engine/prefs/Preferences.h"
#include <filesystem>
#include <functional>

struct sqlite3;
struct sqlite3_stmt;

/// What is there can't be read, or isn't ours.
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
        Build,  // a new file, which counts once it is whole
        Read    // it may be in use, or on a disk that can't be written
    };

    /// Tells every sound row, and throws DamagedFile after them if there were others; or another error when this machine
    /// doesn't let us.
    PreferenceDatabase(std::filesystem::path file, Use, const Take&);
    ~PreferenceDatabase();
    PreferenceDatabase(const PreferenceDatabase&) = delete;

    // All between Begin and End happens, or nothing does; each throws when the disk refuses.
    void Begin() { Run("BEGIN IMMEDIATE"); }
    void Write(int store, std::string_view key, const PreferenceValue&);
    void DeleteAll() { Run("DELETE FROM preferences"); }
    void End(int number);

    /// Waits until the disk itself has everything, in the file, and begins a new log. Any thread may call it for a file that
    /// another one has open, which then has to wait with its changes.
    static void Sync(const std::filesystem::path& file);
    /// Waits for the log alone: a sixth of the work, once this run has called Sync.
    static void SyncLog(const std::filesystem::path& file);
    /// A new file with these rows takes the place of the one that is there, once it is complete and on the disk.
    static void Replace(const std::filesystem::path& file, const std::vector<PreferenceRow>&, int number);

    /// The number of the last End that has left the log for the file itself; 0 if there is none.
    static int ReadNumberWithoutLog(const std::filesystem::path& file);
    int GetNumber() const { return number; }            // which the last End gave it
    bool IsOld() const { return isOld; }                // from before there were check sums
    std::uint64_t GetFingerprint() const { return fingerprint; }  // of all that was read: other rows, another number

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
