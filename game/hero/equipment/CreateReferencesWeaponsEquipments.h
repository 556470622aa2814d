// Publishes the cards of all weapons, in the order in which the hero's weapons are listed.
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
