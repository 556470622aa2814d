// The legendary weapon whose cards the player wants to buy, chosen in UIWieldLegendary. It is saved on the device.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/events/SharedCondition.h"
#include "game/hero/types.h"
#include "game/store/StoreBoard.h"

class WieldedWeapon : public SharedVariable<WeaponSet> {
public:
    bool IsSelected() const;
    void SetValue(WeaponSet, bool isForced = false) override;
    FIELDS(WieldedWeapon, SharedVariable<WeaponSet>)

protected:
    void OnEnable() override;
};

/// The condition for buying: the player has chosen a weapon.
class WeaponIsChosen : public SharedCondition {
public:
    bool Call() const override { return TheStore().wieldWeaponSelected->IsSelected(); }
    FIELDS(WeaponIsChosen, SharedCondition)
};
