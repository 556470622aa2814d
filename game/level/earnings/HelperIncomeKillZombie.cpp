#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/earnings/SkillMoney.h"

REGISTER(HelperIncomeKillZombie);

double HelperIncomeKillZombie::GetAmount(float multiplier) const { return totalIncomePerKill->RoadIncome(double(multiplier)); }
void HelperIncomeKillZombie::EarnMoney(float multiplier) const {
    if (auto money = GameBoxHelper::GetCurrency(Currency::Money)) money->Earn(GetAmount(multiplier));
}
std::string HelperIncomeKillZombie::GetValueString(float multiplier) const {
    return GameBoxHelper::GetEmoji(Currency::Money) + KV_KiloFormat::FormatNumberNoCase(GetAmount(multiplier));
}
