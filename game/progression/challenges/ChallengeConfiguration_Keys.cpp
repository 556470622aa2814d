#include "game/ads/rewards/RewardManager.h"
#include "game/core/library/Utility.h"
#include "game/core/time/Period.h"
#include "game/economy/Reward.h"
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

CouponOrVideo ChallengeConfiguration::GetEntryWithoutKey() const {
    return {.request = RewardRequest, .placement = "popup_challenge", .detail = Utility::ToSnakeCase(EnumName(Type))};
}

UIStateChallenge ChallengeConfiguration::GetState() const {
    if (HasFreeKey() || StoreKey() > 0) return UIStateChallenge::Normal;
    return GetEntryWithoutKey().CanTake() ? UIStateChallenge::RV : UIStateChallenge::Off;
}

// ---- what it costs

std::string ChallengeConfiguration::GetEmoji() const { return GameBoxHelper::CreateEmoji(EnumName(Type), true); }

std::string ChallengeConfiguration::GetPriceText() const {
    std::string keys = fmt::format("{}/{}", StoreKey() + MaxKeys - KeysUsed(), MaxKeys);
    if (GetState() == UIStateChallenge::Normal) return GetEmoji() + keys;
    CouponOrVideo::Offer offer = GetEntryWithoutKey().GetOffer();
    if (offer == CouponOrVideo::Offer::Coupons) return GameBoxHelper::CreateTextWithEmoji("CouponBig", freeLocalized.Get());
    if (offer != CouponOrVideo::Offer::Video && !InCooldown()) return keys;
    int limit = RewardManager::GetMaxRV(RewardRequest);
    return GameBoxHelper::CreateEmoji(InCooldown() ? "RVGrey" : "RV", InCooldown()) + fmt::format("{}/{}", std::max(limit - UsedRVs(), 0), limit);
}

// ---- entering

// Of the last entry: whether it cost more than a free key, and whether that was an extra key.
static constexpr const char *paidForKey = "PaidFor", *byExtraKeyKey = "ByExtraKey";

void ChallengeConfiguration::BuyEnter(std::function<void()> afterCouponOrVideo) {
    bool hasFreeKey = HasFreeKey(), hasExtraKey = StoreKey() > 0;
    Save->Set(byExtraKeyKey, !hasFreeKey && hasExtraKey);
    if (hasFreeKey) {
        UseKey();
        return StartChallenge(false);
    }
    if (hasExtraKey) {
        UseStoreKey();
        return StartChallenge(true);
    }
    GetEntryWithoutKey().Take([self = Ref<ChallengeConfiguration>(this), after = std::move(afterCouponOrVideo)] {
        if (!self) return;
        self->StartChallenge(true);
        if (after) after();
    });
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

// ---- earning keys

/// Gives back the key that the entry took: an extra one, which outlasts the day, or a free one. For a coupon or a video it gives a free
/// key, too, or an extra one if a new day has returned all free keys meanwhile.
void ChallengeConfiguration::EarnKey() {
    if (Save->Get(byExtraKeyKey, false) || (KeysUsed() == 0 && Save->Get(paidForKey, false))) return EarnStoreKey(1);
    Save->Set("UsedKeys", std::clamp(KeysUsed() - 1, 0, MaxKeys));
}

void ChallengeConfiguration::EarnStoreKey(int amount) {
    Save->Set("StoreKeys", StoreKey() + amount);
    OnEarnKey.Raise(this, amount);
}

Period ChallengeConfiguration::GetDay() const { return {*Save, "LastDailyCollected", Day::Own}; }
TimeSpan ChallengeConfiguration::TimeLeftToObtain() const { return GetDay().GetLeft(); }

void ChallengeConfiguration::DailyEarnKey() {
    if (GetDay().IsOver()) DailyReset();
}

void ChallengeConfiguration::DailyReset() {
    GetDay().Begin();
    Save->Set("UsedKeys", 0);
}

/// Shows a red dot for unused keys, and again for each day's new ones.
void ChallengeConfiguration::CallPlayer(const Mark& mark) const { mark(Alert + "/Challenge", IsLocked() ? 0 : CountKeys(), GetDay().GetStart().ticks); }

/// Rewards without drops show no popup here: whatever pays them, such as the end of a season, shows its own.
static const RewardWay giveKeys(RewardType::ChallengeKey, [](const Reward& reward, const RewardDrops& drops) {
    for (auto& challenge : reward.challenges) challenge->EarnStoreKey(reward.Count());
    if (drops.amount > 0) UIPopupReward::Show("challenges.Keys"_text.Get(), reward.GetIcon());
});
