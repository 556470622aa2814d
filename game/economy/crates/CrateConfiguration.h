// Which crates lie on the road, how often, and how long their popup waits. Set in content/economy/crates.json.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedVariable.h"
#include "engine/ui/look/Words.h"

class KV_Currency;
class KV_SaveGroup;
class Sprite;

/// One kind of crate: what it holds, from when on, and how it looks.
class CrateType : public ConfigAsset {
public:
    Needed<KV_Currency> Currency;
    int Amount = 0;
    int RVMultiplier = 0;               // for a coupon or a video
    bool UnlockByTutorial = false;      // else by a level
    int MinLevelToDrop = 1;
    std::string TutorialCompletedToDrop;
    Ref<Sprite> Icon;                   // on the popup
    ColourWord TextColor;              // of the currency's name there
    Needed<::Template> Template;        // on the road; it may have an Animator, and "Things" that fly out
    bool FreeRV = false;                // the multiplier costs nothing
    bool AutomaticClose = true;         // the popup collects by itself after a while

    bool IsUnlocked() const;

    FIELDS(CrateType, ConfigAsset, Currency, Amount, RVMultiplier, UnlockByTutorial, MinLevelToDrop, TutorialCompletedToDrop, Icon,
           TextColor, Template, FreeRV, AutomaticClose)
};

class CrateConfiguration : public ConfigAsset {
public:
    float TimeToClosePopupAndCollect = 10;  // seconds
    float CrateSpawnTimer = 0;              // seconds until the next one is due; it lies on the road of the level after that
    int StartLevelSpawnCrate = 0;           // the first level with one
    std::vector<Ref<CrateType>> Crates;
    Ref<CrateType> MaterialCrateTutorial;
    Needed<CrateType> ForceMaterialCrate;   // while quests are about perks
    Usual<KV_SaveGroup> playerConfigs;
    bool RedropNextLevelIfNotCollect = true;  // one that was left on the road lies there again

    /// Draws never twice the same one, while there are several. None when none is unlocked.
    Ref<CrateType> GetRandomCrate() const;

    static constexpr Limit limits[] = {{"CrateSpawnTimer", {1, 1'000'000}}};
    FIELDS(CrateConfiguration, ConfigAsset, TimeToClosePopupAndCollect, CrateSpawnTimer, StartLevelSpawnCrate, Crates, MaterialCrateTutorial,
           ForceMaterialCrate, playerConfigs, RedropNextLevelIfNotCollect)
};
