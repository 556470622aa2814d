#include "game/hero/battle/DPSController.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"

REGISTER(DPSController);

void DPSController::OnFirstFrame() {
    TheRun().onLevelStart->Register(this, &DPSController::OnLevelStart);
    for (auto* change : {&TheBattle().onModifyAllies, &TheHero().onChangeAttackValues, &TheHero().onSwitchWeapon})
        (*change)->Register(this, &DPSController::CalcDPS);
    for (auto* boost : {&damageBoost, &alliesDamageBoost})
        if (*boost) {
            (*boost)->OnStart.Register(this, &DPSController::CalcDPS);
            (*boost)->OnCompleted.Register(this, &DPSController::CalcDPS);
        }
    TheBattle().feverActive->onChange.Register(this, &DPSController::CalcDPS);
    TheHero().equippedWeapon->onChange.Register(this, &DPSController::CalcDPS);
    WeaponManager::OnUpgradeWeapon().Register(this, &DPSController::CalcDPS);
    UpgradeManager::RegisterOnUpgradeAction(UpgradeType::Attack, this, &DPSController::CalcDPS);
    CalcDPS();
}

void DPSController::CalcDPS() {
    auto hero = TheBattle().protagonist->GetValue();
    if (!hero) return;
    if (!playerController) playerController = hero->Get<PlayerController>();
    if (!playerController) return;
    LargeValue dps = playerController->attack->GetTotalDPSAttack();
    TheBattle().currentDPS->SetValue(dps);
    levelDPS.push_back(dps);
    SetAverageDPS();
}

/// Begins the average anew. The hero may also have learnt something since the last level.
void DPSController::OnLevelStart() {
    levelDPS.clear();
    CalcDPS();
}

void DPSController::SetAverageDPS() {
    if (levelDPS.empty()) return;
    LargeValue sum = 0;
    for (auto& dps : levelDPS) sum += dps;
    averageDPS->SetValue(int(sum / double(levelDPS.size())));  // kept within an int, however late the level
}
