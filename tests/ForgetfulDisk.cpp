/*
 * Records what the program does to the files of one folder, and rebuilds the folder as a power cut
 * could leave it. The system calls at the end do their real work through syscall() and note each
 * change as a step. GoOn() replays one step at a time, keeping changes pending until a sync makes
 * them safe, and Cut() writes one possible outcome into the folder. Stop() belongs before Cut(),
 * whose own changes would otherwise be recorded.
 */
#include "tests/ForgetfulDisk.h"
#include "tests/BusyDisk.h"
#include <fcntl.h>
#include <sys/syscall.h>
#include <unistd.h>
#include <cstdarg>
#include <cstring>
#include <fstream>
#include <mutex>

namespace fs = std::filesystem;

// Not recursive: Add(), OpenFile(), RenameFile() and RemoveFile() rely on the caller to hold it,
// while Note() and Stop() take it themselves.
static std::mutex guard;
static ForgetfulDisk* listening = nullptr;
static int handles[4096];  // the number of each open handle's file; 0: not one of this folder
static bool hasBooted = false;

// Stands in handles for an open folder; real files have numbers above zero.
constexpr int aFolder = -1;
static int& FileOf(int handle) {
    static int none;
    // A handle outside the table gets a spare entry that is set to 0 at each call, so nothing
    // assigned to it lasts.
    return handle >= 0 && handle < int(std::size(handles)) ? handles[handle] : none = 0;
}

// ---- recording

ForgetfulDisk::ForgetfulDisk(fs::path where) : folder(std::move(where)) {
    fs::create_directories(folder);
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        int file = now[entry.path().lexically_relative(folder)] = ++files;
        std::ifstream stream(entry.path(), std::ios::binary);
        contents[file].safe.assign(std::istreambuf_iterator<char>(stream), {});
    }
    // What the folder holds at the start counts as synced: a cut before the first step gives it
    // back unchanged.
    safeNames = now;
    std::lock_guard lock(guard);
    listening = this;
    hasBooted = false;
}

ForgetfulDisk::~ForgetfulDisk() {
    Stop();
    hasBooted = false;
}

void ForgetfulDisk::Stop() {
    std::lock_guard lock(guard);
    listening = nullptr;
    // A handle that is still open must not count as a file of the next disk.
    std::ranges::fill(handles, 0);
}

void ForgetfulDisk::Note(int now, int safe) {
    std::lock_guard lock(guard);
    // Filed under the number of steps so far; another note before the next step replaces this one.
    notes[steps.size()] = {now, safe};
}

void ForgetfulDisk::Add(Step step) { steps.push_back(std::move(step)); }

bool ForgetfulDisk::IsHere(const char* path) const { return std::string_view(path).starts_with(folder.native()); }
std::string ForgetfulDisk::NameOf(const char* path) const { return fs::path(path).lexically_relative(folder); }

int ForgetfulDisk::OpenFile(const char* path, bool isNew) {
    // The new number is only tried here. With files at 3 an unknown name gets 4, and ++files below
    // makes the count agree; without isNew the entry is taken back.
    auto [found, isUnknown] = now.try_emplace(NameOf(path), files + 1);
    if (isUnknown && !isNew) {
        now.erase(found);
        return fs::is_directory(path) ? aFolder : 0;
    }
    if (isUnknown) Add({Step::Create, ++files, 0, found->first});
    return found->second;
}

void ForgetfulDisk::RenameFile(const char* from, const char* to) {
    auto moved = now.extract(NameOf(from));
    if (!moved) return;
    // The file keeps its number, so bytes written under the old name, synced or not, follow it to
    // the new one.
    now[NameOf(to)] = moved.mapped();
    Add({Step::Rename, moved.mapped(), 0, moved.key(), NameOf(to)});
}

void ForgetfulDisk::RemoveFile(const char* path) {
    if (auto gone = now.extract(NameOf(path))) Add({Step::Remove, gone.mapped(), 0, gone.key()});
}

