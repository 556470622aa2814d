#include "game/save/cloud/KV_AgroupSave.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveService.h"

REGISTER(KV_AgroupSave);

Task<> KV_AgroupSave::LoadData() {
    loaded = false;
    try {
        std::string json = co_await KV_SaveService::Get(SaveType, GroupName);
        datas = SavedValues(json.empty() ? "{}" : json);
        known = std::move(json);
        loaded = true;
    } catch (const std::exception& error) {
        Log::Error("[KV_AgroupSave] Error loading group '{}': {}", GroupName, error.what());
        co_return;
    }
    OnLoadSave.Raise();
}

std::vector<Ref<KV_SaveGroup>> KV_AgroupSave::AllGroups() const {
    if (!Groups.empty()) return Groups;
    std::vector<Ref<KV_SaveGroup>> all;
    for (KV_SaveGroup* group : Statics<Content>().All<KV_SaveGroup>())
        if (group->IsLocal()) all.push_back(group);
    return all;
}

SavedValues KV_AgroupSave::GetSaveData() const {
    SavedValues all;
    for (auto& group : AllGroups())
        if (group && !group->Data().IsEmpty()) all.SetJson(group->GroupName, group->Data().Write());
    return all;
}

Task<> KV_AgroupSave::SaveData(std::function<void()> osSave) {
    try {
        co_await Write();
        if (osSave) osSave();
    } catch (const std::exception& error) {
        Log::Error("[KV_AgroupSave] Error saving group '{}': {}", GroupName, error.what());
        throw;
    }
}

/// ".backup" is the latest, ".backup3" the oldest. Each moves on before another takes its place, so that a kill loses none.
Task<> KV_AgroupSave::KeepOverwritten() {
    std::string latest = GroupName + ".backup";
    for (auto [from, to] : {std::pair("2", "3"), std::pair("", "2")}) {
        std::string kept = co_await KV_SaveService::Get(SaveType, latest + from);
        if (!kept.empty()) co_await KV_SaveService::SetSerializedAsync(SaveType, latest + to, std::move(kept));
    }
    co_await KV_SaveService::SetSerializedAsync(SaveType, latest, known);
}

/// What this device doesn't know stays: another version of the game may have put it there.
void KV_AgroupSave::Renew(const std::string& groupName, const std::string& present) {
    SavedValues values(present), renewed;
    try {
        if (datas.Has(groupName)) renewed = SavedValues(datas.GetJson(groupName));
    } catch (const JsonError& error) { Log::Warning("[KV_AgroupSave] {}", error.what()); }
    renewed.Take(values);
    datas.SetJson(groupName, renewed.Write());
}

Task<> KV_AgroupSave::Write() {
    if (!loaded) co_await LoadData();
    if (!loaded) throw std::runtime_error("what is there now is unknown");
    if (co_await KV_SaveService::Get(SaveType, GroupName) != known) throw std::runtime_error("another device has written there meanwhile");
    datas = SavedValues(known.empty() ? "{}" : known);  // a question may be showing another state
    OnStartSave.Raise();
    for (auto& group : AllGroups())
        if (group && !group->Data().IsEmpty()) Renew(group->GroupName, group->Data().Write());
    std::string json = datas.Write();
    if (!known.empty() && known != json && known != written) co_await KeepOverwritten();
    co_await KV_SaveService::SetSerializedAsync(SaveType, GroupName, json);
    known = written = std::move(json);
    isUndecided = false, isCompared = true;
}
