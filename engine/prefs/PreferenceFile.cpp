#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cstring>
#include <limits>
#include <random>

namespace fs = std::filesystem;
using namespace std::chrono_literals;

enum StoreNumber { secretStore, plainStore, hiddenStore };

namespace {
struct FolderInUse : std::runtime_error {
    using runtime_error::runtime_error;
};
}  // namespace

static std::string MakeSecret() {
    std::random_device chance;
    std::string secret(256, '\0');
    for (char& letter : secret) letter = char(chance());
    return secret;
}

/// Another number each time the machine starts.
static std::uint64_t ReadMachineStart() {
    char id[36] = {};
    int handle = open("/proc/sys/kernel/random/boot_id", O_RDONLY | O_CLOEXEC);
    (void)!read(handle, id, sizeof id);
    close(handle);
    return std::hash<std::string_view>()({id, sizeof id}) | 1;
}

/// 0 if there is none.
static std::uint64_t IdOf(const fs::path& file) {
    struct stat found;
    return stat(file.c_str(), &found) == 0 ? std::uint64_t(found.st_ino) : 0;
}

/// The player, or somebody who helps him, may still want it, or get something out of it.
static void SetAside(const fs::path& file, const std::string& why, const char* what = "damaged") {
    fs::path aside = file;
    for (int i = 1; fs::exists(aside); ++i) aside = file.parent_path() / fmt::format("progress.{}-{}.db", what, i);
    for (const char* ending : {"-wal", "-shm", ""})
        if (fs::exists(file.string() + ending)) fs::rename(file.string() + ending, aside.string() + ending);
    Log::Warning("{} was set aside as {}: {}", file.string(), aside.filename().string(), why);
}

PreferenceFile::PreferenceFile()
    : clock(Statics<GameClock>()), folder(Application::Get().GetOptions().data), store(folder / "progress.db"),
      copy(folder / "progress.copy.db"), machineStart(ReadMachineStart()) {
    if (!folder.empty()) Open();
}

PreferenceFile::~PreferenceFile() {
    Commit();
    database.reset();
    if (folderLock >= 0) close(folderLock);
}

// ---- beginning, and beginning again after trouble

