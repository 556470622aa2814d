// Connects save groups with their storage (KV_SaveType), brings them to the disk, and changes several of them as one.
//   KV_SaveService::CheckpointLocal();   after a purchase: it can't get lost any more
// Storage on this device can be used at any time; the cloud only after the start-up has called Initialize.
#pragma once
#include "engine/shared/Event.h"
#include "game/save/IKV_SaveClient.h"
#include "game/save/types.h"

class KV_SaveGroup;

class KV_SaveService {
public:
    static void Initialize();
    static void Initialize(KV_SaveType only);  // for a game that needs only one kind of storage; does nothing the second time
    static bool IsInitialized();
    static Event<>& OnInitialize();

    // Read and write the JSON text that is stored under a key. Errors are thrown to the caller that awaits the task.
    static Task<std::string> Get(KV_SaveType, std::string key);
    static Task<std::vector<std::string>> GetSlots(KV_SaveType, std::vector<std::string> keys);
    static Task<> SetSerializedAsync(KV_SaveType, std::string key, std::string json);
    static Task<> Delete(KV_SaveType, std::string key);
    static Task<> DeleteAll(KV_SaveType);
    static bool HasGroup(KV_SaveType, std::string_view name);  // always true for the cloud, which isn't asked
    // The same without a type, if the service was initialized for only one.
    static Task<std::string> Get(std::string key) { return Get(GetOnly(), std::move(key)); }
    static Task<std::vector<std::string>> GetSlots(std::vector<std::string> keys) { return GetSlots(GetOnly(), std::move(keys)); }
    static Task<> Set(std::string key, std::string json) { return SetSerializedAsync(GetOnly(), std::move(key), std::move(json)); }

    /// Saves all local groups that changed, and returns when they are on the disk; throws if that fails. `requiredGroups` only
    /// makes sure that these groups are local.
    static void CheckpointLocal(const std::vector<Ref<KV_SaveGroup>>& requiredGroups = {});
    static Task<> CheckpointLocalAsync(bool forcePhysicalFlush = false);
    static void FlushLocal(KV_SaveType, bool force = false);
    static Task<> FlushLocalAsync(KV_SaveType type, bool force = false);
    /// Called before every commit of the PreferenceFile: saves local groups with changes that nobody has saved yet.
    static void WriteChangedGroups();

    /// Runs `changes`, which may change several groups, and then saves each group once, those in the cloud last.
    static Task<> BatchAsync(std::function<void()> changes, bool flushLocal, std::vector<Ref<KV_SaveGroup>> saveGroups);

private:
    friend KV_SaveGroup;
    static void Register(KV_SaveGroup&);
    static KV_SaveType GetOnly();
};
