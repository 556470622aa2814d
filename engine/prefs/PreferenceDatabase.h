// The SQLite file behind the preferences: rows of a store, a key and a value, changed in transactions.
#pragma once
#include "engine/prefs/Preferences.h"
#include <filesystem>
#include <functional>
#include <future>

struct sqlite3;
struct sqlite3_stmt;

/// What is there can't be read, or isn't ours.
struct DamagedFile : std::runtime_error {
    using runtime_error::runtime_error;
};

class PreferenceDatabase {
public:
    using Row = std::function<void(int store, std::string key, PreferenceValue)>;

    /// Tells every row. Throws DamagedFile, or another error when this machine doesn't let us.
    PreferenceDatabase(std::filesystem::path file, const Row&);
    ~PreferenceDatabase();
    PreferenceDatabase(const PreferenceDatabase&) = delete;

    // All between Begin and End happens, or nothing does; each throws when the disk refuses.
    void Begin() { Run("BEGIN IMMEDIATE"); }
    void Write(int store, std::string_view key, const PreferenceValue&);
    void End();
    void Undo() noexcept;

private:
    void Open(const Row&);
    void Close() noexcept;
    void Run(const char* sql);
    int Ask(const char* sql);
    sqlite3_stmt* Prepare(const char* sql);
    void Check(int result);

    std::filesystem::path file;
    sqlite3* database = nullptr;
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    int pagesInLog = 0;
    std::future<void> tidying;  // brings what the log has gathered into the file, which waits for the disk
};
