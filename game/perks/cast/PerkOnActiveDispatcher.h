// Makes fired perks happen: it listens to the equipped ones, and hands each to the caster of its PerkBehaviourSO. When the player
// leaves his perks to themselves, it fires one after another of those that are ready and have somebody near.
#pragma once
#include "engine/object/Component.h"
#include "game/core/Layers.h"
#include "game/perks/cast/PerkExecutionContext.h"


class PerkOnActiveDispatcher : public Component {
public:
    LayerMask enemyMask = LayerMask::Of(Layer::Enemy);
    float autoCheckInterval = 0.15f;                       // battle seconds
    float autoPauseSeconds = 6, autoPauseInDanger = 1.5f;  // from one that fires by itself to the next

    void TryExecute(Ref<PerkSO>);  // whatever state it is in

    FIELDS(PerkOnActiveDispatcher, Component, enemyMask, autoCheckInterval, autoPauseSeconds, autoPauseInDanger)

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

    float autoTimer = 0, sinceAuto = 999;
};
