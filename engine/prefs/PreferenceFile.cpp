#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"

namespace fs = std::filesystem;
using namespace std::chrono_literals;

/// Renames a file instead of deleting it: the player may still want it, or somebody may be able to repair it.
static void SetAside(const fs::path& file, const std::string& why, const char* what = "damaged") {
    fs::path aside = file;
    for (int i = 1; fs::exists(aside); ++i) aside = file.parent_path() / fmt::format("progress.{}-{}.db", what, i);
    for (const char* ending : {"-wal", "-shm", ""})
        if (fs::exists(file.string() + ending)) fs::rename(file.string() + ending, aside.string() + ending);
    Log::Warning("{} was set aside as {}: {}", file.string(), aside.filename().string(), why);
}

PreferenceFile::PreferenceFile()
    : clock(Statics<GameClock>()), folder(Application::Get().GetOptions().data), store(folder / "progress.db"),
      copy(folder / "progress.copy.db"), lock(folder) {
    if (!folder.empty()) Open();
}

PreferenceFile::~PreferenceFile() { Commit(); }

// ---- beginning, and beginning again after trouble

bool PreferenceFile::Open() {
    WaitForSync();
    try {
        fs::create_directories(folder);
        lock.Hold();
        isOurs |= !isLoaded;
        if (isLoaded) Reopen();
        else Load();
        if (trouble == Trouble::MovedOn) return false;
        if (std::exchange(trouble, Trouble::None) != Trouble::None) Log::Info("progress is kept again");
        return isOurs = true;
    } catch (const FolderInUse& error) {
        isOurs = false;
        Fail(Trouble::InUse, error.what());
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
    }
    return false;
}

void PreferenceFile::Fail(Trouble what, const std::string& why) {
    database.reset();
    if (trouble != what) Log::Error("progress can't be kept in {}: {}", folder.string(), why);
    trouble = what;
    if (!std::exchange(isLoaded, true)) ReadWhatIsThere();
}

void PreferenceFile::OpenDatabase(const PreferenceDatabase::Take& take) {
    database = std::make_unique<PreferenceDatabase>(store, PreferenceDatabase::Use::Write, take);
    storeId = Files::GetId(store);
    lastCopy = {};  // a new file has to be synced as a whole
}

void PreferenceFile::Load() {
    const int told = lock.ReadLastCommit();
    const bool hasPowerFailed = lock.HasPowerFailed();
    State beside = Recognize(copy);
    DropForeignLog(lock.HasEndedWell() ? told : 0);
    auto damage = ReadStore(beside);
    bool isSound = !damage && !stores.GetSecret().empty();
    if (isSound && WasPutThere(beside, hasPowerFailed ? 0 : told)) {
        TakeWhatWasPutThere(told);
    } else {
        if (!isSound || commitNumber < told) Recover(damage);
        else if (database->IsOld()) WriteAll();
        if (hasPowerFailed && rescue == Rescue::None) rescue = Rescue::Synced;
    }
    isLoaded = isRead = true;
}

/// True if the player has replaced the file. `copied` is the state of its copy, `told` the last commit that the last game has told; 0 if
/// that is unknown.
bool PreferenceFile::WasPutThere(const State& copied, int told) const {
    const bool isAnothers = copied.secret != stores.GetSecret();
    const bool isOlder = commitNumber < copied.number;       // the game makes the copy after the disk has the same state in the file
    const bool isFurther = told && commitNumber > told + 1;  // a killed game may not have told its last commit
    return !copied.secret.empty() && (isAnothers || isOlder || isFurther);
}

/// Reads the file into the stores. Returns what is wrong with it, if anything.
std::optional<std::string> PreferenceFile::ReadStore(const State& copied) {
    try {
        OpenDatabase([&](PreferenceRow row) { stores.Take(std::move(row)); });
    } catch (const DamagedFile& why) { return why.what(); }
    commitNumber = database->GetNumber();
    std::uint64_t rows = database->GetFingerprint();
    std::optional<std::string> damage;
    const std::string& secret = stores.GetSecret();
    if (secret.empty() && rows) damage = "its secret is missing";
    if (secret == copied.secret && commitNumber == copied.number && rows != copied.fingerprint) damage = "another file was copied into it during the game";
    if (damage) database.reset();
    return damage;
}

