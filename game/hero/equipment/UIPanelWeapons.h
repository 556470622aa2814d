// The cards of all weapons of one rarity. While supplies hold none of that rarity yet, it only says at which rank they will.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/economy/types.h"
#include "game/hero/equipment/UIWeaponEquipment.h"

class SupplyDropConfiguration;

class UIPanelWeapons : public Component {
public:
    ::Rarity rarity{};
    Needed<Label> title, description;
    Needed<SceneObject> grid, lockedContent;
    Needed<Template> card;
    Usual<SupplyDropConfiguration> weaponSupply;
    TextWith<1> unloackAtLocalized;

    void Setup(UIWeaponEquipment::OnClick);
    void Refresh();
    UIWeaponEquipment* GetWeaponEquipment(WeaponSet) const;

    FIELDS(UIPanelWeapons, Component, rarity, title, description, grid, lockedContent, card, weaponSupply, unloackAtLocalized)

private:
    bool HasAny() const;
    void CheckLocked();

    std::vector<Ref<UIWeaponEquipment>> weaponEquipments;
};
