// Makes fired perks happen: listens to the equipped perks, and hands each one that is fired to the caster of its PerkBehaviourSO.
// If the player lets perks fire by themselves (PerksManagerSO::AutoOn), it also fires each that is ready and has an enemy near.
#pragma once
#include "engine/object/Component.h"
#include "game/core/Layers.h"
#include "game/perks/cast/PerkExecutionContext.h"


class PerkOnActiveDispatcher : public Component {
public:
    LayerMask enemyMask = LayerMask::Of(Layer::Enemy);
    bool enableAutoTrigger = true;    // perks may fire by themselves, if the player wants it
    float autoCheckInterval = 0.15f;  // battle seconds

    void TryExecute(Ref<PerkSO>);  // casts the perk, whatever its state

    FIELDS(PerkOnActiveDispatcher, Component, enemyMask, enableAutoTrigger, autoCheckInterval)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void Initialize();
    void OnSlotEquip(Ref<PerkSO>);
    void OnSlotUnequip(Ref<PerkSO>);
    void AutoTriggerScan(const PlayerController&);
    bool IsWanted(const PerkSO&, const PlayerController&) const;
    bool HasEnemyWithinTrigger(Vector3 origin, float radius) const;
    PerkExecutionContext MakeContext(const Ref<PerkSO>&) const;
    PlayerController* FindPlayer() const;

    float autoTimer = 0;
};
