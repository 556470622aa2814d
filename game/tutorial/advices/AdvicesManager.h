// Knows the advices and which of them fit: it remembers what the player made use of in this level. The lost panel asks it.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/pools/Singleton.h"

class AdviceSO;
class BoostSO;

class AdvicesManager : public Singleton<AdvicesManager> {
public:
    using Advices = std::vector<Ref<AdviceSO>>;
    static constexpr std::size_t most = 2;

    Advices mainAdvices;    // the first that fit, in their order
    Advices commonAdvices;  // by lot, where there is room left
    Usual<BoostSO> damageBoost;
    Usual<SharedBool> usedDamageBoost, usedFever, usedSecondWeapon, usedPerk;

    Advices Choose() const;

    FIELDS(AdvicesManager, Singleton, mainAdvices, commonAdvices, damageBoost, usedDamageBoost, usedFever, usedSecondWeapon, usedPerk)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelStart();
};
