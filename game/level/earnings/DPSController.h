// Keeps the damage per second that the player sees, and its average over the level. UITapFever writes it on the fever bar.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/HeroShared.h"

class BoostSO;
class PlayerController;

class DPSController : public Component {
public:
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

    FIELDS(DPSController, Component, damageBoost, alliesDamageBoost, protagonist, currentDPS, avarageDPS, tapFeverActive,
           weaponData, onModifyAllies, onChangeAttackValues, onSwitchWeapon, onLevelStart)
    OPERATIONS(DPSController, CalcDPS)

protected:
    void OnFirstFrame() override;

private:
    Ref<PlayerController> playerController;
    std::vector<LargeValue> levelDPS;  // one for each time that it was worked out
};
