/*
 * Holds typed values in a map by key and notes which entries differ from the last commit. The
 * setters go through Set, which drops a value equal to the held one, and Change, which stores the
 * rest and lists their entries. A deleted key keeps its entry with an empty value, so the deletion
 * is listed like any other change. The list points into the map, so a listed entry must not be
 * erased.
 */
#include "engine/prefs/Preferences.h"
#include "engine/object/Statics.h"
#include "engine/prefs/PreferenceFile.h"

Preferences& Preferences::Plain() { return Statics<PreferenceFile>().stores.plain; }
Preferences& Preferences::Hidden() { return Statics<PreferenceFile>().stores.hidden; }

const PreferenceValue& Preferences::Find(std::string_view key) const {
    // Static because callers keep a pointer into the returned reference.
    static const PreferenceValue none;
    auto found = entries.find(key);
    return found == entries.end() ? none : found->second.value;
}

std::int64_t Preferences::GetLong(std::string_view key, std::int64_t otherwise) const {
    auto* value = std::get_if<std::int64_t>(&Find(key));
    return value ? *value : otherwise;
}

double Preferences::GetDouble(std::string_view key, double otherwise) const {
    const PreferenceValue& value = Find(key);
    // A whole number set as 3 reads as 3.0 here, but GetLong doesn't convert a double.
    if (auto* whole = std::get_if<std::int64_t>(&value)) return double(*whole);
    auto* number = std::get_if<double>(&value);
    return number ? *number : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
    auto* value = std::get_if<std::string>(&Find(key));
    return value ? *value : std::string(otherwise);
}

void Preferences::Set(std::string_view key, PreferenceValue value) {
    auto found = entries.find(key);
    // The new entry is empty, so even a first value of 0 differs from it and is noted.
    if (found == entries.end()) found = entries.emplace(key, Kept()).first;
    if (found->second.value != value) Change(*found, std::move(value));
}

void Preferences::Change(Entries::value_type& entry, PreferenceValue value) {
    entry.second.value = std::move(value);
    if (!std::exchange(entry.second.isChanged, true)) changed.push_back(&entry);
}

void Preferences::DeleteAll() {
    for (auto& entry : entries)
        if (entry.second.value.index() != 0) Change(entry, {});
}

std::map<std::string, PreferenceValue> Preferences::GetAll() const {
    std::map<std::string, PreferenceValue> all;
    for (auto& [key, kept] : entries)
        if (kept.value.index() != 0) all.emplace(key, kept.value);
    return all;
}
