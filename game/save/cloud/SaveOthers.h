// Some values are no part of a group: the level, the time played, the player's ids and the wallets. This copies them into
// a group of their own whenever the cloud is written, and back after the cloud's copy has been taken.
#pragma once
#include "game/save/KV_SaveGroup.h"

class KV_AgroupSave;
class KV_Currency;

class SaveOthers : public ConfigAsset {
public:
    Needed<KV_AgroupSave> agroupSave;
    Needed<KV_SaveGroup> saveOthers;
    std::vector<Ref<KV_Currency>> currencies;

    const Ref<KV_SaveGroup>& GroupSaveOthers() const { return saveOthers; }
    int LevelHere() const;
    int LevelInCloud() const;  // of the copy that was loaded last; 0 if it has none
    void SaveData();
    /// Only the stored values change, and only those that the group has: who holds one in memory keeps it until the next start.
    void RestoreData();

    FIELDS(SaveOthers, ConfigAsset, agroupSave, saveOthers, currencies)

protected:
    void OnEnable() override;
};
