// Some values are no part of a group: the level, the time played, the player's ids and the wallets. This copies them into
// a group of their own whenever the cloud is written, and back after the cloud's copy has been taken. They also tell how far
// each of the two has got.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave;
class KV_Currency;

struct ProgressMark {
    int level = 0;  // 0: there is no progress
    float playedSeconds = 0;
    std::string savedAt, savedBy;  // by which device; empty for a copy of an older version
    std::vector<double> wallets;

    bool HasMoreThan(const ProgressMark&) const;  // something would be lost
    std::string Tell() const;                     // "2026-12-24 · 3h 12m"
};

class SaveOthers : public ConfigAsset {
public:
    Needed<KV_AgroupSave> agroupSave;
    Needed<KV_SaveGroup> saveOthers;
    std::vector<Ref<KV_Currency>> currencies;

    const Ref<KV_SaveGroup>& GroupSaveOthers() const { return saveOthers; }
    ProgressMark Here();
    ProgressMark InCloud() const;  // of the copy that was loaded last
    bool HasGoneOn();              // this device wrote that copy, and has got no less far since
    void SaveData();
    /// Only the stored values change, and only those that the group has: who holds one in memory keeps it until the next start.
    void RestoreData();

    FIELDS(SaveOthers, ConfigAsset, agroupSave, saveOthers, currencies)

protected:
    void OnEnable() override;

private:
    ProgressMark Read(const std::string& json) const;
};
