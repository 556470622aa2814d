// Lets tutorials find the cards of all weapons, in the order of WeaponManager::ProtagonistWeapons().
#pragma once
#include "engine/object/Component.h"

class TutorialReference;
class UIEquipments;

class CreateReferencesWeaponsEquipments : public Component {
public:
    Needed<UIEquipments> equipments;
    Needed<TutorialReference> reference;  // a list

    void LoadReferences();

    FIELDS(CreateReferencesWeaponsEquipments, Component, equipments, reference)
};