PreferenceFile::State PreferenceFile::Recognize(const fs::path& file) {
    State state;
    try {
        PreferenceDatabase reader(file, PreferenceDatabase::Use::Read, [&](PreferenceRow row) {
            if (PreferenceStores::IsSecret(row)) state.secret = std::get<std::string>(row.value);
        });
        state.number = reader.GetNumber();
        state.fingerprint = reader.GetFingerprint();
    } catch (const std::exception&) {
        return {};
    }
    return state;
}

/// Deletes the log that a killed game has left, if the file was replaced since.
void PreferenceFile::DropForeignLog(int ended) {
    if (!PreferenceDatabase::HasForeignLog(store, ended)) return;
    for (const char* ending : {"-wal", "-shm"}) fs::remove(store.string() + ending);
}

/// Goes on with the file that the player has put there. Sets aside what it replaces, as the player may want it back.
void PreferenceFile::TakeWhatWasPutThere(int replaced) {
    SetAside(copy, "other progress was put in its place", "replaced");
    commitNumber = std::max(commitNumber, replaced);
    WriteAll();
}

/// For a file that is damaged, empty or gone, or has lost its log: goes on with the newest good state, or else with what can still be read.
void PreferenceFile::Recover(const std::optional<std::string>& damage) {
    bool isSound = !damage && !stores.GetSecret().empty();
    int inStore = damage ? -1 : commitNumber;
    if (ReadFrom(copy) && commitNumber >= inStore) {
        rescue = isSound ? Rescue::Synced : Rescue::Copy;
        Log::Warning("{} took the place of {}", copy.string(), store.string());
    } else if (ReadFrom(store)) {
        rescue = Rescue::Synced;
        Log::Warning("{} has lost its latest changes", store.string());
    } else if (damage || fs::exists(copy)) {
        ReadRest();
        rescue = Rescue::Rest;
    }
    commitNumber = std::max(commitNumber, lock.ReadLastCommit());
    stores.KeepSecret();
    isLoaded = isRead = true;  // even if the disk refuses what follows
    if (damage) SetAside(store, *damage);
    if (rescue == Rescue::Rest && fs::exists(copy)) SetAside(copy, "nor can the progress itself");  // a new one takes its place
    if (!database) OpenDatabase([](auto&&) {});
    WriteAll();
}

/// Reads a file into the stores. False if not all of it is intact: then they hold what is.
bool PreferenceFile::ReadFrom(const fs::path& file) {
    stores = {};
    try {
        PreferenceDatabase reader(file, PreferenceDatabase::Use::Read, [&](PreferenceRow row) { stores.Take(std::move(row)); });
        fingerprint = reader.GetFingerprint();
        commitNumber = reader.GetNumber();
        return !stores.GetSecret().empty();
    } catch (const std::exception&) {
        return false;
    }
}

/// When neither the file, which was read last, nor its copy is intact: reads the one that gives more.
void PreferenceFile::ReadRest() {
    std::size_t inStore = stores.Count();
    ReadFrom(copy);
    if (stores.Count() < inStore) ReadFrom(store);
}

/// While nothing can be saved: reads what is there, so that the player still sees the progress.
void PreferenceFile::ReadWhatIsThere() {
    isRead = ReadFrom(store) || ReadFrom(copy) || !(fs::exists(store) || fs::exists(copy));
    stores.KeepSecret();
}

/// After trouble: writes all of this run's progress, unless another game may have changed the file meanwhile.
void PreferenceFile::Reopen() {
    if (storeId && Files::GetId(store) && Files::GetId(store) != storeId) {
        DropForeignLog(0);
        SetAside(store, "it was put there during the game", "replaced");
    }
    bool isAnother = !isRead;
    try {
        OpenDatabase([](auto&&) {});
        isAnother |= !isOurs && database->GetFingerprint() != fingerprint;
    } catch (const DamagedFile& why) {
        if (isRead) {
            SetAside(store, why.what());
            OpenDatabase([](auto&&) {});
        }
    }
    if (!isAnother) return WriteAll();
    database.reset();
    trouble = Trouble::MovedOn;
    Log::Warning("progress in {} is newer than this run's", folder.string());
}

