// The interface by which the hero's code tells the allies beside him what he does. AlliesController, in game/allies, implements it: files of
// game/hero may not include that.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"

class EnemyTarget;

class Companions : public Component {
public:
    virtual void StartAttack(const Ref<EnemyTarget>&) = 0;
    virtual void ResetAllies() = 0;
    virtual void StopAllies() = 0;
    virtual void BackRun() = 0;             // run on beside him
    virtual void PoseWithHero() = 0;        // for the picture of a victory
    virtual void SetEscapeAllies() = 0;
    virtual void SetAllieSection(bool isOpen) = 0;
    virtual bool AreAllAlliesAttacking() const = 0;
    virtual LargeValue GetAlliesNormalDPS() const = 0;

    FIELDS(Companions, Component)
};
