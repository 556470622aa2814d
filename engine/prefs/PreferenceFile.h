// Both preference stores in one file of the player's data folder, progress.db. Without a folder they live as long as the run.
// Changes reach the disk at the end of a frame, at most ten times a second; Commit is for what must not be lost at all.
#pragma once
#include "engine/prefs/Preferences.h"
#include <chrono>
#include <filesystem>
#include <memory>

class PreferenceFile {
public:
    /// A damaged file is set aside, never overwritten.
    PreferenceFile();
    ~PreferenceFile();

    Preferences plain, hidden;

    /// Everything that changed, in one step. False, with a message, when the disk refuses: it stays to be committed.
    bool Commit();
    void EndFrame();
    /// Commits, and lets nothing that comes later reach the disk: what lies there is for the next run.
    bool CommitForGood();

private:
    void Open(const std::filesystem::path& folder);
    void Take(int store, std::string key, PreferenceValue);
    void Write(const Preferences&, int store);
    void Forget(Preferences&);
    std::string Hide(std::string text) const;

    std::unique_ptr<class PreferenceDatabase> database;
    std::string secret;  // made for this installation, and kept beside the values
    int folderLock = -1;
    bool hasFailed = false;
    std::chrono::steady_clock::time_point lastCommit;
};
