// Decides when a crate falls on the road, which one, and how it is paid: at once, or by the popup that offers to multiply it. A
// timer makes a crate due. It falls after the first wave of the next level, which then waits for TheBattle().onEndCrate: that
// event comes exactly once for each crate, whatever happens to it.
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
    float secondsToPopup = 0.3f;              // after the hero has kicked the crate
    bool enableForcedMaterialDrop = true;     // MaterialCrateRule applies

    bool DropRequired() const { return dropRequired; }
    bool TutorialMaterialRequired() const { return tutorialMaterialRequired; }
    /// Lets the due crate fall there. False if no type of crate is unlocked.
    bool DropCrate(Vector3 position);
    void StartDropCrate();
    void MakeDue();  // the next level has a crate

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
    Ref<CrateType> crateRand;  // the type of the crate on the road
    Ref<CrateType> owed;       // a crate that fell and wasn't paid yet: it falls again, also after a restart
    Tween payment;             // runs from the kick until the payment or its popup
    bool offersMore = false;   // the popup is announced and hasn't opened yet
    float contCrateSpawnTimer = 0;
    bool processToDrop = false, dropRequired = false;  // the timer runs; a crate is due
    bool tutorialMaterialRequired = false;
};
