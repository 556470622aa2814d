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
    // Texts of the hidden store, as PrefsSave reads them. A record that can't be read stays where it is, and costs nothing else.
    template <class T> std::optional<T> ReadRecord(std::string_view old);
    template <class T> void TakeRecord(std::string_view old, std::string_view key);  // with what only later steps understand
    template <class T> void TakeCommaList(std::string_view old, std::string_view key);
    template <class T> void TakePercentList(std::string_view old, std::string_view key);

    template <class T> void Give(std::string_view key, const T& value) { group.Set(key, value, false); hasChanged = true; }
    /// It goes with the others, whether anybody took it or not. True if it was there.
    bool Drop(Preferences& from, std::string_view old);
    void Finish();

private:
    void GiveText(std::string_view key, const std::string& json);
    static void ReportUnread(std::string_view problem);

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
std::optional<T> KeyMove::ReadRecord(std::string_view old) {
    if (!Preferences::Hidden().Has(old)) return {};
    try {
        T record = PrefsSave::Get(old, T());
        Drop(Preferences::Hidden(), old);
        return record;
    } catch (const std::exception& problem) {
        ReportUnread(problem.what());
        return std::nullopt;
    }
}

template <class T>
void KeyMove::TakeRecord(std::string_view old, std::string_view key) {
    if (ReadRecord<T>(old)) GiveText(key, Preferences::Hidden().GetText(old));
}

template <class T>
void KeyMove::TakeCommaList(std::string_view old, std::string_view key) {
    if (Drop(Preferences::Hidden(), old)) Give(key, PrefsSave::Get<T>(old));
}

template <class T>
void KeyMove::TakePercentList(std::string_view old, std::string_view key) {
    if (Drop(Preferences::Hidden(), old)) Give(key, PrefsSave::LoadList<T>(old));
}
