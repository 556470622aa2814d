// The unit of what a player keeps: values by key, stored together under the group's name. Each manager owns one or more.
//
//   int rank = save->Get("Rank", 0);       save->Set("Rank", 3);
//   auto allies = save->Get<Saved<std::vector<AllySave>>>("Allies");   // shared: changes count with the next save
//
// A record that several places hold and change goes in by shared_ptr: the group keeps that very object, writes its present
// state, and hands the same one out until it is loaded again.
#pragma once
#include "engine/data/Registry.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/save/types.h"

template <class T> using Saved = std::shared_ptr<T>;

class KV_SaveGroup : public ConfigAsset {
public:
    std::string GroupName;
    KV_SaveType SaveType = KV_SaveType::ObfuscatedPrefs;
    Event<> OnLoadSave;

    template <class T> T Get(std::string_view key, const T& defaultValue = {}, bool* successful = nullptr);
    std::string Get(std::string_view key, const char* defaultValue) { return Get<std::string>(key, defaultValue); }
    template <class T> void Set(std::string_view key, const T& value, bool save = true);
    void Set(std::string_view key, const char* value, bool save = true) { Set(key, std::string(value), save); }
    bool HasKey(std::string_view key) const { return FindEntry(key) != nullptr; }
    void DeleteKey(std::string_view key);

    void SaveData();  // now, whether or not anything changed
    void LoadData();
    void DeleteData();
    bool Loaded() const { return loaded; }

    FIELDS(KV_SaveGroup, ConfigAsset, GroupName, SaveType)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    /// A value as code set it, or as text until somebody asks for it.
    struct Entry {
        std::string key, json;
        std::shared_ptr<void> value;
        const std::type_info* type = nullptr;
        std::string (*write)(const void*) = nullptr;
    };
    const Entry* FindEntry(std::string_view key) const;
    Entry* FindEntry(std::string_view key) { return const_cast<Entry*>(std::as_const(*this).FindEntry(key)); }
    void Store(Entry, bool save);
    std::string Serialize() const;
    template <class T> static Entry MakeEntry(std::string_view key, const T& value);
    static bool Parse(std::string_view key, const std::string& json, const std::function<void(Reader&)>& read);

    std::vector<Entry> data;
    bool loaded = false;
};

const Names& SavedNames();  // what references in saved data mean: assets

template <class T>
KV_SaveGroup::Entry KV_SaveGroup::MakeEntry(std::string_view key, const T& value) {
    return {std::string(key), "", std::make_shared<T>(value), &typeid(T),
            [](const void* held) { return Save(*static_cast<const T*>(held), SavedNames()); }};
}

template <class T>
T KV_SaveGroup::Get(std::string_view key, const T& defaultValue, bool* successful) {
    Entry* entry = FindEntry(key);
    if (successful) *successful = entry != nullptr;
    if (!entry) return defaultValue;
    if (entry->value && *entry->type == typeid(T)) return *static_cast<const T*>(entry->value.get());
    T value = defaultValue;
    std::string json = entry->value ? entry->write(entry->value.get()) : entry->json;
    bool isRead = Parse(key, json, [&](Reader& reader) { reader.Read(value, reader.GetRoot()); });
    if (successful) *successful = isRead;
    if (!isRead) return defaultValue;
    if constexpr (requires { value.use_count(); }) *entry = MakeEntry(key, value);  // from now on everybody gets this one
    return value;
}

template <class T>
void KV_SaveGroup::Set(std::string_view key, const T& value, bool save) { Store(MakeEntry(key, value), save); }
