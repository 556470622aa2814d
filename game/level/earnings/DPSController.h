// Keeps the damage per second that the player sees, and its average over the level.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/weapons/WeaponData.h"

class BoostSO;
class PlayerController;
class UITapFever;

class DPSController : public Component {
public:
    Needed<UITapFever> uITapFever;  // it writes the figure
    Usual<BoostSO> damageBoost, alliesDamageBoost;
    Usual<SharedSceneObject> protagonist;
    Usual<SharedLargeValue> currentDPS;
    Usual<SharedInt> avarageDPS{"AverageDPS"};
    Usual<SharedBool> tapFeverActive{"FeverActive"};
    Usual<WeaponDataVariable> weaponData{"EquippedWeapon"};
    Usual<SharedVoidEvent> onModifyAllies, onChangeAttackValues, onSwitchWeapon, onLevelStart;

    void CalcDPS();
    void OnLevelStart();     // begins the average anew
    void SetAvarageDPS();

    FIELDS(DPSController, Component, uITapFever, damageBoost, alliesDamageBoost, protagonist, currentDPS, avarageDPS, tapFeverActive,
           weaponData, onModifyAllies, onChangeAttackValues, onSwitchWeapon, onLevelStart)
    OPERATIONS(DPSController, CalcDPS)

protected:
    void OnFirstFrame() override;

private:
    Ref<PlayerController> playerController;
    std::vector<LargeValue> levelDPS;  // one for each time that it was worked out
};
