#include "game/perks/manager/PerksManager.h"
#include "game/level/speed/GameSpeed.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(PerksManager);

void PerksManager::OnFirstFrame() {
    perksManagerSO->Initialize();
    onLevelStart->Register(this, &PerksManager::ReadyAll);
}

void PerksManager::OnFrame() {
    for (auto& slot : perksManagerSO->perkSlots)
        if (slot && slot->IsOccuped()) slot->EquipedPerk()->PerkUpdate(gameSpeed->GetValue());
}

void PerksManager::ReadyAll() {
    for (auto& slot : perksManagerSO->perkSlots)
        if (slot && slot->IsOccuped()) slot->EquipedPerk()->ResetCooldown();
}
