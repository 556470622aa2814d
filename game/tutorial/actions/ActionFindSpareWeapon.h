// Publishes the card of the best weapon that the player owns and doesn't carry, so that the hand can point at it.
#pragma once
#include "game/tutorial/data/TutorialAction.h"

class TutorialReference;

class ActionFindSpareWeapon : public TutorialAction {
public:
    Usual<TutorialReference> spareWeaponCard;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionFindSpareWeapon, TutorialAction, spareWeaponCard)
};
