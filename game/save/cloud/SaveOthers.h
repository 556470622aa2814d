// Some values are no part of a group: the level, the time played, the player's ids and the wallets. This copies them into
// a group of their own whenever the cloud is written, and back after the cloud's copy has been taken. They also tell how far
// each of the two has got.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave;

struct ProgressMark {
    int level = 0;  // 0: there is no progress
    float playedSeconds = 0;
    int purchases = 0;
    std::string savedAt, savedBy;  // by which device; empty for a copy of an older version
    std::string player;            // his id: a device may know two accounts
    std::vector<double> wallets;

    bool IsFurtherThan(const ProgressMark&) const;
    bool HasMoreThan(const ProgressMark&) const;  // something would be lost with it
    bool GoesOnFrom(const ProgressMark& older) const;  // the same player on the same device, and no less far
    std::string GetStamp() const { return fmt::format("{} {} {}", savedBy, savedAt, playedSeconds); }  // no other copy has it
};

class SaveOthers : public ConfigAsset {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<KV_SaveGroup> othersSave;
    Usual<KV_SaveGroup> storeSave;  // what was bought counts, too

    const Ref<KV_SaveGroup>& GroupSaveOthers() const { return othersSave; }
    ProgressMark Here();
    ProgressMark InCloud() const;  // of the copy that was loaded last
    bool HasGoneOn() { return HasGoneOnFrom(InCloud()); }  // this device wrote that copy and got no less far since, or took it
    bool IsLeftBehind();           // another device has something there that would be lost: only the player may replace it
    void RememberTaken();          // the player takes the copy that is shown, and won't be asked about it again
    std::string Tell(const ProgressMark&) const;  // his wallets, and on the next line "2026-12-24 14:05 · 3h 12m"
    void SaveData();
    /// Only the stored values change, and only those that the group has: who holds one in memory keeps it until the next start.
    void RestoreData();

    FIELDS(SaveOthers, ConfigAsset, cloudSave, othersSave, storeSave)

protected:
    void OnEnable() override;

private:
    ProgressMark Read(const std::string& json, const std::string& store) const;
    ProgressMark ReadCopy(const SavedValues&) const;
    bool HasGoneOnFrom(const ProgressMark& copy);
};