// ---- replaying, and cutting the power

void ForgetfulDisk::Apply(const Step& step, Names& names) {
    // Right for all three kinds: Create sets the name anew, Rename puts the file under another,
    // and Remove leaves it gone.
    names.erase(step.text);
    if (step.kind == Step::Create) names[step.text] = step.file;
    if (step.kind == Step::Rename) names[step.newName] = step.file;
}

/// Replays a change in a file's bytes. A disk writes sectors: with `tears`, only some of those of a write arrive.
void ForgetfulDisk::Apply(const Step& step, std::string& bytes, std::mt19937* tears) {
    constexpr std::size_t sector = 512;
    if (step.kind == Step::Resize) return bytes.resize(std::size_t(step.at));
    for (std::size_t done = 0, size; done < step.text.size(); done += size) {
        std::size_t at = std::size_t(step.at) + done;
        // Cuts at sector borders: 1000 bytes at 300 become pieces of 212, 512 and 276.
        size = std::min(sector - at % sector, step.text.size() - done);
        if (tears && (*tears)() % 2) continue;
        // If a sector before this one was lost past the old end, resize fills its gap with zeros.
        if (bytes.size() < at + size) bytes.resize(at + size);
        std::memcpy(&bytes[at], &step.text[done], size);
    }
}

bool ForgetfulDisk::GoOn() {
    if (next == steps.size()) return false;
    const Step& step = steps[next++];
    File& file = contents[step.file];
    switch (step.kind) {
        case Step::Write:
        case Step::Resize: file.pending.push_back(&step); break;
        // Makes only the file's bytes safe. Its name stays pending until a folder is synced, and
        // that settles all pending names at once.
        case Step::Sync:
            for (auto* done : file.pending) Apply(*done, file.safe, nullptr);
            file.pending.clear();
            break;
        case Step::SyncFolder:
            for (auto* done : pendingNames) Apply(*done, safeNames);
            pendingNames.clear();
            break;
        default: pendingNames.push_back(&step);
    }
    return true;
}

/// Any part of the bytes that weren't synced may be lost, but only the last changes of names: every journal keeps their order.
void ForgetfulDisk::Cut(unsigned chance) const {
    // The seed depends only on the step and the chance, so a failing case can be repeated: step 10
    // with chance 3 gives 313.
    std::mt19937 random(unsigned(next) * 31 + chance);
    // 0 ends only the program, so everything pending survives; 1 loses all of it; higher numbers
    // draw lots.
    bool isKill = chance == 0, isAllLost = chance == 1;
    auto survives = [&] { return isKill || (!isAllLost && random() % 2); };
    hasBooted = !isKill;
    Names names = safeNames;
    for (auto* step : pendingNames) {
        // The first change that is lost, one in four on average, takes all later ones with it.
        if (!isKill && (isAllLost || random() % 4 == 0)) break;
        Apply(*step, names);
    }
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !names.contains(entry.path().lexically_relative(folder))) fs::remove(entry);
    for (auto& [name, file] : names) {
        auto& [safe, pending] = contents.at(file);
        std::string bytes = safe;
        // Steps are lost singly, but the rest keep their order. Even chances from 2 on also tear
        // writes; with odd ones a write arrives whole or not at all.
        for (auto* step : pending)
            if (survives()) Apply(*step, bytes, isKill || chance % 2 ? nullptr : &random);
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name, std::ios::binary) << bytes;
    }
}

// ---- the system's own calls, which this program's libraries find here first

using Step = ForgetfulDisk::Step;

static void NoteOpened(int handle, const char* path, int flags) {
    std::lock_guard lock(guard);
    if (handle < 0 || !listening || !listening->IsHere(path)) return;
    int file = FileOf(handle) = listening->OpenFile(path, flags & O_CREAT);
    // Emptying a file while opening it is a change like any other, and may be lost until the next
    // sync.
    if (flags & O_TRUNC && file > 0) listening->Add({Step::Resize, file});
}

