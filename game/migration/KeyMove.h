// Brings what lies under loose keys into a save group. A key that isn't there leaves the group as it is. The loose keys go
// at the end, and all of it reaches the disk together: whatever happens before that, the next start begins anew.
//
//   KeyMove move(*supplySave);
//   move.Take<int>(Preferences::Hidden(), "FREE_SUPPLIES_USED", "FreeUseds");
//   move.Finish();
#pragma once
#include "game/migration/PrefsSave.h"
#include "game/save/KV_SaveGroup.h"

class KeyMove {
public:
    explicit KeyMove(KV_SaveGroup& group) : group(group) {}

    /// A bool, int, float, double or text.
    template <class T> void Take(Preferences& from, std::string_view old, std::string_view key);
    /// A moment, which old versions wrote without parentheses.
    void TakeTime(Preferences& from, std::string_view old, std::string_view key);
    /// A number that stood for yes or no.
    void TakeSwitch(Preferences& from, std::string_view old, std::string_view key);
    // Texts of the hidden store, as PrefsSave reads them.
    template <class T> void TakeRecord(std::string_view old, std::string_view key);
    template <class T> void TakeCommaList(std::string_view old, std::string_view key);
    template <class T> void TakePercentList(std::string_view old, std::string_view key);

    template <class T> void Give(std::string_view key, const T& value) { group.Set(key, value, false), hasChanged = true; }
    /// It goes with the others, whether anybody took it or not. True if it was there.
    bool Drop(Preferences& from, std::string_view old);
    void Finish();

private:
    KV_SaveGroup& group;
    std::vector<std::pair<Preferences*, std::string>> dropped;
    bool hasChanged = false;
};

template <class T>
void KeyMove::Take(Preferences& from, std::string_view old, std::string_view key) {
    if (!Drop(from, old)) return;
    if constexpr (std::is_same_v<T, bool>) Give(key, from.GetBool(old));
    else if constexpr (std::is_integral_v<T>) Give(key, T(from.GetLong(old)));
    else if constexpr (std::is_floating_point_v<T>) Give(key, T(from.GetDouble(old)));
    else Give(key, T(from.GetText(old)));
}

template <class T>
void KeyMove::TakeRecord(std::string_view old, std::string_view key) {
    if (Drop(Preferences::Hidden(), old)) Give(key, PrefsSave::Get(old, T()));
}

template <class T>
void KeyMove::TakeCommaList(std::string_view old, std::string_view key) {
    if (Drop(Preferences::Hidden(), old)) Give(key, PrefsSave::Get<T>(old));
}

template <class T>
void KeyMove::TakePercentList(std::string_view old, std::string_view key) {
    if (Drop(Preferences::Hidden(), old)) Give(key, PrefsSave::LoadList<T>(old));
}
