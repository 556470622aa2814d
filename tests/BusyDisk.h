// Simulates a disk that others keep busy: as long as the object lives, nothing gets there that other threads sync.
#pragma once
#include <atomic>
#include <thread>

class BusyDisk {
public:
    BusyDisk() { spared = std::this_thread::get_id(); }
    ~BusyDisk() { spared = std::thread::id(); }

    /// Called by each sync.
    static void Wait() {
        while (spared.load() != std::thread::id() && spared.load() != std::this_thread::get_id()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

private:
    inline static std::atomic<std::thread::id> spared;
};
