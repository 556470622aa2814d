/*
 * Fills the list of legendary weapons and shows either the chosen one or the empty place. A tap in
 * the list only sets the shared variable wieldWeaponSelected; its change then calls ShowChoice, so
 * the card also follows a choice made elsewhere.
 */
#include "game/store/choice/UIWieldLegendary.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/store/StoreBoard.h"
#include "game/store/choice/UIWieldWeapon.h"

REGISTER(UIWieldLegendary);

void UIWieldLegendary::OnFirstFrame() {
    // The weapon is captured by value, because the loop variable is gone when the tap comes.
    for (WeaponSet weapon : WeaponManager::GetWeaponByRarity(Rarity::Legendary))
        templateWeapon->Instantiate(contentWeapons.Get()).Get<UIWieldWeapon>()->Setup(weapon, [this, weapon] {
            TheStore().wieldWeaponSelected->SetValue(weapon);
            CloseMenuSelect();
        });
    buttonMenuSelect->onClick.Register(this, &UIWieldLegendary::OpenMenuSelect);
    selectedWeapon->button->onClick.Register(this, &UIWieldLegendary::OpenMenuSelect);
    TheStore().wieldWeaponSelected->RegisterChange({this, &UIWieldLegendary::ShowChoice});
    // Shows a choice saved earlier, before any change is reported.
    ShowChoice();
}

void UIWieldLegendary::ShowChoice() {
    bool isChosen = TheStore().wieldWeaponSelected->IsSelected();
    buttonMenuSelect->GetObject().SetActive(!isChosen);
    selectedWeapon->GetObject().SetActive(isChosen);
    // Passes no onClick, so the handler that opens the list stays on the button.
    if (isChosen) selectedWeapon->Setup(TheStore().wieldWeaponSelected->GetValue());
}
