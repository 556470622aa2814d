#include "engine/object/Contains.h"
#include "game/save/KV_SaveService.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"

namespace {
struct SaveService {
    KV_ObfuscatedPrefsClient hidden;
    KV_PlainPrefsClient plain;
    KV_CloudSaveClient cloud;
    Event<> onInitialize;
    bool isInitialized = false, isLocalWritePending = false;
    std::optional<KV_SaveType> only;  // unset: all kinds of storage are used
    std::vector<Ref<KV_SaveGroup>> groups;

    SaveService() { Statics<PreferenceFile>().beforeCommit = &KV_SaveService::WriteChangedGroups; }
    ~SaveService() { Statics<PreferenceFile>().beforeCommit = nullptr; }

    IKV_SaveClient& Find(KV_SaveType type) {
        if (type == KV_SaveType::ObfuscatedPrefs) return hidden;
        if (type == KV_SaveType::PlainPrefs) return plain;
        if (!isInitialized) throw std::logic_error("Save Service is not initialized.");
        if (only.value_or(type) != type) throw std::logic_error("Save client 'CloudSave' is not initialized.");
        return cloud;
    }
    void NoteWrite(KV_SaveType type) { isLocalWritePending |= type != KV_SaveType::CloudSave; }
};
SaveService& Service() { return Statics<SaveService>(); }

std::vector<KV_SaveGroup*> LocalGroups() {
    std::vector<KV_SaveGroup*> local;
    for (auto& group : Service().groups)
        if (group && group->IsLocal()) local.push_back(group.Get());
    return local;
}
}  // namespace

static void Begin(std::optional<KV_SaveType> only) {
    Service().only = only;
    Service().isInitialized = true;
    KV_SaveService::OnInitialize().Raise();
}
void KV_SaveService::Initialize() { Begin({}); }
void KV_SaveService::Initialize(KV_SaveType only) {
    if (!IsInitialized()) Begin(only);
}
KV_SaveType KV_SaveService::GetOnly() {
    if (!Service().only) throw std::logic_error("Specify the save type when all save clients are initialized.");
    return *Service().only;
}
bool KV_SaveService::IsInitialized() { return Service().isInitialized; }
Event<>& KV_SaveService::OnInitialize() { return Service().onInitialize; }

void KV_SaveService::Register(KV_SaveGroup& group) { AddOnce(Service().groups, Ref(&group)); }

// ---- reading and writing single keys

Task<std::string> KV_SaveService::Get(KV_SaveType type, std::string key) {
    if (type == KV_SaveType::CloudSave && !IsInitialized()) Log::Error("[KV_SaveService] Save Service is not Initialized!");
    return Service().Find(type).Load(std::move(key));
}

Task<std::vector<std::string>> KV_SaveService::GetSlots(KV_SaveType type, std::vector<std::string> keys) {
    std::vector<std::string> values;
    for (auto& key : keys) values.push_back(co_await Get(type, key));
    co_return values;
}

Task<> KV_SaveService::SetSerializedAsync(KV_SaveType type, std::string key, std::string json) {
    if (type == KV_SaveType::CloudSave && !Statics<PreferenceFile>().IsKeeping())
        throw std::runtime_error("what this device doesn't keep doesn't go into the cloud");
    co_await Service().Find(type).Save(std::move(key), std::move(json));
    Service().NoteWrite(type);
}
Task<> KV_SaveService::Delete(KV_SaveType type, std::string key) {
    co_await Service().Find(type).Delete(std::move(key));
    Service().NoteWrite(type);
}
Task<> KV_SaveService::DeleteAll(KV_SaveType type) {
    co_await Service().Find(type).DeleteAll();
    Service().NoteWrite(type);
}

bool KV_SaveService::HasGroup(KV_SaveType type, std::string_view name) {
    if (type == KV_SaveType::CloudSave) return true;
    return (type == KV_SaveType::PlainPrefs ? Preferences::Plain() : Preferences::Hidden()).Has(name);
}

// ---- to the disk

/// Runs after each frame that changed anything, so it doesn't allocate a list.
void KV_SaveService::WriteChangedGroups() {
    auto& groups = Service().groups;
    for (std::size_t i = 0; i < groups.size(); ++i) {
        KV_SaveGroup* group = groups[i].Get();
        bool hasChanged = group && group->savedRevision < group->revision;
        if (hasChanged && !group->isInBatch && group->IsLocal()) group->SaveAndReport();
    }
}

void KV_SaveService::FlushLocal(KV_SaveType type, bool force) {
    if (type == KV_SaveType::CloudSave) throw std::logic_error("A local checkpoint cannot flush cloud storage.");
    auto groups = LocalGroups();
    bool isPending = Service().isLocalWritePending || std::ranges::any_of(groups, &KV_SaveGroup::HasPendingFlush);
    if (!force && !isPending) return;
    auto& file = Statics<PreferenceFile>();
    bool isDone = force ? file.CommitAndSyncLog() : file.Commit();
    Service().isLocalWritePending = !isDone;
    for (KV_SaveGroup* group : groups) isDone ? group->MarkFlushed() : group->MarkFlushFailed();
    if (!isDone) throw std::runtime_error("The disk refused the player's progress.");
}
Task<> KV_SaveService::FlushLocalAsync(KV_SaveType type, bool force) {
    FlushLocal(type, force);
    co_return;
}

/// Saves all changed local groups and flushes them to the disk. If one fails, the others are still saved, and its error is thrown
/// then.
static void Checkpoint(bool force) {
    std::exception_ptr failure;
    auto attempt = [&](auto does) {
        try {
            does();
        } catch (...) {
            if (!failure) failure = std::current_exception();
        }
    };
    for (KV_SaveGroup* group : LocalGroups())
        if (group->IsDirty()) attempt([&] { group->SaveDirtyDataAsync().Get(); });
    attempt([&] { KV_SaveService::FlushLocal(KV_SaveType::PlainPrefs, force); });
    if (failure) std::rethrow_exception(failure);
}

void KV_SaveService::CheckpointLocal(const std::vector<Ref<KV_SaveGroup>>& requiredGroups) {
    for (auto& group : requiredGroups)
        if (group && !group->IsLocal()) throw std::logic_error("A critical local checkpoint requires local save groups.");
    Checkpoint(true);
}
Task<> KV_SaveService::CheckpointLocalAsync(bool forcePhysicalFlush) {
    Checkpoint(forcePhysicalFlush);
    co_return;
}

// ---- several groups as one

Task<> KV_SaveService::BatchAsync(std::function<void()> changes, bool flushLocal, std::vector<Ref<KV_SaveGroup>> saveGroups) {
    if (!changes) throw std::invalid_argument("changes");
    std::vector<Ref<KV_SaveGroup>> groups;
    for (auto& group : saveGroups)
        if (group) AddOnce(groups, group);
    {
        struct Batch {
            std::vector<KV_SaveGroup*> open;
            ~Batch() { for (auto* group : open) group->EndBatch(); }
        } batch;
        for (auto& group : groups) {
            group->BeginBatch();
            batch.open.push_back(group.Get());
        }
        changes();
    }
    for (auto& group : groups)
        if (group->IsLocal()) co_await group->SaveDirtyDataAsync();
    if (flushLocal) FlushLocal(KV_SaveType::PlainPrefs);
    for (auto& group : groups)
        if (!group->IsLocal()) co_await group->SaveDirtyDataAsync();
}
