// Both preference stores in one file of the player's data folder, progress.db. Without a folder they live as long as the run.
// Changes reach the file at the end of a frame, at most ten times a second, and the disk itself once a minute, soon after a
// purchase, and at the end. Beside it lies the last good copy, progress.copy.db, which helps out when the file can't be read.
// Commits are numbered: the state with the highest number wins, and the ProgressLock tells a start which one that should be.
// Whoever puts another progress.db there gets what he put: an older one of his, or that of another computer; what it replaced
// lies beside it as progress.replaced-1.db.
#pragma once
#include "engine/prefs/PreferenceStores.h"
#include "engine/prefs/ProgressLock.h"
#include <chrono>
#include <future>
#include <memory>
#include <optional>

class GameClock;

class PreferenceFile {
public:
    /// Why nothing is kept at the moment. All but MovedOn ends by itself as soon as it can.
    enum class Trouble {
        None,
        InUse,    // by another game, whose progress is shown
        MovedOn,  // what lies there is newer than what this run knows, and only a new start can take it
        Refused   // a full or protected disk
    };
    /// What goes on in place of a state that was lost.
    enum class Rescue {
        None,
        Synced,  // what the disk had heard of: the latest changes at most are gone
        Copy,    // the last good copy of a damaged file
        Rest     // what could still be read of it
    };

    PreferenceFile();
    ~PreferenceFile();

    PreferenceStores stores;
    /// The key of a simulated game's clock, in ticks, which goes on where the latest commit left it, also after a kill.
    static constexpr const char* clockKey = "simulated_clock";
    void (*beforeCommit)() = nullptr;  // whoever still holds something back writes it now

    /// Everything that changed, in one step. False, with a message, when the disk refuses: it stays to be committed.
    bool Commit();
    /// Commits, and waits for the disk itself, so that not even a power cut takes it back.
    bool CommitAndSync();
    void SyncSoon() { wantsSync = true; }
    bool IsSynced() const { return isSynced && (!syncing.valid() || syncing.wait_for(std::chrono::seconds(0)) == std::future_status::ready); }
    void EndFrame();
    /// Commits, and lets nothing that comes later reach the disk, even if it refused: what lies there is for the next run.
    bool CommitForGood();
    bool IsOver() const { return isForGood; }

    Trouble GetTrouble() const { return trouble; }
    Rescue TakeRescue() { return std::exchange(rescue, Rescue::None); }  // once, for whoever tells the player
    /// Whether what happens now is part of the player's progress. Nobody may hand on what isn't.
    bool IsKeeping() const { return trouble == Trouble::None && !isForGood; }

private:
    /// What a file is recognised by.
    struct State {
        int number = 0;
        std::string secret;  // empty: there is none, or it can't be read
        std::uint64_t fingerprint = 0;
    };

    bool Open();
    void Load();
    static State Recognize(const std::filesystem::path&);
    std::optional<std::string> ReadStore(const State& copied);
    void DropForeignLog(int atLeast, int atMost);
    void TakeWhatWasPutThere(int replaced);
    void Recover(const std::optional<std::string>& damage);
    bool ReadFrom(const std::filesystem::path&);
    void ReadRest();
    void ReadWhatIsThere();
    void Reopen();
    void OpenDatabase(const PreferenceDatabase::Take&);
    void Fail(Trouble, const std::string& why);
    void WriteAll();
    void InOneCommit(const std::function<void()>& write);
    void SyncEverything();
    void SyncInBackground();
    void WaitForSync();

    GameClock& clock;  // which ends after it
    std::filesystem::path folder, store, copy;
    ProgressLock lock;
    std::unique_ptr<PreferenceDatabase> database;
    std::uint64_t storeId = 0;  // the very file: another one may lie in its place

    Trouble trouble = Trouble::None;
    Rescue rescue = Rescue::None;
    bool isLoaded = false, isRead = false, isOurs = false, isForGood = false;
    std::uint64_t fingerprint = 0;  // of what was read
    int commitNumber = 0;           // of the latest

    using Clock = std::chrono::steady_clock;
    Clock::time_point lastCommit, lastSync, lastCopy;
    bool wantsSync = true, isSynced = false;  // a run that was killed may have left something
    std::future<void> syncing;
};
