#include "game/level/run/LevelMultiplierManager.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

REGISTER(LevelMultiplierManager);

void LevelMultiplierManager::Initialize() {
    if (std::exchange(isInitialized, true)) return;
    amountLevelMultiplier = std::max(0, save->Get("AmountLevelMultiplier", 0));
    if (onPurchaseLevelMultiplier) onPurchaseLevelMultiplier->Register(this, &LevelMultiplierManager::OnPurchase);
}

// ---- the award

/// Its panel lets coins fly, and the purse counts it when they arrive.
std::shared_ptr<OwedAward> LevelMultiplierManager::MakeAward(Currency currency, double plain) const {
    return std::make_shared<OwedAward>(plain, [=, self = Ref(this)](const OwedAward::Step& step) {
        GameBoxHelper::GetCurrency(currency)->Earn(step.amount, !step.isShown);
        GameBoxHelper::SendInfoEarn(currency, step.amount, self->placement, step.from == 0 ? self->plainDetail : self->multipliedDetail, "reward");
        return true;
    });
}

void LevelMultiplierManager::PayWin(Currency currency, double plain) {
    award = MakeAward(currency, plain);
    award->Multiply(1);
    if (MultipliesWins() && award->Multiply(Multiplier())) UseMultiplier();
}

/// One that comes after he has left the award does no more than fill the stock.
void LevelMultiplierManager::OnPurchase() {
    GiveMultipliers(amountMultipliers);
    if (award && award->IsOpen() && award->Multiply(Multiplier())) OnMultiplied.Raise();
}

// ---- the stock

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
