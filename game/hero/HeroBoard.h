// TheHero(): the variables and events that the whole game shares about the hero: who he is, how strong he is, and which weapon he holds.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/HeroShared.h"

class HeroBoard : public ConfigAsset {
public:
    Usual<HeroDataValueList> heroes;
    Usual<SharedInt> currentHero;               // index in `heroes` of the hero who plays
    Usual<HeroDataVariable> equippedHero;
    Usual<HeroDataVariable> heroToTrain;        // the hero whom the training page shows when it opens next
    Usual<WeaponDataVariable> equippedWeapon;   // the weapon in his hand
    Usual<SharedBool> changedWeaponButton;      // the player has just swapped weapons by the battle's button
    Usual<SharedVoidEvent> onSwitchWeapon;
    Usual<SharedLargeValue> heroHealth, heroDamage, incomeMultiplier;  // without what skills and weapons add
    Usual<SharedVoidEvent> onChangeAttackValues;
    Usual<SharedInt> amountTrained;             // training levels finished, of all heroes together
    Usual<SharedVoidEvent> onStartLongerTraining;  // a training of six hours or more begins: a moment to offer notifications

    FIELDS(HeroBoard, ConfigAsset, heroes, currentHero, equippedHero, heroToTrain, equippedWeapon, changedWeaponButton, onSwitchWeapon,
           heroHealth, heroDamage, incomeMultiplier, onChangeAttackValues, amountTrained, onStartLongerTraining)
};
const HeroBoard& TheHero();
