#include "game/hero/equipment/CreateReferencesWeaponsEquipments.h"
#include "game/hero/equipment/UIEquipments.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(CreateReferencesWeaponsEquipments);

void CreateReferencesWeaponsEquipments::LoadReferences() {
    reference->ResetReferences();
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons())
        if (auto* card = equipments->GetWeaponEquipment(weapon)) reference->SetObject(&card->GetObject());
}
