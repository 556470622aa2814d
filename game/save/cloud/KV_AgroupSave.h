// All that goes into the cloud, as one text under one key: the contents of its groups by their names.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave : public ConfigAsset {
public:
    std::string GroupName;
    KV_SaveType SaveType = KV_SaveType::CloudSave;
    std::vector<Ref<KV_SaveGroup>> Groups;  // none: all that are kept on this device
    Event<> OnLoadSave, OnStartSave;  // the latter for whoever still has to put something into a group

    /// What is there now, or the newest kept copy if that can't be read. What goes wrong is logged, and then it is not Loaded.
    Task<> LoadData();
    /// The groups' present contents take the place of what is there. Three copies that were replaced are kept beside it, each
    /// the last that a device wrote before another one did. Whoever may replace a copy that got further asks the player first;
    /// it fails when another device has written since this one last looked.
    Task<> SaveData(std::function<void()> osSave = {});
    SavedValues GetSaveData() const;  // the groups' present contents, for reports

    std::vector<Ref<KV_SaveGroup>> AllGroups() const;
    SavedValues& Datas() { return datas; }
    SavedValues GetCopy() const { return Parse(readable).value_or(SavedValues()); }  // as it was last heard of, whatever is shown
    bool HasKey(std::string_view groupName) const { return datas.Has(groupName); }
    std::string Get(std::string_view groupName, std::string otherwise = "{}") const { return HasKey(groupName) ? datas.GetJson(groupName) : otherwise; }
    void Show(const std::string& kept) { datas = SavedValues(kept); loaded = false; }  // in place of the copy, which is loaded anew before it is written
    bool Loaded() const { return loaded; }
    bool isUndecided = false;  // the copy got further than this device: the player has to choose
    bool isCompared = false;   // somebody has looked, in this run, whether it did
    std::function<bool(const SavedValues& older, const SavedValues& newer)> isContinued;  // nothing is lost without the older one

    FIELDS(KV_AgroupSave, ConfigAsset, GroupName, SaveType, Groups)

private:
    static std::optional<SavedValues> Parse(const std::string& json);
    Task<> Write();
    void Renew(const std::string& groupName, const std::string& present);
    Task<> KeepOverwritten();

    SavedValues datas;
    std::string known;     // what lies there, as far as this run has heard
    std::string readable;  // the same, or the newest kept copy if that is damaged
    std::string written;   // the latest of this run
    bool loaded = false;
};
