// Simulates power cuts: what was synced to the disk is still there afterwards, of the rest any part may be, in any order.
// It records all changes of a folder's files, below SQLite and the file system's own calls. Then it replays them step by step, and
// leaves the files as a cut at that moment could:
//   ForgetfulDisk disk(data);  ... play ...  disk.Stop();
//   while (disk.GoOn()) disk.Cut(chance), Restart();
#pragma once
#include <filesystem>
#include <map>
#include <random>
#include <string>
#include <vector>

class ForgetfulDisk {
public:
    explicit ForgetfulDisk(std::filesystem::path folder);  // files that are there already count as synced
    ~ForgetfulDisk();

    /// Notes how far the player has got by now, and how much of that no cut may take back.
    void Note(int now, int safe);
    void Stop();

    int CountSteps() const { return int(steps.size()); }
    /// Replays the next change. False at the end.
    bool GoOn();
    int GetNow() const { return GetNote().first; }
    int GetSafe() const { return GetNote().second; }
    /// Leaves the folder's files as a cut after this step could. Chance 0 keeps all that was written, as a killed program does;
    /// chance 1 keeps nothing that wasn't synced; all others keep a random part of it.
    void Cut(unsigned chance) const;

    struct Step {
        enum Kind { Write, Resize, Sync, Create, Remove, Rename, SyncFolder } kind;
        int file = 0;  // its number
        long at = 0;
        std::string text, newName;  // what was written, or a name
    };
    // Called by the system calls that ForgetfulDisk.cpp replaces.
    int OpenFile(const char* path, bool isNew);
    bool IsHere(const char* path) const;
    void Add(Step);
    void RenameFile(const char* from, const char* to);
    void RemoveFile(const char* path);

private:
    using Names = std::map<std::string, int>;
    struct File {
        std::string safe;
        std::vector<const Step*> pending;
    };
    std::string NameOf(const char* path) const;
    std::pair<int, int> GetNote() const { return next ? std::prev(notes.upper_bound(next - 1))->second : std::pair(0, 0); }
    static void Apply(const Step&, std::string& bytes, std::mt19937* tears);
    static void Apply(const Step&, Names&);

    std::filesystem::path folder;
    std::vector<Step> steps;
    std::map<std::size_t, std::pair<int, int>> notes{{0, {}}};  // by the step from which they count
    Names now;  // as the game sees them
    int files = 0;

    std::size_t next = 0;
    std::map<int, File> contents;
    Names safeNames;
    std::vector<const Step*> pendingNames;
};
