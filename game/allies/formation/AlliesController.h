// Leads the allies beside the hero, who tells it whatever he does. Nobody can be recruited yet: the formation is empty.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"

class EnemyTarget;

class AlliesController : public Component {
public:
    void StartAttack(const Ref<EnemyTarget>&) {}
    void StopAttack() {}
    void KeepRunningAttack() {}   // they run on with him until each has a target in reach
    void ResetAllies() {}
    void StopAllies() {}
    void BackRun() {}
    void SetEscapeAllies() {}
    void SetAllieSection(bool isOpen) { (void)isOpen; }
    bool AreAllAlliesAttacking() const { return true; }
    LargeValue GetAlliesNormalDPS() const { return 0; }

    FIELDS(AlliesController, Component)
};
