#include "game/level/bank/BankDoor.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/bank/BankController.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/run/ChallengeLevel.h"

REGISTER(BankDoor);

void BankDoor::OnFirstFrame() { damageController->Register(this, &BankDoor::HitDamage); }

void BankDoor::OnEnable() {
    currentState = EnemyState::Idle;
    auto challenge = ChallengeLevel::Current();
    auto& strength = challenge && challenge->ObstacleBalancing ? *challenge->ObstacleBalancing : *health;
    strength.Initialize();  // each vault is as strong as its level, or its challenge's difficulty
    fullHealth = realHealth = strength.Value();
    damages = 0;
    healthBar = HealthBarsController::Give(GetObject(), HealthBarColor::Red, {0, 3.8f, 0}, 0.9f, false);
    if (healthBar) healthBar->Hide();
    TheBattle().levelProgress->SetValue(0);
}

void BankDoor::RemoveHealthBar() { HealthBarsController::TakeBack(healthBar, GetObject()); }

void BankDoor::HitDamage(const DamageInfo& hit) {
    if (TheRun().HasLevelEnded() || Died()) return;
    damages += hit.Damage();
    realHealth = std::max(LargeValue(0), fullHealth - damages);
    float left = float(realHealth / fullHealth);
    TheBattle().levelProgress->SetValue(1 - left);
    if (healthBar) {
        healthBar->Show();
        healthBar->SetBarValue(left);
    }
    bankController->Shudder(1 - left);
    KV_AudioHelper::Play(SFX_HitArmour);
    OnHit.Raise();
    if (realHealth <= 0) Break();
}

void BankDoor::Break() {
    TheBattle().forceFinishTime->Raise();
    currentState = EnemyState::Dead;
    OnDie.Raise();
    KV_AudioHelper::Play(SFX_VaultOpens);
    RemoveHealthBar();
    bankController->OnDestroyDoor();
}
