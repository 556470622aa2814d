#include "game/migration/KeyMove.h"
#include "engine/system/Log.h"

void KeyMove::TakeTime(Preferences& from, std::string_view old, std::string_view key) {
    if (Drop(from, old)) Give(key, "(" + from.GetText(old) + ")");
}

void KeyMove::TakeSwitch(Preferences& from, std::string_view old, std::string_view key) {
    if (Drop(from, old)) Give(key, from.GetInt(old) == 1);
}

/// An empty text means that there was no record.
void KeyMove::GiveText(std::string_view key, const std::string& json) {
    if (json.find_first_not_of(" \t\r\n") == json.npos) return;
    group.SetJson(key, json, false);
    hasChanged = true;
}

void KeyMove::ReportUnread(std::string_view problem) { Log::Error("[MigrateCloudSave] {}", problem); }

bool KeyMove::Drop(Preferences& from, std::string_view old) {
    if (!from.Has(old)) return false;
    dropped.emplace_back(&from, old);
    return true;
}

void KeyMove::Finish() {
    if (hasChanged) group.SaveData();
    for (auto& [from, old] : dropped) from->Delete(old);
}
