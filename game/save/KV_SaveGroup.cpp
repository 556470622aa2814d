#include "game/save/KV_SaveGroup.h"
#include "engine/prefs/Preferences.h"
#include "game/save/KV_SaveService.h"

REGISTER(KV_SaveGroup);

void KV_SaveGroup::OnEnable() {
    KV_SaveService::Register(*this);
    if (IsLocal() && !loaded) LoadData();  // it may have been loaded before, by a call of Get
}

SavedValues& KV_SaveGroup::Data() {
    if (!loaded && IsLocal()) LoadData();
    return data;
}

void KV_SaveGroup::WarnUnread(std::string_view key, std::string_view type, const std::string& problem) {
    Log::Warning("Error casting key '{}' with value '{}' to type {}: {}", key, data.GetJson(key), type, problem);
}

// ---- changes

void KV_SaveGroup::Change(bool save) {
    ++revision;
    if (save && !isInBatch) SaveData();
}

void KV_SaveGroup::DeleteKey(std::string_view key) {
    if (Data().Remove(key)) Change(true);
}

void KV_SaveGroup::SetJson(std::string_view key, std::string json, bool save) {
    Data().SetJson(key, std::move(json));
    Change(save);
}

void KV_SaveGroup::BeginBatch() {
    if (std::exchange(isInBatch, true)) throw std::logic_error("Nested save batches are not supported.");
}

// ---- saving

void KV_SaveGroup::SaveData() {
    ++revision;
    SaveAndReport();
}

Task<> KV_SaveGroup::SaveAndReport() {
    try {
        co_await SaveDirtyDataAsync();
    } catch (const std::exception& error) {
        Log::Error("[KV_SaveGroup] Error saving group '{}': {}", GroupName, error.what());
    }
}

Task<> KV_SaveGroup::SaveData(std::function<void()> osSave) {
    co_await SaveDataAsync();
    if (osSave) osSave();
}

Task<> KV_SaveGroup::SaveDataAsync(bool flushLocal) {
    ++revision;
    return SaveDirtyDataAsync(flushLocal);
}

Task<> KV_SaveGroup::SaveDirtyDataAsync(bool flushLocal) {
    if (isInBatch) throw std::logic_error("Complete the batch before saving its group.");
    if (savedRevision < revision) {
        Task<> save = pendingSave ? *pendingSave : CompleteSave();
        if (!save.IsDone()) pendingSave = save;
        co_await save;
    }
    if (flushLocal && IsLocal()) KV_SaveService::FlushLocal(SaveType);
}

/// Writes until everything is written: changes that are made during one write are written together by the next.
Task<> KV_SaveGroup::CompleteSave() {
    struct End {
        std::optional<Task<>>& pending;
        ~End() { pending.reset(); }
    } end{pendingSave};
    if (!loaded && !IsLocal()) co_await Load();  // else the few values set so far would replace all that is stored
    while (savedRevision < revision) {
        std::int64_t written = revision;
        ++serializations;
        co_await KV_SaveService::SetSerializedAsync(SaveType, GroupName, Data().Write());
        savedRevision = written;
        ++writes;
    }
}

Task<> KV_SaveGroup::DeleteData() {
    if (isInBatch) throw std::logic_error("Complete the batch before deleting its group.");
    if (pendingSave) co_await *pendingSave;
    std::int64_t before = revision;
    co_await KV_SaveService::Delete(SaveType, GroupName);
    if (revision != before) {
        ++revision;
        throw std::logic_error("The group changed while deleting; its newer changes remain pending.");
    }
    data = {};
    savedRevision = ++revision;
}

// ---- loading

void KV_SaveGroup::LoadData() {
    if (loaded && (IsDirty() || pendingSave))
        return Log::Error("[KV_SaveGroup] Cannot reload group '{}' with unsaved changes.", GroupName);
    LoadAndReport();
}

Task<> KV_SaveGroup::LoadAndReport() {
    try {
        co_await Load();
    } catch (const std::exception& error) {
        Log::Error("[KV_SaveGroup] Error loading group '{}': {}", GroupName, error.what());
    }
}

Task<> KV_SaveGroup::Load() {
    std::int64_t before = revision;
    std::string json = co_await KV_SaveService::Get(SaveType, GroupName);
    if (json.empty()) co_await KV_SaveService::SetSerializedAsync(SaveType, GroupName, json = "{}");

    if (!loaded) {  // values that were set before it was loaded are newer
        SavedValues stored = Parse(json).value_or(SavedValues());
        stored.Take(data);
        data = std::move(stored);
    } else if (revision != before) {
        Log::Error("[KV_SaveGroup] Group '{}' changed while loading; its changes were retained.", GroupName);
        co_return;
    } else if (json != data.Write()) {  // if nothing differs, keeps the objects that others share (Saved<T>)
        if (auto stored = Parse(json)) data = std::move(*stored);
    }
    loaded = true;
    OnLoadSave.Raise();
}

/// Reads a stored group. If that fails, keeps a copy of the text under another key, since the next save replaces it.
std::optional<SavedValues> KV_SaveGroup::Parse(const std::string& json) const {
    try {
        return SavedValues(json);
    } catch (const JsonError& error) {
        std::string kept = GroupName + ".unreadable";
        Preferences::Hidden().SetText(kept, json);
        Log::Warning("[KV_SaveGroup] Error loading group '{}': {}; it is kept as '{}'", GroupName, error.what(), kept);
    }
    return {};
}
