#include "game/migration/KeyMove.h"

void KeyMove::TakeTime(Preferences& from, std::string_view old, std::string_view key) {
    if (Drop(from, old)) Give(key, "(" + from.GetText(old) + ")");
}

void KeyMove::TakeSwitch(Preferences& from, std::string_view old, std::string_view key) {
    if (Drop(from, old)) Give(key, from.GetInt(old) == 1);
}

bool KeyMove::Drop(Preferences& from, std::string_view old) {
    if (!from.Has(old)) return false;
    dropped.emplace_back(&from, old);
    return true;
}

void KeyMove::Finish() {
    if (hasChanged) group.SaveData();
    for (auto& [from, old] : dropped) from->Delete(old);
}
