#include "engine/prefs/Preferences.h"
#include "engine/object/Statics.h"
#include "engine/prefs/PreferenceFile.h"

Preferences& Preferences::Plain() { return Statics<PreferenceFile>().plain; }
Preferences& Preferences::Hidden() { return Statics<PreferenceFile>().hidden; }

std::int64_t Preferences::GetLong(std::string_view key, std::int64_t otherwise) const {
    auto found = values.find(key);
    auto* value = found == values.end() ? nullptr : std::get_if<std::int64_t>(&found->second);
    return value ? *value : otherwise;
}

double Preferences::GetDouble(std::string_view key, double otherwise) const {
    auto found = values.find(key);
    if (found == values.end()) return otherwise;
    if (auto* whole = std::get_if<std::int64_t>(&found->second)) return double(*whole);
    auto* value = std::get_if<double>(&found->second);
    return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
    auto found = values.find(key);
    auto* value = found == values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? *value : std::string(otherwise);
}

void Preferences::Set(std::string_view key, Value value) {
    auto found = values.find(key);
    if (found == values.end()) values.emplace(key, std::move(value));
    else if (found->second == value) return;
    else found->second = std::move(value);
    changed.emplace(key);
}

void Preferences::Delete(std::string_view key) {
    auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    changed.emplace(key);
}

void Preferences::DeleteAll() {
    for (auto& [key, value] : values) changed.insert(key);
    values.clear();
}
