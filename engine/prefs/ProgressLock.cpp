/*
 * Locks a file in the progress folder and keeps a small record in it about commits and the disk.
 * Hold must succeed before anything is read or told, since the rest uses its handle. What the last
 * game left has to be read before the first BeginCommit overwrites it. After that, BeginCommit,
 * EndCommit and EndSync keep the record in step with the commits.
 */
#include "engine/prefs/ProgressLock.h"
#include "engine/system/Files.h"
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <cerrno>
#include <cstring>
#include <functional>
#include <string_view>
#include <utility>

/// A number that is different after each start of the machine.
static std::uint64_t ReadMachineStart() {
    char id[36] = {};
    int handle = open("/proc/sys/kernel/random/boot_id", O_RDONLY | O_CLOEXEC);
    (void)!read(handle, id, sizeof id);
    close(handle);
    // The lowest bit is set so that the number can't be 0, which in the file means that the disk
    // has everything.
    return std::hash<std::string_view>()({id, sizeof id}) | 1;
}

ProgressLock::ProgressLock(const std::filesystem::path& folder) : file(folder / "progress.lock"), machineStart(ReadMachineStart()) {}

ProgressLock::~ProgressLock() {
    if (handle >= 0) close(handle);
}

/// Returns 0, or why the file can't be locked. Some file systems only have the kind of lock that SQLite uses, too.
static int Lock(int handle) {
    if (flock(handle, LOCK_EX | LOCK_NB) == 0) return 0;
    // Start and length 0 cover the whole file. This lock is tried only if flock failed for another
    // reason than a holder; its own conflict can be EACCES, which Hold therefore checks too.
    struct flock whole{};
    whole.l_type = F_WRLCK;
    return errno != EWOULDBLOCK && fcntl(handle, F_SETLK, &whole) == 0 ? 0 : errno;
}

void ProgressLock::Hold() {
    // The handle stays valid after its file is deleted, so the path's present id decides whether
    // the lock still counts.
    if (handle >= 0 && Files::GetId(file) == id) return;
    if (handle >= 0) close(std::exchange(handle, -1));
    int opened = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (opened < 0) throw std::runtime_error(std::strerror(errno));
    const int problem = Lock(opened);
    if (problem) close(opened);
    if (problem == EWOULDBLOCK || problem == EACCES) throw FolderInUse("another game is using it");
    if (problem) throw std::runtime_error("its file system has no locks; choose another folder with --data");
    handle = opened;
    id = Files::GetId(file);
}

// ---- what the file tells the next start

ProgressLock::Told ProgressLock::Read() const {
    Told told;
    (void)!pread(handle, &told, sizeof told, 0);
    // A record with number 7 must hold -8 as its check. A mismatch gives the defaults, and so does
    // an empty file.
    return told.number == ~told.check ? told : Told();
}

void ProgressLock::Tell(int number, bool isDiskBehind) const {
    Told told{number, ~number, isDiskBehind ? machineStart : 0};
    (void)!pwrite(handle, &told, sizeof told, 0);
}

void ProgressLock::TellDisk(int number, bool isDiskBehind) {
    Tell(number, isDiskBehind);
    // After a failed sync the flag stays as it was, so the next BeginCommit or EndSync tries
    // again.
    if (fdatasync(handle) == 0) isToldBehind = isDiskBehind;
}

int ProgressLock::ReadLastCommit() const { return Read().number; }

bool ProgressLock::HasPowerFailed() const {
    std::uint64_t behindSince = Read().machineStart;
    // A game that was killed without a restart finds its own machine's number here, and the system
    // still has its writes.
    return behindSince && behindSince != machineStart;
}

bool ProgressLock::HasEndedWell() const { return Read().machineStart == 0; }

void ProgressLock::BeginCommit(int last) {
    // Only the first commit after a sync pays for a disk write. It must come before the commit's
    // data.
    if (!isToldBehind) TellDisk(last, true);
}
// Not synced: after a power cut the mark from BeginCommit is still on the disk.
void ProgressLock::EndCommit(int number) { Tell(number, true); }
void ProgressLock::EndSync(int last) {
    if (isToldBehind) TellDisk(last, false);
}
