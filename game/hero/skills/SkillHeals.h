// The passive skills that heal the hero. His components tell each of these assets what happens; X and Y are the two numbers of its skill.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/PassiveSkillValues.h"

class PlayerController;

/// Bonuses that raise all of these heals, in percent.
class HealIncrease : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_ALL_HEA_INR;      // X
    Usual<PassiveSkillValues> PS_BLW_ALL_HEA_INR;  // Y while he has less than X percent of his health

    LargeValue Apply(const LargeValue& base, float percentHealth) const;
    FIELDS(HealIncrease, ConfigAsset, PS_ALL_HEA_INR, PS_BLW_ALL_HEA_INR)
};

/// Every X attacks: Y percent of his health, times his weapon's multiplier.
class AfterXAttacksHeal : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_ATK_TIM_HEA;
    Usual<HealIncrease> healIncrease;

    bool Active() const { return PS_ATK_TIM_HEA->Active(); }
    void Attack(const LargeValue& health, const LargeValue& totalHealth, float weaponMultiplier);
    void ResetPassiveSkill() { contAttack = 0; }
    template <class T, class Does> void Register(T* receiver, Does does) { heal.Register(receiver, does); }

    FIELDS(AfterXAttacksHeal, ConfigAsset, PS_ATK_TIM_HEA, healIncrease)

private:
    Event<LargeValue> heal;
    int contAttack = 0;
};

/// Once a second while he has less than X percent: Y percent of his health.
class BelowXGainYHP : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_BLW_HLT_REG_OBT;
    Usual<HealIncrease> healIncrease;

    bool Active() const { return PS_BLW_HLT_REG_OBT->Active(); }
    void CheckPassiveSkill(const LargeValue& totalHealth, const LargeValue& health);  // every frame
    template <class T, class Does> void Register(T* receiver, Does does) { onHeal.Register(receiver, does); }

    FIELDS(BelowXGainYHP, ConfigAsset, PS_BLW_HLT_REG_OBT, healIncrease)

private:
    Event<LargeValue> onHeal;
    float cont = 1;
};

/// Every X enemies that he kills: Y percent of his health, times his weapon's multiplier.
class KillXTimesToHeal : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_KLL_TIM_HEA;
    Usual<HealIncrease> healIncrease;

    void SetPlayerController(const Ref<PlayerController>&);
    void ResetCounter() { counter = 0; }

    FIELDS(KillXTimesToHeal, ConfigAsset, PS_KLL_TIM_HEA, healIncrease)

private:
    void OnKillZombie();

    Ref<PlayerController> playerController;
    int counter = 0;
};

/// X percent of his health every RegenerateTime seconds.
class Regeneration : public ConfigAsset {
public:
    float RegenerateTime = 1;
    Usual<PassiveSkillValues> PS_HLT_REG_OBT;
    Usual<HealIncrease> healIncrease;

    bool On() const { return PS_HLT_REG_OBT->Active(); }
    bool CanRegenerate();  // every frame
    LargeValue GetRegenerateValue(const LargeValue& health, const LargeValue& totalHealth) const;
    void ResetCounter() { counter = 0; }

    FIELDS(Regeneration, ConfigAsset, RegenerateTime, PS_HLT_REG_OBT, healIncrease)

private:
    float counter = 0;
};
