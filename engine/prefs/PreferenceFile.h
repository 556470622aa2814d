// Saves the player's progress: both preference stores, in the file progress.db of the data folder. Without a folder they last for the run.
// Changes reach the file at the end of a frame, at most ten times a second, and the disk itself once a minute, soon after a
// purchase, and at the end. Beside it lies the last good copy, progress.copy.db, which helps out when the file can't be read.
// Commits are numbered: the state with the highest number wins, and the ProgressLock tells a start which one that should be.
// If the player puts another progress.db there, an older one or that of another computer, the next start takes it; what it replaced
// is kept beside it as progress.replaced-1.db.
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
    /// Why progress can't be saved at the moment. All but MovedOn end by themselves when their cause is gone.
    enum class Trouble {
        None,
        InUse,    // by another running game; this one shows the progress that it found
        MovedOn,  // the file has newer progress than this run, and only a restart can load it
        Refused   // by a full or protected disk
    };
    /// What the game goes on with when the latest state was lost.
    enum class Rescue {
        None,
        Synced,  // the last state that had reached the disk: only the latest changes are gone
        Copy,    // the last good copy of a damaged file
        Rest     // what could still be read of the damaged file
    };

    PreferenceFile();
    ~PreferenceFile();

    PreferenceStores stores;
    /// The key of a simulated game's clock, in ticks, which goes on where the latest commit left it, also after a kill.
    static constexpr const char* clockKey = "simulated_clock";
    void (*beforeCommit)() = nullptr;  // called before each commit: the save service then writes what it has held back

    /// Writes all changes to the file in one transaction. False, with an error in the log, if the disk refuses: the next one tries again.
    bool Commit();
    /// Commits, and waits until the disk has the log, so that not even a power cut can undo it. File and copy follow in the background.
    bool CommitAndSyncLog();
    /// The same before the game may end: waits for the file and its copy, too.
    bool CommitAndSync();
    void SyncSoon() { wantsSync = true; }
    bool IsSynced() const { return isSynced && !IsSyncing(); }
    void EndFrame();
    /// Commits for the last time. Later changes never reach the file, even if this commit failed: the file now belongs to the next run.
    bool CommitForGood();
    bool IsOver() const { return isForGood; }

    Trouble GetTrouble() const { return trouble; }
    Rescue TakeRescue() { return std::exchange(rescue, Rescue::None); }  // only once, for the message to the player
    /// True if progress is being saved. While it isn't, none of it may go to the cloud either.
    bool IsKeeping() const { return trouble == Trouble::None && !isForGood; }
    /// False while another game has the folder, and also afterwards if it has changed the progress: nobody else may write there then.
    bool HoldsFolder() const { return folder.empty() || isOurs; }

private:
    /// Identifies the state that a file holds.
    struct State {
        int number = 0;
        std::string secret;  // empty: there is none, or it can't be read
        std::uint64_t fingerprint = 0;
    };

    bool Open();
    void Load();
    static State Recognize(const std::filesystem::path&);
    std::optional<std::string> ReadStore(const State& copied);
    bool WasPutThere(const State& copied, int told) const;
    void DropForeignLog(int ended);
    void TakeWhatWasPutThere(int replaced);
    void Recover(const std::optional<std::string>& damage);
    bool ReadFrom(const std::filesystem::path&);
    void ReadRest();
    void ReadWhatIsThere();
    void Reopen();
    void OpenDatabase(const PreferenceDatabase::Take&);
    void Fail(Trouble, const std::string& why);
    void WriteAll();
    bool WriteChanges();
    void InOneCommit(const std::function<void()>& write);
    void SyncEverything();
    void SyncInBackground(bool withCopy);
    bool IsSyncing() const { return syncing.valid() && syncing.wait_for(std::chrono::seconds(0)) != std::future_status::ready; }
    void WaitForSync();

    GameClock& clock;  // destroyed after this object
    std::filesystem::path folder, store, copy;
    ProgressLock lock;
    std::unique_ptr<PreferenceDatabase> database;
    std::uint64_t storeId = 0;  // of the open file: another one may have taken its place

    Trouble trouble = Trouble::None;
    Rescue rescue = Rescue::None;
    bool isLoaded = false, isRead = false, isOurs = false, isForGood = false;  // isRead: intact; isOurs: no other game has had it since
    std::uint64_t fingerprint = 0;  // of what was read
    int commitNumber = 0;           // of the latest

    using Clock = std::chrono::steady_clock;
    Clock::time_point lastCommit, lastSync, lastCopy;
    bool wantsSync = true, isSynced = false;  // at first, since a run that was killed may have left something
    std::mutex writing;  // locked for each commit, and while the background begins a new log
    std::future<void> syncing;
};
