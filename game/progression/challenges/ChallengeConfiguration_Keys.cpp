#include "game/ads/rewards/RewardManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/economy/Reward.h"
#include "game/economy/Spend.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

int ChallengeConfiguration::KeysUsed() const { return Save->Get("UsedKeys", 0); }
int ChallengeConfiguration::StoreKey() const { return Save->Get("StoreKeys", 0); }
int ChallengeConfiguration::UsedRVs() const { return RewardManager::GetUsedRVs(RewardRequest); }
bool ChallengeConfiguration::InCooldown() const { return RewardManager::InCooldownEffect(RewardRequest); }

static double Coupons() { return GameBoxHelper::GetCurrency(Currency::Coupon)->Value(); }

UIStateChallenge ChallengeConfiguration::GetState() const {
    if (HasFreeKey() || StoreKey() > 0) return UIStateChallenge::Normal;
    return Coupons() > 0 || RewardManager::CanRequest(RewardRequest) ? UIStateChallenge::RV : UIStateChallenge::Off;
}

// ---- what it costs

std::string ChallengeConfiguration::GetEmoji() const { return GameBoxHelper::CreateEmoji(EnumName(Type), true); }

std::string ChallengeConfiguration::GetPriceText() const {
    std::string keys = fmt::format("{}/{}", StoreKey() + MaxKeys - KeysUsed(), MaxKeys);
    if (GetState() == UIStateChallenge::Normal) return GetEmoji() + keys;
    if (Coupons() > 0) return GameBoxHelper::CreateTextWithEmoji("CouponBig", freeLocalized.Get());
    if (!RewardManager::CanRequest(RewardRequest) && !InCooldown()) return keys;
    int limit = RewardManager::GetMaxRV(RewardRequest);
    return GameBoxHelper::CreateEmoji(InCooldown() ? "RVGrey" : "RV", InCooldown()) + fmt::format("{}/{}", std::max(limit - UsedRVs(), 0), limit);
}

// ---- the way in

static constexpr const char* paidForKey = "PaidFor";  // the last entry took more than a free key

void ChallengeConfiguration::BuyEnter(std::function<void()> afterCouponOrVideo) {
    if (HasFreeKey()) return UseKey(), StartChallenge(false);
    if (StoreKey() > 0) return UseStoreKey(), StartChallenge(true);
    auto enter = [self = Ref<ChallengeConfiguration>(this), after = std::move(afterCouponOrVideo)] {
        if (!self) return;
        self->StartChallenge(true);
        if (after) after();
    };
    if (SpendCoupon("popup_challenge", Utility::ToSnakeCase(EnumName(Type)))) return enter();
    if (RewardManager::CanRequest(RewardRequest)) RewardManager::RequestReward(RewardRequest, enter);
}

void ChallengeConfiguration::UseKey() {
    Save->Set("UsedKeys", KeysUsed() + 1);
}

void ChallengeConfiguration::UseStoreKey() {
    Save->Set("StoreKeys", StoreKey() - 1);
    OnUseKey.Raise(this);
}

void ChallengeConfiguration::StartChallenge(bool isPaidFor) {
    maxChallengeDifficultyBeforePlay = GetMaxDifficulty();
    Save->Set(paidForKey, isPaidFor);
    TheProgression().startChallenge->Raise(this);
}

// ---- keys that come

/// A new day may have brought all of them meanwhile: then what was paid for comes back as an extra one.
void ChallengeConfiguration::EarnKey() {
    if (KeysUsed() == 0 && Save->Get(paidForKey, false)) return EarnStoreKey(1);
    Save->Set("UsedKeys", std::clamp(KeysUsed() - 1, 0, MaxKeys));
}

void ChallengeConfiguration::EarnStoreKey(int amount) {
    Save->Set("StoreKeys", StoreKey() + amount);
    OnEarnKey.Raise(this, amount);
}

bool ChallengeConfiguration::LoadStartDateReward() {
    lastDailyKeyCollected = TimeHelper::KeepStartOfPeriod(*Save, "LastDailyCollected", TimeSpan::FromDays(1));
    return Save->HasKey("LastDailyCollected");
}

TimeSpan ChallengeConfiguration::TimeLeftToObtain() const {
    return TimeSpan::FromHours(24) - (InternetTimeHelper::TimeNow() - lastDailyKeyCollected);
}
bool ChallengeConfiguration::CheckCanObtain() const { return TimeLeftToObtain() <= TimeSpan{}; }

void ChallengeConfiguration::DailyEarnKey() {
    if (!LoadStartDateReward() || CheckCanObtain()) DailyReset();
}

void ChallengeConfiguration::DailyReset() {
    if (!IsLocked()) KV_AlertManager::AddAlert(ChallengesConfiguration::alert);
    lastDailyKeyCollected = InternetTimeHelper::TimeNow();
    Save->Set("LastDailyCollected", InternetTimeHelper::TimeNowString(), false);
    Save->Set("UsedKeys", 0);
}

/// Whoever pays without drops, such as a season that ends, tells of it himself.
static const RewardWay giveKeys(RewardType::ChallengeKey, [](const Reward& reward, const RewardDrops& drops) {
    for (auto& challenge : reward.challenges) challenge->EarnStoreKey(reward.Count());
    if (drops.amount > 0) UIPopupReward::Show("challenges.Keys"_text.Get(), reward.GetIcon());
});
