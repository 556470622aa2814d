// Which crates fall on the road, how often, and how long their popup waits. Set in content/economy/crates.json.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedVariable.h"
#include "engine/ui/look/Words.h"

class KV_Currency;
class KV_SaveGroup;
class Sprite;

/// One kind of crate: what it holds, when it is unlocked, and how it looks.
class CrateType : public ConfigAsset {
public:
    Needed<KV_Currency> Currency;
    int Amount = 0;
    int RVMultiplier = 0;               // what a coupon or a video multiplies the amount by
    bool UnlockByTutorial = false;      // unlocked by TutorialCompletedToDrop; else by MinLevelToDrop
    int MinLevelToDrop = 1;
    std::string TutorialCompletedToDrop;
    Ref<Sprite> Icon;                   // shown on the popup
    ColourWord TextColor;              // of the multiplier's text on the popup
    Needed<::Template> Template;        // the crate on the road; may have an Animator, and a node "Things" whose children fly out
    bool FreeRV = false;                // the multiplier is free
    bool AutomaticClose = true;         // the popup collects by itself after TimeToClosePopupAndCollect

    bool IsUnlocked() const;

    FIELDS(CrateType, ConfigAsset, Currency, Amount, RVMultiplier, UnlockByTutorial, MinLevelToDrop, TutorialCompletedToDrop, Icon,
           TextColor, Template, FreeRV, AutomaticClose)
};

class CrateConfiguration : public ConfigAsset {
public:
    float TimeToClosePopupAndCollect = 10;  // seconds
    float CrateSpawnTimer = 0;              // seconds until the next crate is due; it falls in the level after that
    int StartLevelSpawnCrate = 0;           // the first level with a crate
    std::vector<Ref<CrateType>> Crates;
    Ref<CrateType> MaterialCrateTutorial;   // falls when a quest raises spawnMaterialCrate
    Needed<CrateType> ForceMaterialCrate;   // for MaterialCrateRule
    Usual<KV_SaveGroup> playerConfigs;
    bool RedropNextLevelIfNotCollect = true;  // a crate that was left on the road falls again in the next level

    /// A random unlocked type, never the same twice in a row if there are several. Null if none is unlocked.
    Ref<CrateType> GetRandomCrate() const;

    static constexpr Limit limits[] = {{"CrateSpawnTimer", {1, 1'000'000}}};
    FIELDS(CrateConfiguration, ConfigAsset, TimeToClosePopupAndCollect, CrateSpawnTimer, StartLevelSpawnCrate, Crates, MaterialCrateTutorial,
           ForceMaterialCrate, playerConfigs, RedropNextLevelIfNotCollect)
};
