// All that goes into the cloud, as one text under one key: the contents of its groups by their names.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave : public ConfigAsset {
public:
    std::string GroupName;
    KV_SaveType SaveType = KV_SaveType::CloudSave;
    std::vector<Ref<KV_SaveGroup>> Groups;  // none: all that are kept on this device
    Event<> OnLoadSave, OnStartSave;  // the latter for whoever still has to put something into a group

    Task<> LoadData();  // what is there now; what goes wrong is logged, and then it is not Loaded
    /// The groups' present contents take the place of what is there. The last three copies that were replaced are kept
    /// beside it. Whoever may replace a copy that got further asks the player first; it fails when another device has
    /// written since this one last looked.
    Task<> SaveData(std::function<void()> osSave = {});
    SavedValues GetSaveData() const;  // the groups' present contents, for reports

    std::vector<Ref<KV_SaveGroup>> AllGroups() const;
    SavedValues& Datas() { return datas; }
    bool HasKey(std::string_view groupName) const { return datas.Has(groupName); }
    std::string Get(std::string_view groupName, std::string otherwise = "{}") const { return HasKey(groupName) ? datas.GetJson(groupName) : otherwise; }
    void Show(const std::string& kept) { datas = SavedValues(kept), loaded = false; }  // in place of the copy, which is loaded anew before it is written
    bool Loaded() const { return loaded; }
    bool isUndecided = false;  // the copy got further than this device: the player has to choose
    bool isCompared = false;   // somebody has looked, in this run, whether it did

    FIELDS(KV_AgroupSave, ConfigAsset, GroupName, SaveType, Groups)

private:
    Task<> Write();
    void Renew(const std::string& groupName, const std::string& present);
    Task<> KeepOverwritten();

    SavedValues datas;
    std::string known;    // what lies there, as far as this run has heard
    std::string written;  // the latest of this run
    bool loaded = false;
};
