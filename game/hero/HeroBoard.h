// TheHero(): who the hero is, how strong he is and what he carries, for everybody.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/HeroShared.h"

class HeroBoard : public ConfigAsset {
public:
    Usual<HeroDataValueList> heroes;
    Usual<SharedInt> currentHero;               // his place among them
    Usual<HeroDataVariable> equippedHero;
    Usual<HeroDataVariable> heroToTrain;        // whom another page has asked for
    Usual<WeaponDataVariable> equippedWeapon;   // in his hand
    Usual<SharedBool> changedWeaponButton;      // he changes it by the button of the battle
    Usual<SharedVoidEvent> onSwitchWeapon;
    Usual<SharedLargeValue> heroHealth, heroDamage, incomeMultiplier;  // without what skills and weapons add
    Usual<SharedVoidEvent> onChangeAttackValues;
    Usual<SharedInt> amountTrained;             // levels that all heroes have finished
    Usual<SharedVoidEvent> onStartLongerTraining;  // who begins one of six hours may want to be told of its end

    FIELDS(HeroBoard, ConfigAsset, heroes, currentHero, equippedHero, heroToTrain, equippedWeapon, changedWeaponButton, onSwitchWeapon,
           heroHealth, heroDamage, incomeMultiplier, onChangeAttackValues, amountTrained, onStartLongerTraining)
};
const HeroBoard& TheHero();
