#include "game/save/SavedValues.h"
#include "engine/data/Content.h"
#include <charconv>
#include <cmath>

const Names& SavedNames() { return Statics<Content>().GetNames(); }

// ---- conversions

bool Saving::Convert(const JsonValue& from, double& number) {
    std::string_view text = from.GetText();
    switch (from.GetKind()) {
        case JsonKind::Whole:
        case JsonKind::Float: number = from.GetNumber(); return true;
        case JsonKind::Bool: number = from.IsTrue(); return true;
        case JsonKind::Text: break;
        default: return false;
    }
    if (text == "True" || text == "False") {
        number = text == "True";
        return true;
    }
    auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

bool Saving::Convert(const JsonValue& from, std::int64_t& whole) {
    if (from.GetKind() == JsonKind::Whole) {
        whole = from.GetWhole();
        return true;
    }
    double number;
    if (!Convert(from, number) || !(std::abs(number) < 0x1p63)) return false;
    whole = std::int64_t(std::nearbyint(number));
    return true;
}

bool Saving::Convert(const JsonValue& from, std::string& text) {
    switch (from.GetKind()) {
        case JsonKind::Text: text = from.GetText(); return true;
        case JsonKind::Null: text.clear(); return true;
        case JsonKind::Bool: text = from.IsTrue() ? "True" : "False"; return true;
        case JsonKind::Whole: text = std::to_string(from.GetWhole()); return true;
        case JsonKind::Float: text = fmt::format("{}", from.GetNumber()); return true;
        default: return false;
    }
}

// ---- values

SavedValues::SavedValues(const std::string& json) {
    JsonDocument document("saved", json);
    if (document.GetRoot().GetKind() != JsonKind::Object) throw JsonError("saved:1:1: expected an object");
    for (auto& [key, value] : document.GetRoot().GetMembers()) {
        JsonWriter text;
        text.Copy(value);
        SetJson(key.GetText(), text.TakeResult());
    }
}

SavedValues::Entry& SavedValues::At(std::string_view key) {
    auto found = entries.find(key);
    if (found == entries.end()) order.push_back(&*(found = entries.emplace(key, Entry()).first));
    return found->second;
}

void SavedValues::SetJson(std::string_view key, std::string json) { At(key) = {std::move(json), nullptr, nullptr}; }

bool SavedValues::IsNull(std::string_view key) const {
    auto found = entries.find(key);
    return found != entries.end() && found->second.json == "null";
}

bool SavedValues::Remove(std::string_view key) {
    auto found = entries.find(key);
    if (found == entries.end()) return false;
    std::erase(order, &*found);
    entries.erase(found);
    return true;
}

void SavedValues::Take(SavedValues& others) {
    for (auto* entry : others.order) At(entry->first) = std::move(entry->second);
}

std::vector<std::string_view> SavedValues::GetKeys() const {
    std::vector<std::string_view> keys;
    for (auto* entry : order) keys.push_back(entry->first);
    return keys;
}

void SavedValues::WriteTo(JsonWriter& to, const Entry& entry) {
    if (!entry.json.empty()) to.Copy(std::string_view(entry.json));
    else entry.kind->write(entry.value.get(), to);
}

std::string SavedValues::GetJson(std::string_view key) const {
    auto found = entries.find(key);
    if (found == entries.end()) return "null";
    JsonWriter text;
    WriteTo(text, found->second);
    return text.TakeResult();
}

std::string SavedValues::Write() const {
    JsonWriter text;
    text.BeginObject();
    for (auto* entry : order) {
        text.Key(entry->first);
        WriteTo(text, entry->second);
    }
    text.EndObject();
    return text.TakeResult();
}
