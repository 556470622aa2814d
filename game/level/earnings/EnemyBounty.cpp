#include "game/level/earnings/EnemyBounty.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/view/camera/Camera.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/BattleBoard.h"

REGISTER(EnemyBounty);

void EnemyBounty::Pay(LargeValue award, DamageOrigin killer, bool isBoss) const {
    if (killer == DamageOrigin::Ally && PS_ALL_KLL_MON_BON) award *= PS_ALL_KLL_MON_BON->GetMultiplierPercentX();
    if (isBoss) {
        if (PS_BSS_MON_OBT && PS_BSS_MON_OBT->Active()) DropMoney(award * PS_BSS_MON_OBT->X(), 5);
        return;
    }
    DropMoney(award, 3);
    if (TheBattle().challengeMode->GetValue()) return;
    if (dollarEffects) dollarEffects->Restart();
    if (dollarIncomeEffects && incomeBoost && incomeBoost->Active()) dollarIncomeEffects->Restart();
}

void EnemyBounty::DropMoney(const LargeValue& award, int parts) const {
    constexpr Vector3 overHead{0, 2, 0};  // at its feet the money would lie over the hero's face
    Camera* camera = Camera::GetMain();
    Vector3 onScreen = camera ? camera->ToScreen(GetObject().GetPosition() + overHead) * Vector3(1, 1, 0) : Vector3(0);
    EarnConfig part{onScreen, award / parts, !TheBattle().challengeMode->GetValue()};
    for (int i = 0; i < parts; ++i) TheBattle().onEarn->Raise(part);
}
