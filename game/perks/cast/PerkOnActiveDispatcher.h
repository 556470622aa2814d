// Makes fired perks happen: it listens to the equipped ones, and hands each to the caster of its PerkBehaviourSO. When the player
// leaves his perks to themselves, it fires each that is ready and has somebody near.
#pragma once
#include "engine/object/Component.h"
#include "game/core/Layers.h"
#include "game/perks/cast/PerkExecutionContext.h"


class PerkOnActiveDispatcher : public Component {
public:
    LayerMask enemyMask = LayerMask::Of(Layer::Enemy);
    bool enableAutoTrigger = true;    // perks may fire by themselves, if the player wants it
    float autoCheckInterval = 0.15f;  // battle seconds

    void TryExecute(Ref<PerkSO>);  // whatever state it is in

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
