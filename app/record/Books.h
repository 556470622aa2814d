// Checks payments and rewards, as an accountant would, for --mischief. Each frame in which the player pays or receives something
// is an entry: the reason, and which saved values changed with it. The game may be killed after any frame, so each entry has to
// be complete:
//   who pays, or watches a video to its end, gets something in the same frame;
//   a currency changes by what the game reports, and never shrinks by itself, nor does a restart take a level;
//   entries with the same reason change the same values. If a value is missing once, either the player didn't get the goods, or the game
//   didn't save that he took them, so that he can take them twice.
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

    void Open(std::string game);  // starts to listen to the game that runs now
    void Look();                  // to be called after each frame
    void Skip();                  // ignores what has changed since the last Look, as the test itself did it; also call it before the first

    std::vector<std::string> FindFaults() const;
    void Print() const;  // lists each kind of entry with the values that it changed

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
        std::map<std::string, double> told;  // amounts that the game reported, by currency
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
    Entry entry;  // that of the present frame
    std::vector<Entry> entries;
    std::vector<std::string> faults;
};
