#include "game/save/cloud/KV_LoadSaves.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(KV_LoadSaves);

Routine KV_LoadSaves::LoadSaves() {
    co_await Until([this] { return cloudSaveInitializer->GetValue(); });
    for (auto& group : saveGroups)
        if (!group->IsDirty()) group->LoadData();  // a group with changes is already in use
    // Groups on this device are loaded by now. Those in the cloud get 30 seconds, so that the player can play in any case.
    double deadline = Time::SinceStart() + 30;
    for (auto& group : saveGroups) {
        co_await Until([&] { return group->Loaded() || Time::SinceStart() > deadline; });
        if (!group->Loaded()) Log::Error("[KV_LoadSaves] Timed out waiting group '{}' to load.", group->GroupName);
    }
    co_await NextFrame{};
    boolVariableInstancer->SetValue(true);
}
