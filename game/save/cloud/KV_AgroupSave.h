// The player's progress in the cloud ("the copy"): one text under one key, with the contents of many save groups by their names.
// SaveData writes it, LoadData reads it; KV_Login takes it over to this device.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave : public ConfigAsset {
public:
    std::string GroupName;
    KV_SaveType SaveType = KV_SaveType::CloudSave;
    std::vector<Ref<KV_SaveGroup>> Groups;  // empty: all groups that are stored on this device
    Event<> OnLoadSave, OnStartSave;  // OnStartSave: the last chance to add values to a group

    /// Loads the copy, or the newest backup if it can't be read. Errors are logged, and Loaded() is false then.
    Task<> LoadData();
    /// Replaces the copy by the present contents of the groups. Three replaced copies are kept as backups, each the last one that
    /// a device wrote before another did. Fails if another device has written since LoadData. It doesn't check which progress got
    /// further: if the copy may have, ask the player first.
    Task<> SaveData(std::function<void()> osSave = {});
    SavedValues GetSaveData() const;  // the present contents of the groups

    std::vector<Ref<KV_SaveGroup>> AllGroups() const;
    SavedValues& Datas() { return datas; }
    SavedValues GetCopy() const { return Parse(readable).value_or(SavedValues()); }  // as last loaded or saved, without Show()
    bool HasKey(std::string_view groupName) const { return datas.Has(groupName); }
    std::string Get(std::string_view groupName, std::string otherwise = "{}") const { return HasKey(groupName) ? datas.GetJson(groupName) : otherwise; }
    void Show(const std::string& kept) { datas = SavedValues(kept); loaded = false; }  // another state instead; SaveData loads the copy again
    bool Loaded() const { return loaded; }
    bool isUndecided = false;  // the copy has progress that this device lacks: the player has to choose
    bool isCompared = false;   // whether that was checked since the game started
    std::function<bool(const SavedValues& older, const SavedValues& newer)> isContinued;  // then `older` isn't needed any more

    FIELDS(KV_AgroupSave, ConfigAsset, GroupName, SaveType, Groups)

private:
    static std::optional<SavedValues> Parse(const std::string& json);
    Task<> Write();
    void Renew(const std::string& groupName, const std::string& present);
    Task<> KeepOverwritten();

    SavedValues datas;
    std::string known;     // the text in the cloud, as it was last loaded or saved
    std::string readable;  // the same, or the newest backup if that is damaged
    std::string written;   // the text that this run has saved last
    bool loaded = false;
};
