// A disk that forgets, as a real one does when the power fails: what was synced is there; of the rest any part, in any order.
// It notes all that happens to a folder's files, below SQLite and the file system's own calls. Played again step by step, it
// leaves what a cut at that moment could leave:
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
    explicit ForgetfulDisk(std::filesystem::path folder);  // what lies there is safe
    ~ForgetfulDisk();

    /// How far the player has got, and what of it nothing may take back any more.
    void Note(int now, int safe);
    void Stop();

    int CountSteps() const { return int(steps.size()); }
    /// To the next change. False at the end.
    bool GoOn();
    int GetNow() const { return GetNote().first; }
    int GetSafe() const { return GetNote().second; }
    /// The folder's files are what a cut after this step leaves. The first two chances are all that was written, as a kill
    /// leaves it, and nothing that wasn't synced.
    void Cut(unsigned chance) const;

    struct Step {
        enum Kind { Write, Resize, Sync, Create, Remove, Rename, SyncFolder } kind;
        int file = 0;  // its number
        long at = 0;
        std::string text, newName;  // what was written, or a name
    };
    // What the system's calls tell.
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
    std::map<std::size_t, std::pair<int, int>> notes{{0, {}}};  // from which step on
    Names now;  // as the game sees them
    int files = 0;

    std::size_t next = 0;
    std::map<int, File> contents;
    Names safeNames;
    std::vector<const Step*> pendingNames;
};
