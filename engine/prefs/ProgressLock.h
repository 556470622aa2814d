// The file progress.lock beside the player's progress. A game that holds it is the only one in that folder. The file also tells the next
// start which commit was the last, and whether the disk had everything when the power failed.
#pragma once
#include <cstdint>
#include <filesystem>
#include <stdexcept>

struct FolderInUse : std::runtime_error {
    using runtime_error::runtime_error;
};

class ProgressLock {
public:
    explicit ProgressLock(const std::filesystem::path& folder);
    ~ProgressLock();
    ProgressLock(const ProgressLock&) = delete;

    /// Throws FolderInUse while another game has the lock. Makes a new file if the old one was deleted with its folder.
    void Hold();

    int ReadLastCommit() const;    // 0 if unknown
    bool HasPowerFailed() const;   // before the disk had all commits
    bool HasEndedWell() const;     // the disk had all commits of the last game, and none came later
    void BeginCommit(int last);    // notes that a power cut can lose something from now on
    void EndCommit(int number);
    void EndSync(int last);        // notes that the disk has everything

private:
    struct Told {
        int number = 0, check = ~0;      // of the last commit, and its complement
        std::uint64_t machineStart = 0;  // in which the disk got behind; 0: it has everything
    };
    Told Read() const;
    void Tell(int number, bool isDiskBehind) const;
    void TellDisk(int number, bool isDiskBehind);

    std::filesystem::path file;
    std::uint64_t id = 0;  // of the file that is held: another one may have taken its place
    int handle = -1;
    std::uint64_t machineStart;
    bool isToldBehind = false;
};
