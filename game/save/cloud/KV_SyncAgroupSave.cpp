#include "game/save/cloud/KV_SyncAgroupSave.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Accounts.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/core/state/Account.h"
#include "game/save/KV_SaveService.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/cloud/SaveOthers.h"

REGISTER(KV_SyncAgroupSave);

static bool IsSignedIn() {
    bool isReady = Statics<ServiceCore>().GetState() == ServiceCore::State::Initialized;
    return isReady && PlayerAuthentication::Instance().IsSignedIn();
}
/// False if the login at the start has failed, or if this run can't save its progress.
static bool IsConnected() { return IsSignedIn() && Statics<PreferenceFile>().IsKeeping(); }

Routine KV_SyncAgroupSave::LoadSaves() {
    if (IsLoggedIn()) co_await Sync();
    SetIfSet(boolVariableInstancer, true);
}

Routine KV_SyncAgroupSave::KeepUp() {
    for (;;) {
        co_await RealSeconds{double(everySeconds)};
        if (!IsLoggedIn() || cloudSave->isUndecided) continue;
        if (!IsSignedIn()) co_await auth->Login({}, {});  // the connection may be back
        co_await Sync();
    }
}

Routine KV_SyncAgroupSave::Sync() {
    double deadline = Deadline();
    co_await Until([&] { return KV_SaveService::IsInitialized() || Time::SinceStart() > deadline; });
    if (!IsConnected()) co_return;
    for (auto& group : cloudSave->AllGroups()) {
        deadline = Deadline();
        co_await Until([&] { return group->Loaded() || Time::SinceStart() > deadline; });
        if (group->Loaded()) continue;
        Log::Error("[KV_SyncAgroupSave] Timed out waiting group '{}' to load. Skipping automatic cloud sync.", group->GroupName);
        co_return;
    }
    looseValues->SaveData();
    deadline = Deadline();
    Task<> load = cloudSave->LoadData();
    co_await Until([&] { return load.IsDone() || Time::SinceStart() > deadline; });
    if (!cloudSave->Loaded()) {
        Log::Error("[KV_SyncAgroupSave] Timed out loading aggregate cloud save. Skipping automatic cloud sync.");
        co_return;
    }
    cloudSave->isUndecided = looseValues->IsLeftBehind();
    cloudSave->isCompared = true;
    if (cloudSave->isUndecided) co_return;  // ProgressNotice asks the player as soon as there is a screen for it
    deadline = Deadline();
    Task<> save = cloudSave->SaveData();
    if (everySeconds == 0) Statics<DesignEvents>().Design("cloud_save:save");
    co_await Until([&] { return save.IsDone() || Time::SinceStart() > deadline; });
    if (!save.IsDone()) Log::Error("[KV_SyncAgroupSave] Timed out saving aggregate cloud save.");
    else save.HasFailed();  // SaveData has logged its error; this marks it as seen
}
