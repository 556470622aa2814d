#include "game/level/earnings/EarnManager.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/KnackData.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/BattleBoard.h"

REGISTER(EarnManager);

void EarnManager::OnFirstFrame() {
    if (!money) money = GameBoxHelper::GetCurrency(Currency::Money);
    TheBattle().onEarn->Register(this, &EarnManager::Earn);
}

double EarnManager::totalIncome() const {
    LargeValue income = TheHero().incomeMultiplier->GetValue();
    for (auto* skill : {&PS_INC_IMP, &PS_KLL_MON_BON})
        if (*skill) income *= (*skill)->GetMultiplierPercentX();
    if (TheBattle().feverActive->GetValue() && TheHero().equippedHero->View())
        if (auto* knack = FindKnack(TheHero().equippedHero->View()->Knacks, KnackType::ImprovedIncome)) income *= knack->Percent;
    return double(income);
}

void EarnManager::Earn(const EarnConfig& earned) {
    LargeValue income = earned.Value * totalIncome();
    if (incomeBoost && incomeBoost->Active()) income *= double(1 + incomeBoost->CurrentValue() / 100);
    double amount(income);
    if (earned.Collect) TheBattle().dropMoney->Raise({moneyDrops, earned.Position, amount});
    else if (money) money->Earn(amount);
    CheckDropIngots(earned.Position);
}

void EarnManager::CheckDropIngots(Vector3 position) {
    if (!PS_ING_DRP_OBT || !PS_ING_DRP_OBT->Active() || !Utility::Chance(PS_ING_DRP_OBT->X())) return;
    if (auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot)) ingots->SpawnDrop(PS_ING_DRP_OBT->Y(), position);
}
