// The one file behind both preference stores, in the player's data folder. Without a folder they live as long as the run.
#pragma once
#include "engine/prefs/Preferences.h"
#include <filesystem>

struct sqlite3;

class PreferenceFile {
public:
    PreferenceFile();  // opens what the application's options name; a damaged file is set aside, never overwritten
    ~PreferenceFile();

    Preferences plain, hidden;

    /// Everything that changed, in one step. False, with a message, when the disk refuses; the next one tries again.
    bool Commit();
    /// At the end of each frame: commits at most ten times a second.
    void EndFrame(double realSeconds);

private:
    void Open(const std::filesystem::path&);
    void SetAside(const std::filesystem::path&);
    bool Read();
    bool Write(Preferences&, int store);
    bool Run(const char* sql);

    sqlite3* database = nullptr;
    std::string secret;  // made for this installation, and kept beside the values: it only hinders a casual look
    double sinceCommit = 1;
};
