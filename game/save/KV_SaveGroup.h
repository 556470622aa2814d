// A group of saved values, by key, which are stored together under the group's name. Most managers have a group of their own.
//
//   int rank = save->Get("Rank", 0);       save->Set("Rank", 3);
//   auto allies = save->Get<Saved<std::vector<AllySave>>>("Allies");   // shared: changes count with the next save
//
// A group can be used at any time: it loads itself when it is enabled, or at the first access. For several changes at once, call
// Set with save = false, and SaveData at the end. If a change has to survive a kill right after it, call
// KV_SaveService::CheckpointLocal.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/system/Log.h"
#include "engine/time/Routine.h"
#include "game/save/SavedValues.h"
#include "game/save/types.h"

class KV_SaveGroup : public ConfigAsset {
public:
    std::string GroupName;
    KV_SaveType SaveType = KV_SaveType::ObfuscatedPrefs;
    Event<> OnLoadSave;

    template <class T> T Get(std::string_view key, const T& defaultValue = {}, bool* successful = nullptr);
    std::string Get(std::string_view key, const char* defaultValue) { return Get<std::string>(key, defaultValue); }
    template <class T> void Set(std::string_view key, const T& value, bool save = true);
    void Set(std::string_view key, const char* value, bool save = true) { Set(key, std::string(value), save); }
    bool HasKey(std::string_view key) { return Data().Has(key) && !data.IsNull(key); }  // false for null, so that callers start anew
    void DeleteKey(std::string_view key);

    void SaveData();  // saves now, even if nothing changed; errors are logged
    // A local group is already written when these return; one in the cloud is once the task is done.
    Task<> SaveData(std::function<void()> osSave);
    Task<> SaveDataAsync(bool flushLocal = false);
    Task<> SaveDirtyDataAsync(bool flushLocal = false);  // does nothing if nothing changed
    Task<> DeleteData();
    void LoadData();

    SavedValues& Data();
    void SetJson(std::string_view key, std::string json, bool save = true);  // for a value that is already JSON

    bool IsLocal() const { return SaveType != KV_SaveType::CloudSave; }
    bool Loaded() const { return loaded; }
    bool IsDirty() const { return savedRevision < revision || flushFailed; }
    bool HasPendingFlush() const { return IsLocal() && flushedRevision < savedRevision; }
    std::int64_t SerializationCount() const { return serializations; }
    std::int64_t BackendWriteCount() const { return writes; }

    FIELDS(KV_SaveGroup, ConfigAsset, GroupName, SaveType)

protected:
    void OnEnable() override;
    void OnDisable() override { loaded = false; }

private:
    friend class KV_SaveService;
    // For KV_SaveService::BatchAsync: between these calls the group isn't saved.
    void BeginBatch();
    void EndBatch() { isInBatch = false; }
    void MarkFlushed() { flushedRevision = savedRevision; flushFailed = false; }
    void MarkFlushFailed() { flushFailed |= HasPendingFlush(); }

    void Change(bool save);
    void WarnUnread(std::string_view key, std::string_view type, const std::string& problem);
    Task<> SaveAndReport();
    Task<> CompleteSave();
    Task<> LoadAndReport();
    Task<> Load();
    std::optional<SavedValues> Parse(const std::string& json) const;

    SavedValues data;
    bool loaded = false, isInBatch = false, flushFailed = false;
    std::int64_t revision = 0, savedRevision = 0, flushedRevision = 0;  // changes: made, written to the store, on the disk
    std::int64_t serializations = 0, writes = 0;
    std::optional<Task<>> pendingSave;  // the only save at a time, which goes on until everything is written
};

template <class T>
T KV_SaveGroup::Get(std::string_view key, const T& defaultValue, bool* successful) {
    T value{};
    std::string problem;
    bool isThere = Data().Has(key), isRead = isThere && data.Read(key, value, problem);
    if (!problem.empty()) WarnUnread(key, TypeName<T>(), problem);
    if (successful) *successful = isRead;
    return isRead ? value : defaultValue;
}

template <class T>
void KV_SaveGroup::Set(std::string_view key, const T& value, bool save) {
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(value)) return Log::Error("{}: {} can't be {}", GroupName, key, value);
    Data().Set(key, value);
    Change(save);
}
