// Adds the values to the cloud's copy that belong to no save group: the level, the time played, the player's ids and the
// currencies. They are copied into a group of their own before the cloud is written, and back after its copy was taken over. It
// also compares how far this device and the copy have got.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave;

struct ProgressMark {
    int level = 0;  // 0: no progress
    float playedSeconds = 0;
    int purchases = 0;
    std::vector<std::string> transactions;  // of the latest purchases
    std::string savedAt, savedBy;  // when, and by which device; empty for a copy of an older version
    std::string player;            // the player's id, since a device may have used two accounts
    std::vector<double> wallets;

    bool IsFurtherThan(const ProgressMark&) const;
    bool HasMoreThan(const ProgressMark&) const;  // whether something would be lost if this were replaced by the other
    bool GoesOnFrom(const ProgressMark& older) const;  // by the same player on the same device, and at least as far
    std::string GetStamp() const { return fmt::format("{} {} {}", savedBy, savedAt, playedSeconds); }  // different for every copy
};

class SaveOthers : public ConfigAsset {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<KV_SaveGroup> othersSave;
    Usual<KV_SaveGroup> storeSave;  // has the purchases

    const Ref<KV_SaveGroup>& GroupSaveOthers() const { return othersSave; }
    ProgressMark Here();
    ProgressMark InCloud() const;  // of the copy that is loaded or shown
    bool HasGoneOn() { return HasGoneOnFrom(InCloud()); }  // this device has written that copy and is at least as far, or has taken it over
    bool IsLeftBehind();           // the copy has progress of another device that would be lost: only the player may replace it
    void RememberTaken();          // to be called when the player takes the copy, so that he isn't asked about it again
    std::string Tell(const ProgressMark&) const;  // the currencies, and on the next line "2026-12-24 14:05 · 3h 12m"
    void SaveData();
    /// Copies the values back that the group has. Only the stored ones change: the running game keeps its own until the next
    /// start.
    void RestoreData();

    FIELDS(SaveOthers, ConfigAsset, cloudSave, othersSave, storeSave)

protected:
    void OnEnable() override;

private:
    ProgressMark Read(const std::string& json, const std::string& store) const;
    ProgressMark ReadCopy(const SavedValues&) const;
    bool HasGoneOnFrom(const ProgressMark& copy);
};
