#include "game/level/earnings/SkillMoney.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/LevelManager.h"

REGISTER(TotalIncomePerKill);
REGISTER(AttackXTimesEarnMoney);
REGISTER(DuringFeverObtainMoneyPerAttack);
REGISTER(TapsMoneyAward);

double TotalIncomePerKill::Count(const ::EnemyStats& stats, double kills) const {
    auto level = LevelManager::HasInstance() ? LevelManager::Instance()->CurrentLevel() : nullptr;
    const NewEnemyConfig* own = level && level->OverrideConfigs ? level->Configs.GetNewEnemyConfig(EnemyType::Common, EnemyClass::Undead) : nullptr;
    LargeValue award = own && own->OverrideAward ? LargeValue(own->AwardEnemy) : stats.MoneyAward->Value();
    return double(award * TheHero().incomeMultiplier->GetValue() * PS_INC_IMP->GetMultiplierPercentX() * PS_KLL_MON_BON->GetMultiplierPercentX() * kills);
}

double TotalIncomePerKill::RoadIncome(double kills) const { return Count(*EnemyStats, kills); }
double TotalIncomePerKill::TotalIncome(double kills) const {
    auto challenge = ChallengeLevel::Current();
    return Count(challenge && challenge->CommonEnemyBalancing ? *challenge->CommonEnemyBalancing : *EnemyStats, kills);
}

static void EarnKills(const TotalIncomePerKill& kill, double amount) {
    if (auto money = GameBoxHelper::GetCurrency(Currency::Money)) money->Earn(kill.TotalIncome(amount));
}

void AttackXTimesEarnMoney::Attack(float weaponMultiplier) {
    if (PS_ATK_TIM_MON->IsDue(contAttack)) EarnKills(*totalIncomePerKill, PS_ATK_TIM_MON->GetPercentY() * weaponMultiplier);
}

void DuringFeverObtainMoneyPerAttack::Attack(float weaponMultiplier) {
    if (PS_FVR_MON_PER_ATK->Active() && TheBattle().feverActive->GetValue())
        EarnKills(*totalIncomePerKill, PS_FVR_MON_PER_ATK->GetPercentX() * weaponMultiplier);
}

/// With an X of 2.5 every third tap pays.
void TapsMoneyAward::Tap(Vector3 position) {
    if (!PS_TAP_MON->Active() || !TheRun().IsPlaying() || float(++contTaps) < PS_TAP_MON->X()) return;
    contTaps = 0;
    EarnMoney(position);
}

void TapsMoneyAward::EarnMoney(Vector3 position) {
    EarnKills(*totalIncomePerKill, 1);
    if (auto money = GameBoxHelper::GetCurrency(Currency::Money))
        for (int i = 0; i < 5; ++i) money->SpawnDrop(0, position);  // worth nothing: they only show the payment
}