static void NoteStep(int handle, Step step) {
    std::lock_guard lock(guard);
    step.file = FileOf(handle);
    if (!listening || !step.file) return;
    // A sync through a folder's handle is about names, not bytes.
    if (step.file == aFolder) step.kind = Step::SyncFolder;
    listening->Add(std::move(step));
}

static ssize_t Written(int handle, const void* bytes, ssize_t size, off_t at) {
    // Notes what the system accepted: if 60 of 100 bytes were written, 60 are recorded, and after
    // a failure none.
    if (size > 0) NoteStep(handle, {Step::Write, 0, at, {static_cast<const char*>(bytes), std::size_t(size)}});
    return size;
}

extern "C" {

int open64(const char* path, int flags, ...) {
    va_list rest;
    va_start(rest, flags);
    int mode = flags & O_CREAT ? va_arg(rest, int) : 0;
    va_end(rest);
    bool isNumber = hasBooted && std::string_view(path) == "/proc/sys/kernel/random/boot_id";  // each start of the computer has its own
    // After a simulated restart a fresh random id is read in place of the boot's, so the computer
    // seems to have started anew.
    int handle = int(syscall(SYS_openat, AT_FDCWD, isNumber ? "/proc/sys/kernel/random/uuid" : path, flags, mode));
    NoteOpened(handle, path, flags);
    return handle;
}
int open(const char* path, int flags, ...) __attribute__((alias("open64")));
int close(int handle) {
    {
        std::lock_guard lock(guard);
        // Cleared before the real close: afterwards another thread's open could get the same
        // number at once, and its entry would be wiped.
        FileOf(handle) = 0;
    }
    return int(syscall(SYS_close, handle));
}

ssize_t pwrite64(int handle, const void* bytes, std::size_t size, off64_t at) {
    return Written(handle, bytes, syscall(SYS_pwrite64, handle, bytes, size, at), at);
}
ssize_t pwrite(int handle, const void* bytes, std::size_t size, off_t at) __attribute__((alias("pwrite64")));
ssize_t write(int handle, const void* bytes, std::size_t size) {
    // Asked before the write, which moves the position.
    off_t at = FileOf(handle) ? lseek(handle, 0, SEEK_CUR) : 0;
    return Written(handle, bytes, syscall(SYS_write, handle, bytes, size), at);
}

int ftruncate64(int handle, off64_t size) noexcept {
    int result = int(syscall(SYS_ftruncate, handle, size));
    if (result == 0) NoteStep(handle, {Step::Resize, 0, size});
    return result;
}
int ftruncate(int handle, off_t size) noexcept __attribute__((alias("ftruncate64")));

/// Notes the sync, but doesn't wait for the real disk: no test needs it.
int fsync(int handle) {
    // Waits before guard is taken, so that other threads can go on recording meanwhile.
    BusyDisk::Wait();
    NoteStep(handle, {Step::Sync});
    return 0;
}
int fdatasync(int handle) __attribute__((alias("fsync")));

int rename(const char* from, const char* to) noexcept {
    int result = int(syscall(SYS_rename, from, to));
    std::lock_guard lock(guard);
    if (result == 0 && listening && listening->IsHere(from)) listening->RenameFile(from, to);
    return result;
}
int unlink(const char* path) noexcept {
    int result = int(syscall(SYS_unlink, path));
    std::lock_guard lock(guard);
    if (result == 0 && listening && listening->IsHere(path)) listening->RemoveFile(path);
    return result;
}
int remove(const char* path) noexcept {
    int result = unlink(path);
    // unlink() refuses a folder with EISDIR, and rmdir() takes over; that leaves no step.
    return result && errno == EISDIR ? rmdir(path) : result;
}

}  // extern "C"