bool PreferenceFile::Open() {
    try {
        fs::create_directories(folder);
        LockFolder();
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

/// One game at a time. A deleted folder takes its lock along.
void PreferenceFile::LockFolder() {
    fs::path file = folder / "progress.lock";
    if (folderLock >= 0 && IdOf(file) == lockId) return;
    if (folderLock >= 0) close(std::exchange(folderLock, -1));
    int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (handle < 0) throw std::runtime_error(std::strerror(errno));
    if (flock(handle, LOCK_EX | LOCK_NB)) {
        close(handle);
        throw FolderInUse("another game is using it");
    }
    folderLock = handle;
    lockId = IdOf(file);
}

void PreferenceFile::Fail(Trouble what, const std::string& why) {
    database.reset();
    if (trouble != what) Log::Error("progress can't be kept in {}: {}", folder.string(), why);
    trouble = what;
    if (!std::exchange(isLoaded, true)) ReadWhatIsThere();
}

void PreferenceFile::OpenDatabase(const PreferenceDatabase::Take& take) {
    database = std::make_unique<PreferenceDatabase>(store, PreferenceDatabase::Use::Write, take);
    storeId = IdOf(store);
    lastCopy = {};  // a new file has to be synced as a whole
}

void PreferenceFile::Load() {
    Told told = ReadTold();
    bool hasPowerFailed = told.machineStart && told.machineStart != machineStart;
    State beside = Recognize(copy);
    DropForeignLog(beside.number, hasPowerFailed ? std::numeric_limits<int>::max() : told.number);
    auto damage = ReadStore(beside);
    // The disk has each state in the file before it is copied: no file gets older than its copy by itself.
    bool isSound = !damage && !secret.empty(), isAnothers = !beside.secret.empty() && beside.secret != secret;
    if (isSound && (isAnothers || (beside.number > commitNumber && !hasPowerFailed))) TakeWhatWasPutThere(told.number);
    else if (!isSound || commitNumber < told.number) Recover(damage);
    else if (database->IsOld()) WriteAll();
    if (hasPowerFailed && rescue == Rescue::None) rescue = Rescue::Synced;
    isLoaded = isRead = true;
}

/// What is wrong with it, if anything.
std::optional<std::string> PreferenceFile::ReadStore(const State& copied) {
    try {
        OpenDatabase([&](PreferenceRow row) { Take(std::move(row)); });
    } catch (const DamagedFile& why) { return why.what(); }
    commitNumber = database->GetNumber();
    std::uint64_t rows = database->GetFingerprint();
    std::optional<std::string> damage;
    if (secret.empty() && rows) damage = "its secret is missing";
    if (secret == copied.secret && commitNumber == copied.number && rows != copied.fingerprint) damage = "another file was copied into it during the game";
    if (damage) database.reset();
    return damage;
}

PreferenceFile::State PreferenceFile::Recognize(const fs::path& file) {
    State state;
    try {
        PreferenceDatabase reader(file, PreferenceDatabase::Use::Read, [&](PreferenceRow row) {
            if (row.store == secretStore) state.secret = std::get<std::string>(row.value);
        });
        state.number = reader.GetNumber();
        state.fingerprint = reader.GetFingerprint();
    } catch (const std::exception&) {
        return {};
    }
    return state;
}

/// A game that was killed leaves its log. Over a file that somebody has put there since, it would make a mixture of both.
void PreferenceFile::DropForeignLog(int atLeast, int atMost) {
    int number = PreferenceDatabase::ReadNumberWithoutLog(store);  // 0: a new file, of which the log still has everything
    if (number == 0 || (number >= atLeast && number - 1 <= atMost)) return;  // the last commit may not have been told any more
    for (const char* ending : {"-wal", "-shm"}) fs::remove(store.string() + ending);
}

/// An older progress of the player's, or one from another computer: what it replaces he may want back.
void PreferenceFile::TakeWhatWasPutThere(int replaced) {
    SetAside(copy, "other progress was put in its place", "replaced");
    commitNumber = std::max(commitNumber, replaced);
    WriteAll();
}

/// The file is damaged, empty or gone, or has lost its log. The newest good state goes on; without one, what can still be read.
void PreferenceFile::Recover(const std::optional<std::string>& damage) {
    bool isSound = !damage && !secret.empty();
    int inStore = damage ? -1 : commitNumber;
    bool isOlder = false;
    if (ReadFrom(copy) && commitNumber >= inStore) {
        isOlder = isSound && commitNumber > inStore;
        rescue = isSound ? Rescue::Synced : Rescue::Copy;
        Log::Warning("{} took the place of {}", copy.string(), store.string());
    } else if (ReadFrom(store)) {
        rescue = Rescue::Synced;
        Log::Warning("{} has lost its latest changes", store.string());
    } else if (damage || fs::exists(copy)) {
        ReadRest();
        rescue = Rescue::Rest;
    }
    commitNumber = std::max(commitNumber, ReadTold().number);
    if (secret.empty()) secret = MakeSecret();
    isLoaded = isRead = true;  // whatever the disk says to the rest
    if (damage) {
        SetAside(store, *damage);
    } else if (isOlder) {
        database.reset();
        SetAside(store, "its copy is newer", "replaced");
    }
    if (rescue == Rescue::Rest && fs::exists(copy)) SetAside(copy, "nor can the progress itself");  // a new one takes its place
    if (!database) OpenDatabase([](auto&&) {});
    WriteAll();
}

/// True if all of it is sound; else what is sound has been read.
bool PreferenceFile::ReadFrom(const fs::path& file) {
    plain = {};
    hidden = {};
    secret.clear();
    try {
        PreferenceDatabase reader(file, PreferenceDatabase::Use::Read, [&](PreferenceRow row) { Take(std::move(row)); });
        fingerprint = reader.GetFingerprint();
        commitNumber = reader.GetNumber();
        return !secret.empty();
    } catch (const std::exception&) {
        return false;
    }
}

/// Neither the store, which was read last, nor the copy is sound: the one that gives more.
void PreferenceFile::ReadRest() {
    auto count = [this] { return plain.entries.size() + hidden.entries.size(); };
    std::size_t inStore = count();
    ReadFrom(copy);
    if (count() < inStore) ReadFrom(store);
}

/// Nothing can be kept, but the player sees how far he has got.
void PreferenceFile::ReadWhatIsThere() {
    isRead = ReadFrom(store) || ReadFrom(copy) || !(fs::exists(store) || fs::exists(copy));
    if (secret.empty()) secret = MakeSecret();
}

/// This run's progress is written anew, unless somebody else may have got further meanwhile.
void PreferenceFile::Reopen() {
    if (storeId && IdOf(store) && IdOf(store) != storeId) SetAside(store, "it was put there during the game", "replaced");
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

// ---- the hidden store

/// The same once more gives the text back.
std::string PreferenceFile::Hide(std::string text) const {
    for (std::size_t i = 0; i < text.size(); ++i) text[i] = char(text[i] ^ secret[i % 256]);
    return text;
}

/// A hidden value is a text: the kind, and the value's own bytes.
static std::string Pack(const PreferenceValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return "t" + *text;
    auto* whole = std::get_if<std::int64_t>(&value);
    std::string packed(9, whole ? 'i' : 'd');
    std::memcpy(&packed[1], whole ? static_cast<const void*>(whole) : &std::get<double>(value), 8);
    return packed;
}
template <class Number>
static Number Read(const std::string& bytes) {
    Number number;
    std::memcpy(&number, &bytes[1], sizeof number);
    return number;
}
static PreferenceValue Unpack(std::string packed) {
    if (packed.size() == 9 && packed[0] == 'i') return Read<std::int64_t>(packed);
    if (packed.size() == 9 && packed[0] == 'd') return Read<double>(packed);
    return packed.substr(1);
}

// ---- rows

void PreferenceFile::Take(PreferenceRow row) {
    if (row.store == plainStore) {
        plain.entries[row.key].value = std::move(row.value);
    } else if (auto* text = std::get_if<std::string>(&row.value)) {
        if (row.store == secretStore) {
            secret = *text;
            secret.resize(256);
        } else if (!secret.empty() && !text->empty()) {
            hidden.entries[Hide(row.key)].value = Unpack(Hide(*text));
        }
    }
}

PreferenceRow PreferenceFile::ToRow(int number, const Preferences::Entries::value_type& entry) const {
    auto& [key, kept] = entry;
    if (number == plainStore) return {number, key, kept.value};
    return {number, Hide(key), kept.value.index() == 0 ? PreferenceValue() : Hide(Pack(kept.value))};
}

PreferenceFile::Rows PreferenceFile::GetRows() const {
    Rows rows{{secretStore, "secret", secret}};
    for (auto& entry : plain.entries) rows.push_back(ToRow(plainStore, entry));
    for (auto& entry : hidden.entries) rows.push_back(ToRow(hiddenStore, entry));
    std::erase_if(rows, [](auto& row) { return row.value.index() == 0; });
    return rows;
}

void PreferenceFile::WriteAll() {
    BeginCommit();
    database->DeleteAll();
    for (auto& [number, key, value] : GetRows()) database->Write(number, key, value);
    EndCommit();
}

void PreferenceFile::WriteChanges() {
    BeginCommit();
    auto write = [&](const Preferences& from, int number) {
        for (auto* entry : from.changed) {
            PreferenceRow row = ToRow(number, *entry);
            database->Write(row.store, row.key, row.value);
        }
    };
    write(plain, plainStore);
    write(hidden, hiddenStore);
    EndCommit();
}

/// From the first change on, a power cut may cost something.
void PreferenceFile::BeginCommit() {
    if (!isToldBehind) TellAndSync(true);
    database->Begin();
}

void PreferenceFile::EndCommit() {
    database->End(++commitNumber);
    Tell(true);
    Forget(plain);
    Forget(hidden);
    isSynced = false;
}

void PreferenceFile::Tell(bool isDiskBehind) const {
    Told told{commitNumber, ~commitNumber, isDiskBehind ? machineStart : 0};
    (void)!pwrite(folderLock, &told, sizeof told, 0);
}
void PreferenceFile::TellAndSync(bool isDiskBehind) {
    Tell(isDiskBehind);
    if (fdatasync(folderLock) == 0) isToldBehind = isDiskBehind;
}

PreferenceFile::Told PreferenceFile::ReadTold() const {
    Told told;
    (void)!pread(folderLock, &told, sizeof told, 0);
    return told.number == ~told.check ? told : Told();
}

void PreferenceFile::Forget(Preferences& from) {
    for (auto* entry : from.changed) {
        entry->second.isChanged = false;
        if (entry->second.value.index() == 0) from.entries.erase(from.entries.find(entry->first));
    }
    from.changed.clear();
}

// ---- to the disk

bool PreferenceFile::Commit() {
    WaitForSync();
    lastCommit = Clock::now();
    if (beforeCommit) beforeCommit();
    bool hasChanged = !plain.changed.empty() || !hidden.changed.empty();
    if (hasChanged && clock.IsSimulated()) plain.SetLong(clockKey, Time::DeviceNow().ticks);
    if (folder.empty() || isForGood) {
        Forget(plain);
        Forget(hidden);
        return !isForGood;
    }
    if (trouble == Trouble::MovedOn) return false;
    if (!database) return Open();
    if (!hasChanged) return true;
    if (IdOf(store) != storeId) {  // somebody has deleted it
        database.reset();
        return Open();
    }
    try {
        WriteChanges();
        return true;
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
        return false;
    }
}

void PreferenceFile::SyncEverything() {
    PreferenceDatabase::Sync(store);
    PreferenceDatabase::Replace(copy, GetRows(), commitNumber);
    lastSync = lastCopy = Clock::now();
    isSynced = true;
}

bool PreferenceFile::CommitAndSync() {
    if (!Commit()) return false;
    if (!database) return true;
    try {
        if (!isSynced) SyncEverything();
        if (isToldBehind) TellAndSync(false);
        return true;
    } catch (const std::exception& error) {
        Fail(Trouble::Refused, error.what());
        return false;
    }
}

/// While the disk is busy, changes wait in memory and the game goes on.
void PreferenceFile::EndFrame() {
    if (isForGood || (syncing.valid() && syncing.wait_for(0s) != std::future_status::ready)) return;
    auto now = Clock::now();
    if (now - lastCommit < (trouble == Trouble::None ? 100ms : 1000ms)) return;
    Commit();
    if (database && !isSynced && now - lastSync >= (wantsSync ? 3s : 60s)) SyncInBackground();
}

/// Once a minute the log goes into the file. The copy is made of what this run knows, so that damage on the disk can't get into it.
void PreferenceFile::SyncInBackground() {
    lastSync = Clock::now();
    wantsSync = false;
    isSynced = true;
    if (lastSync - lastCopy < 60s) {
        syncing = std::async(std::launch::async, PreferenceDatabase::SyncLog, store);
        return;
    }
    lastCopy = lastSync;
    syncing = std::async(std::launch::async, [store = store, copy = copy, rows = GetRows(), number = commitNumber] {
        PreferenceDatabase::Sync(store);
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
