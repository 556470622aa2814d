// progress.lock beside a player's progress. Whoever holds it is the only game in that folder. It also tells the next start which
// commit was the last, and whether the disk had heard of everything when the power failed.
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

    /// Throws FolderInUse while another game has it. A deleted folder takes its lock along: then this makes a new one.
    void Hold();

    int ReadLastCommit() const;    // 0: nobody has told
    bool HasPowerFailed() const;   // before the disk had heard of all that was committed
    void BeginCommit(int last);    // from the first change on, a power cut may cost something
    void EndCommit(int number);
    void EndSync(int last);        // the disk itself has everything

private:
    struct Told {
        int number = 0, check = ~0;      // of the last commit, and its complement
        std::uint64_t machineStart = 0;  // since which the disk is behind; 0: it has heard of everything
    };
    Told Read() const;
    void Tell(int number, bool isDiskBehind) const;
    void TellDisk(int number, bool isDiskBehind);

    std::filesystem::path file;
    std::uint64_t id = 0;  // the very file: another one may lie in its place
    int handle = -1;
    std::uint64_t machineStart;
    bool isToldBehind = false;
};
