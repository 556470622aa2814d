// Decides when a crate lies on the road, which one, and how it is paid: at once, or by the popup that offers to multiply it. A
// timer makes one due; the next level's first change of waves lets it fall, and the level then waits for onEndCrate. That comes
// exactly once for each crate, whatever happens to it.
#pragma once
#include "engine/time/Tween.h"
#include "game/economy/crates/MaterialCrateRule.h"

class Crate;
class CrateConfiguration;
class CrateType;
class OwedAward;

class CrateManager : public Component {
public:
    Usual<CrateConfiguration> configuration{"RoadCrates"};
    Needed<Crate> crate;
    Usual<SharedVoidEvent> spawnMaterialCrate;
    float secondsToPopup = 0.3f;              // after the kick
    bool enableForcedMaterialDrop = true;     // crates follow the quests about perks

    bool DropRequired() const { return dropRequired; }
    bool TutorialMaterialRequired() const { return tutorialMaterialRequired; }
    /// False when there is none to drop.
    bool DropCrate(Vector3 position);
    void StartDropCrate();
    void MakeDue();  // in the next level

    FIELDS(CrateManager, Component, configuration, crate, spawnMaterialCrate, secondsToPopup, enableForcedMaterialDrop)
    OPERATIONS(CrateManager, StartDropCrate, MakeDue)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int GetOrder() const override { return -45; }

private:
    void StartLevel();
    void PlanCrate();
    void OnUpdateQuest();
    Ref<CrateType> ChooseCrate();
    void Owe(const Ref<CrateType>&);
    void PayNow();
    void SpawnCrateMaterialTutorial();
    void Collect(Vector3 position);
    bool OffersMore() const;
    void OpenCratePopup();
    void CollectDirectly(Vector3 position);
    std::shared_ptr<OwedAward> MakeAward() const;
    void EndCrate();
    void EndIfPassed();

    MaterialCrateRule materialRule;
    Ref<CrateType> crateRand;  // the one that lies there
    Ref<CrateType> owed;       // until it is paid it comes again, also after a restart
    Tween payment;             // or its popup: on the way
    bool offersMore = false;   // that popup hasn't opened yet
    float contCrateSpawnTimer = 0;
    bool processToDrop = false, dropRequired = false;  // the timer runs; it has run out
    bool tutorialMaterialRequired = false;
};
