// Leads the allies beside the hero, who tells it whatever he does. It stands on his object and puts a figure into each slot that
// the roster has filled; the formation itself is kept by AlliesManager.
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
    std::vector<Ref<SlotPosition>> slots;            // AllySave::SlotIndex counts in them
    Ref<SceneObject> campfire;                       // before them while the section is open
    std::vector<Ref<SceneObject>> attackPositions;   // where those stand who fight with their hands, before the hero
    std::vector<Ref<SceneObject>> posePositions;     // round the hero, seen from ahead: nobody covers him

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
    void RemoveAllyController(const Ref<AllyController>&);  // whoever takes his figure away says so first
    SlotPosition* FindFreeSlot() const;

    /// Enemies near the hero, looked up ten times a second for all allies together.
    struct NearEnemy {
        Ref<EnemyTarget> target;
        float fromHero;
    };
    const std::vector<NearEnemy>& GetNearEnemies() const { return nearEnemies; }
    Vector3 GetWayOutOfOthers(const AllyController&) const;  // those who strike throng, but nobody stands in another
    float GetRoomRound(const AllyController&) const;         // to the nearest of the others
    float GetStride() const { return stride; }  // how far the hero has come in this step
    int GetLooksRound() const { return looksRound; }  // another number for another look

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
