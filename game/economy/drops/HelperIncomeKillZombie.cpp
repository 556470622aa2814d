/*
 * Values a number of zombie kills in money, for paying out or for display. Both go through
 * GetAmount, so the text and the payment follow the same rule: the present level's own award if it
 * overrides the configs and has an entry for the common undead, otherwise the award in enemyStats.
 */
#include "game/economy/drops/HelperIncomeKillZombie.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/enemies/EnemyStats.h"
#include "game/level/run/LevelManager.h"

REGISTER(HelperIncomeKillZombie);

static Ref<LevelConfiguration> FindPresentLevel() {
    return LevelManager::HasInstance() ? LevelManager::Instance()->CurrentLevel() : nullptr;
}

bool HelperIncomeKillZombie::Override() const {
    auto level = FindPresentLevel();
    return level && level->OverrideConfigs;
}

/// The level's flat award counts even where its switch is off.
LargeValue HelperIncomeKillZombie::StatAward() const {
    // Override has already made sure that there is a level, so the second lookup is used without a
    // test.
    if (Override())
        if (auto* own = FindPresentLevel()->Configs.GetNewEnemyConfig(EnemyType::Common, EnemyClass::Undead)) return own->AwardEnemy;
    return enemyStats->MoneyAward->Value();
}

// An award of 12 with a multiplier of 500 gives 6000.
double HelperIncomeKillZombie::GetAmount(float multiplier) const { return double(StatAward() * multiplier); }
void HelperIncomeKillZombie::EarnMoney(float multiplier) const {
    if (auto money = GameBoxHelper::GetCurrency(Currency::Money)) money->Earn(GetAmount(multiplier));
}
std::string HelperIncomeKillZombie::GetValueString(float multiplier) const {
    return GameBoxHelper::GetEmoji(Currency::Money) + KV_KiloFormat::FormatNumberNoCase(GetAmount(multiplier));
}
