// Moves values that old versions saved under loose keys into a save group. A missing key leaves the group as it is. The old keys are
// deleted in Finish(), and all changes reach the disk together: if the game ends before that, the next start repeats the whole move.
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
    /// A date and time, which old versions saved without the parentheses of today's form.
    void TakeTime(Preferences& from, std::string_view old, std::string_view key);
    /// A bool that was saved as the number 0 or 1.
    void TakeSwitch(Preferences& from, std::string_view old, std::string_view key);
    // Texts in Preferences::Hidden(), in the formats of PrefsSave. A record that can't be read stays under its old key; the rest is moved.
    template <class T> std::optional<T> ReadRecord(std::string_view old);
    template <class T> void TakeRecord(std::string_view old, std::string_view key);  // as it is, for later steps to read
    template <class T> void TakeCommaList(std::string_view old, std::string_view key);
    template <class T> void TakePercentList(std::string_view old, std::string_view key);

    template <class T> void Give(std::string_view key, const T& value) { group.Set(key, value, false); hasChanged = true; }
    /// Has Finish() delete the old key, whether its value was taken or not. Returns whether the key exists.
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
