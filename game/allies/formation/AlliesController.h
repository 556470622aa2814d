// Leads the allies beside the hero in battle: tells them what the hero does, and gives each ally in the formation its figure. It is a
// component of the hero's object. Which ally has which slot is kept by the AlliesManager.
#pragma once
#include "engine/time/Interval.h"
#include "game/allies/types.h"
#include "game/hero/battle/Companions.h"

class AlliesManager;
class AllyController;
class EnemyTarget;
class SlotPosition;

class AlliesController : public Companions {
public:
    std::vector<Ref<SlotPosition>> slots;            // AllySave::SlotIndex is an index into them
    Ref<SceneObject> campfire;                       // shown in front of the allies while their section is open
    std::vector<Ref<SceneObject>> attackPositions;   // in front of the hero: where melee allies stand in a fight
    std::vector<Ref<SceneObject>> posePositions;     // round the hero, for a picture from the front: nobody covers him

    // ---- what the hero does
    void StartAttack(const Ref<EnemyTarget>&) override;
    void ResetAllies() override;
    void StopAllies() override;
    void BackRun() override;
    void PoseWithHero() override;
    void SetEscapeAllies() override;
    void SetAllieSection(bool isOpen) override;
    bool AreAllAlliesAttacking() const override;
    LargeValue GetAlliesNormalDPS() const override;

    // ---- who is there
    const std::vector<Ref<AllyController>>& GetAllies() const { return allies; }
    Ref<AllyController> GetAllyControllerBySave(const SavedAlly&) const;
    void RemoveAllyController(const Ref<AllyController>&);  // call it before the figure is destroyed by others
    SlotPosition* FindFreeSlot() const;

    /// Enemies near the hero, looked up ten times a second for all allies together.
    struct NearEnemy {
        Ref<EnemyTarget> target;
        float fromHero;
    };
    const std::vector<NearEnemy>& GetNearEnemies() const { return nearEnemies; }
    Vector3 GetWayOutOfOthers(const AllyController&) const;  // away from those that are too near; 0 if nobody is
    float GetRoomRound(const AllyController&) const;         // distance to the nearest other ally
    float GetStride() const { return stride; }  // how far the hero has moved ahead in this physics step
    int GetLooksRound() const { return looksRound; }  // changes whenever GetNearEnemies() does

    FIELDS(AlliesController, Companions, slots, campfire, attackPositions, posePositions)

protected:
    void OnFirstFrame() override;
    void OnStep() override;
    int GetOrder() const override { return -10; }  // after the hero, before his allies

private:
    using Added = std::function<void(AllyController&)>;
    void Populate();
    void AddAllyInSlot(const SavedAlly&, Added);
    void Place(const SavedAlly&, SceneObject& figure, const Added&);
    void Remove(const SavedAlly&);
    void Welcome(AllyController&);
    void LookRound();
    void CheerGiantsFall();
    template <class Act> void EachAlly(Act) const;

    std::vector<Ref<AllyController>> allies;
    Ref<EnemyTarget> lastTarget;
    std::vector<NearEnemy> nearEnemies;
    int looksRound = 0;
    float before = 0, stride = 0;
    Interval look{0.1f};
};
