#include "game/save/cloud/KV_AgroupSave.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveService.h"

REGISTER(KV_AgroupSave);

std::optional<SavedValues> KV_AgroupSave::Parse(const std::string& json) {
    try {
        return json.empty() ? SavedValues() : SavedValues(json);
    } catch (const JsonError& error) { Log::Warning("[KV_AgroupSave] A copy can't be read: {}", error.what()); }
    return {};
}

Task<> KV_AgroupSave::LoadData() {
    loaded = false;
    try {
        std::string lying = co_await KV_SaveService::Get(SaveType, GroupName), newest = lying;
        std::optional<SavedValues> copy = Parse(newest);
        for (auto* kept : {".backup", ".backup2", ".backup3"})
            if (!copy) copy = Parse(newest = co_await KV_SaveService::Get(SaveType, GroupName + kept));
        datas = copy ? std::move(*copy) : SavedValues();
        known = std::move(lying);
        readable = copy ? std::move(newest) : "";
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

/// Keeps the text in the cloud as ".backup" before it is overwritten. Older ones move on to ".backup2" and ".backup3", the oldest
/// first, so that a kill loses none. But if ".backup" is damaged, or the text only continues it, it is replaced: otherwise three
/// starts of the game would push out all others.
Task<> KV_AgroupSave::KeepOverwritten() {
    std::string latest = GroupName + ".backup";
    auto older = Parse(co_await KV_SaveService::Get(SaveType, latest));
    bool makesWay = !older || (isContinued && isContinued(*older, GetCopy()));
    for (auto [from, to] : {std::pair("2", "3"), std::pair("", "2")}) {
        std::string kept = makesWay ? "" : co_await KV_SaveService::Get(SaveType, latest + from);
        if (!kept.empty()) co_await KV_SaveService::SetSerializedAsync(SaveType, latest + to, std::move(kept));
    }
    co_await KV_SaveService::SetSerializedAsync(SaveType, latest, known);
}

/// Updates a group in the copy. Values that this device doesn't have stay, since another version of the game may have written
/// them.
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
    datas = GetCopy();  // `datas` may be another state, for a question to the player: Show()
    OnStartSave.Raise();
    for (auto& group : AllGroups())
        if (group && !group->Data().IsEmpty()) Renew(group->GroupName, group->Data().Write());
    std::string json = datas.Write();
    if (known != readable) co_await KV_SaveService::SetSerializedAsync(SaveType, GroupName + ".unreadable", known);
    else if (!known.empty() && known != json && known != written) co_await KeepOverwritten();
    co_await KV_SaveService::SetSerializedAsync(SaveType, GroupName, json);
    known = readable = written = std::move(json);
    isUndecided = false;
    isCompared = true;
}
