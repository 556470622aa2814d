// Chooses the advices for the lost panel (UIAdvices). It remembers which boosts, weapons and perks the player used in this level.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/pools/Singleton.h"

class AdviceSO;
class BoostSO;

class AdvicesManager : public Singleton<AdvicesManager> {
public:
    using Advices = std::vector<Ref<AdviceSO>>;
    static constexpr std::size_t most = 2;  // advices at a time

    Advices mainAdvices;    // those that fit come first, in their order
    Advices commonAdvices;  // those that fit fill the remaining places at random
    Usual<BoostSO> damageBoost;
    Usual<SharedBool> usedDamageBoost, usedFever, usedSecondWeapon, usedPerk;

    Advices Choose() const;

    FIELDS(AdvicesManager, Singleton, mainAdvices, commonAdvices, damageBoost, usedDamageBoost, usedFever, usedSecondWeapon, usedPerk)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelStart();
};
