#include "game/level/run/LevelMultiplierManager.h"
#include "engine/data/Registry.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

REGISTER(LevelMultiplierManager);

void LevelMultiplierManager::Initialize() {
    if (std::exchange(isInitialized, true)) return;
    amountLevelMultiplier = std::max(0, save->Get("AmountLevelMultiplier", 0));
    if (onPurchaseLevelMultiplier) onPurchaseLevelMultiplier->Register(this, &LevelMultiplierManager::OnPurchase);
}

void LevelMultiplierManager::SetAmount(int to) {
    amountLevelMultiplier = to;
    save->Set("AmountLevelMultiplier", to);
}
void LevelMultiplierManager::GiveMultipliers(int amount) { SetAmount(amountLevelMultiplier + amount); }
void LevelMultiplierManager::UseMultiplier() {
    if (!MultiplierActive() || IsFree()) return;
    SetAmount(amountLevelMultiplier - 1);
    OnUse.Raise();
}

bool LevelMultiplierManager::IsFree() const { return IsVipRewardActive(freeWith); }
bool LevelMultiplierManager::WatchedLevelMultiplier() const { return save->Get("WatchedLevelMultiplier", false); }
void LevelMultiplierManager::SetWatchedLevelMultiplier(bool to) { save->Set("WatchedLevelMultiplier", to); }

bool LevelMultiplierManager::CanOffer() const {
    int level = GameBoxHelper::CurrentLevel();
    if (MultiplierActive() || level < levelStartToOffer) return false;
    return offerType == OfferType::Always || level % 5 == 0 || WatchedLevelMultiplier();
}
