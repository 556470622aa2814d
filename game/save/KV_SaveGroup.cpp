#include "game/save/KV_SaveGroup.h"
#include "engine/data/Content.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"

REGISTER(KV_SaveGroup);

const Names& SavedNames() { return Statics<Content>().GetNames(); }

static Preferences& StoreOf(KV_SaveType type) {
    return type == KV_SaveType::PlainPrefs ? Preferences::Plain() : Preferences::Hidden();
}

const KV_SaveGroup::Entry* KV_SaveGroup::FindEntry(std::string_view key) const {
    auto found = std::ranges::find(data, key, &Entry::key);
    return found == data.end() ? nullptr : &*found;
}

void KV_SaveGroup::Store(Entry entry, bool save) {
    if (Entry* known = FindEntry(entry.key)) *known = std::move(entry);
    else data.push_back(std::move(entry));
    if (save) SaveData();
}

void KV_SaveGroup::DeleteKey(std::string_view key) {
    if (std::erase_if(data, [&](auto& entry) { return entry.key == key; })) SaveData();
}

std::string KV_SaveGroup::Serialize() const {
    std::string text = "{";
    for (auto& entry : data) {
        if (text.size() > 1) text += ",";
        JsonWriter key;
        key.Text(entry.key);
        text += key.GetResult() + ":" + (entry.value ? entry.write(entry.value.get()) : entry.json);
    }
    return text + "}";
}

void KV_SaveGroup::SaveData() { StoreOf(SaveType).SetText(GroupName, Serialize()); }

void KV_SaveGroup::DeleteData() {
    data.clear();
    StoreOf(SaveType).Delete(GroupName);
}

static std::string Render(const JsonValue& value) {
    JsonWriter text;
    text.Copy(value);
    return text.GetResult();
}

void KV_SaveGroup::LoadData() {
    loaded = false;
    std::string text = StoreOf(SaveType).GetText(GroupName, "{}");
    try {
        JsonDocument document(GroupName, text);
        data.clear();
        for (auto& [key, value] : document.GetRoot().GetMembers()) data.push_back({std::string(key.GetText()), Render(value)});
    } catch (const JsonError& error) {
        // Nothing is to be written over what cannot be read.
        StoreOf(SaveType).SetText(GroupName + ".unreadable", text);
        Log::Warning("[KV_SaveGroup] Error loading group '{}': {}; it is kept as '{}.unreadable'", GroupName, error.what(), GroupName);
    }
    loaded = true;
    OnLoadSave.Raise();
}

bool KV_SaveGroup::Parse(std::string_view key, const std::string& json, const std::function<void(Reader&)>& read) {
    JsonDocument document(std::string(key), json);
    Reader reader(document, SavedNames(), Form::Saved);
    read(reader);
    if (reader.GetProblems().empty()) return true;
    Log::Warning("Error casting key '{}' with value '{}': {}", key, json, reader.GetProblems()[0]);
    return false;
}

void KV_SaveGroup::OnEnable() { LoadData(); }
void KV_SaveGroup::OnDisable() { loaded = false; }
