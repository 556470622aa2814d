// Where each kind of save group is kept, and what several groups do together: reach the disk, or change as one.
//   KV_SaveService::CheckpointLocal();   after a purchase: whatever happens now, it is not lost
// The stores of this device are there from the first moment; the cloud is once the start-up has called Initialize.
#pragma once
#include "engine/shared/Event.h"
#include "game/save/IKV_SaveClient.h"
#include "game/save/types.h"

class KV_SaveGroup;

class KV_SaveService {
public:
    static void Initialize();
    static void Initialize(KV_SaveType only);  // for a game that needs no other; does nothing the second time
    static bool IsInitialized();
    static Event<>& OnInitialize();

    // The JSON that is kept under a key. Failures reach whoever awaits it.
    static Task<std::string> Get(KV_SaveType, std::string key);
    static Task<std::vector<std::string>> GetSlots(KV_SaveType, std::vector<std::string> keys);
    static Task<> SetSerializedAsync(KV_SaveType, std::string key, std::string json);
    static Task<> Delete(KV_SaveType, std::string key);
    static Task<> DeleteAll(KV_SaveType);
    static bool HasGroup(KV_SaveType, std::string_view name);  // without asking the cloud, where one is taken for granted
    // The same for who has initialized it for one place only.
    static Task<std::string> Get(std::string key) { return Get(GetOnly(), std::move(key)); }
    static Task<std::vector<std::string>> GetSlots(std::vector<std::string> keys) { return GetSlots(GetOnly(), std::move(keys)); }
    static Task<> Set(std::string key, std::string json) { return SetSerializedAsync(GetOnly(), std::move(key), std::move(json)); }

    /// Writes every local group that changed and brings it to the disk before it returns; throws when that fails.
    /// Groups are only named to make sure that they are local.
    static void CheckpointLocal(const std::vector<Ref<KV_SaveGroup>>& requiredGroups = {});
    static Task<> CheckpointLocalAsync(bool forcePhysicalFlush = false);
    static void FlushLocal(KV_SaveType, bool force = false);
    static Task<> FlushLocalAsync(KV_SaveType type, bool force = false);
    /// Part of every commit: what groups were given without being saved reaches the disk with all the rest.
    static void WriteChangedGroups();

    /// Changes several groups and then writes each of them once, those in the cloud last.
    static Task<> BatchAsync(std::function<void()> changes, bool flushLocal, std::vector<Ref<KV_SaveGroup>> saveGroups);

private:
    friend KV_SaveGroup;
    static void Register(KV_SaveGroup&);
    static KV_SaveType GetOnly();
};
