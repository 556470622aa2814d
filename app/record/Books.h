// The player's books. Each frame in which he pays or receives something is an entry: what for, and which saved values changed
// with it. A kill after any frame leaves just that, so each entry has to be whole:
//   who pays, or watches a video to its end, gets something in the same frame;
//   a purse changes by what the game reports of it, and never empties by itself, nor does a restart take a level;
//   what is paid or received for the same reason changes the same. What is missing once is either the goods, or the note that
//   they were taken: then they come twice.
// Several games fill the same books: the more there are, the better they know what is usual.
#pragma once
#include "engine/object/Ref.h"
#include "engine/prefs/Preferences.h"
#include <map>
#include <set>
#include <vector>

class Books : public Object {
public:
    using Saved = std::map<std::string, PreferenceValue>;

    void Open(std::string game);  // the one that runs now, with what the last one left
    void Look();                  // after each frame
    void Skip();                  // what has changed since wasn't the game's doing: also before the first look

    std::vector<std::string> FindFaults() const;
    void Print() const;  // what each thing cost and brought

private:
    using Names = std::set<std::string>;
    struct Reason {
        std::string what, why, place, detail;  // "+ingot", "reward", "camp_reward", "camp_level_3"
        std::string GetText() const;
    };
    struct Entry {
        std::string when;
        bool isPaid = false;
        std::vector<Reason> reasons;
        std::map<std::string, double> told;  // by currency
        Names changed;
    };
    template <class Info> void Note(const Info&, int sign);
    static std::string KindOf(std::vector<Reason>, bool isExact);
    bool MayBeForNothing() const;
    void Blame(const std::string& what);
    void CheckTwice();
    void CheckPurses(const Saved& now);
    Names FindChanges(const Saved& now) const;
    void FindUnusual(bool isExact, std::vector<std::string>& faults) const;

    std::string game;
    Saved before;
    Entry entry;  // of this frame
    std::vector<Entry> entries;
    std::vector<std::string> faults;
};