// ---- to the file

void PreferenceFile::InOneCommit(const std::function<void()>& write) {
    std::lock_guard alone(writing);
    lock.BeginCommit(commitNumber);
    database->Begin();
    write();
    database->End(++commitNumber);
    lock.EndCommit(commitNumber);
    stores.ForgetChanges();
    isSynced = false;
}

void PreferenceFile::WriteAll() {
    InOneCommit([this] {
        database->DeleteAll();
        for (auto& [number, key, value] : stores.GetRows()) database->Write(number, key, value);
    });
}

bool PreferenceFile::Commit() {
    WaitForSync();
    return WriteChanges();
}

bool PreferenceFile::WriteChanges() {
    lastCommit = Clock::now();
    if (beforeCommit) beforeCommit();
    const bool hasChanged = stores.HaveChanged();
    if (hasChanged && clock.IsSimulated()) stores.plain.SetLong(clockKey, Time::DeviceNow().ticks);
    if (folder.empty() || isForGood) {
        stores.ForgetChanges();
        return !isForGood;
    }
    if (trouble == Trouble::MovedOn) return false;
    if (!database) return Open();
    if (!hasChanged) return true;
    if (Files::GetId(store) != storeId) {  // deleted, or replaced
        database.reset();
        return Open();
    }
    try {
        InOneCommit([this] { stores.WriteChanges(*database); });
        return true;
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
        return false;
    }
}

// ---- to the disk

void PreferenceFile::SyncEverything() {
    PreferenceDatabase::Sync(store, writing);
    PreferenceDatabase::Replace(copy, stores.GetRows(), commitNumber);
    lastSync = lastCopy = Clock::now();
    isSynced = true;
}

bool PreferenceFile::CommitAndSync() {
    if (!Commit()) return false;
    if (!database) return true;
    try {
        if (!isSynced) SyncEverything();
        lock.EndSync(commitNumber);
        return true;
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
        return false;
    }
}

bool PreferenceFile::CommitAndSyncLog() {
    if (!Commit()) return false;
    if (!database || isSynced) return true;
    if (lastCopy == Clock::time_point{}) return CommitAndSync();  // the disk may not know the log's file yet
    try {
        PreferenceDatabase::SyncLog(store);
        SyncInBackground(true);
        return true;
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
        return false;
    }
}

/// Also writes while the background syncs. Only while that begins a new log, changes wait in memory and the game goes on.
void PreferenceFile::EndFrame() {
    auto now = Clock::now();
    if (isForGood || now - lastCommit < (trouble == Trouble::None ? 100ms : 1000ms)) return;
    if (!std::unique_lock(writing, std::try_to_lock)) return;
    const bool isSyncing = IsSyncing();
    isSyncing ? WriteChanges() : Commit();
    if (database && !isSynced && !isSyncing && now - lastSync >= (wantsSync ? 3s : 60s)) SyncInBackground(now - lastCopy >= 60s);
}

/// Moves the log into the file and makes a new copy, or only syncs the log. The copy is made from memory, so that damage on the disk
/// can't get into it.
void PreferenceFile::SyncInBackground(bool withCopy) {
    lastSync = Clock::now();
    wantsSync = false;
    isSynced = true;
    if (!withCopy) {
        syncing = std::async(std::launch::async, PreferenceDatabase::SyncLog, store);
        return;
    }
    lastCopy = lastSync;
    syncing = std::async(std::launch::async, [this, rows = stores.GetRows(), number = commitNumber] {
        PreferenceDatabase::Sync(store, writing);
        PreferenceDatabase::Replace(copy, rows, number);
    });
}

void PreferenceFile::WaitForSync() {
    try {
        if (syncing.valid()) syncing.get();
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
    }
}

bool PreferenceFile::CommitForGood() {
    bool isDone = CommitAndSync();
    database.reset();
    isForGood = true;
    return isDone;
}
