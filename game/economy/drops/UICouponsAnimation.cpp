/*
 * Pays coupons and plays the chest that hands them over. Play pays, shows the content and starts
 * showAnimation, whose last step calls OnShow; after timeToSpawn real seconds SpawnCoupons starts
 * hideAnimation and the flying drops, and EndAnimation hides the content again.
 */
#include "game/economy/drops/UICouponsAnimation.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/motion/Skeleton.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UICouponsAnimation);

void UICouponsAnimation::OnFirstFrame() {
    showCoupons->Register(this, [this](int coupons) { Play(coupons); });
}

void UICouponsAnimation::Show() { content->SetActive(true); }
void UICouponsAnimation::Hide() { content->SetActive(false); }

/// Pays the coupons at once, so that they aren't lost if the game ends now. The wallet panel shows them when they fly to it.
void UICouponsAnimation::Play(int coupons) {
    // A count of 0 or less pays and reports nothing, yet the chest still plays.
    if (coupons > 0) {
        GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(coupons, false);
        GameBoxHelper::SendInfoEarn(Currency::Coupon, coupons, "quest", "coupon_chest", "reward");
    }
    Show();
    playing = true;
    if (skeletalFeedback) skeletalFeedback->Play("Idle");
    showAnimation->Play();
}

void UICouponsAnimation::OnShow() {
    if (skeletalFeedback) skeletalFeedback->Play("Open");
    After(this, timeToSpawn, Clock::Real, [this] { SpawnCoupons(); });
}

void UICouponsAnimation::SpawnCoupons() {
    hideAnimation->Play();
    // The drops carry 0, since the coupons were paid before; amountSpawnedCoupons sets only how
    // many fly.
    GameBoxHelper::GetCurrency(Currency::Coupon)->EarnInDrops(0, amountSpawnedCoupons, spawnPosition->GetPosition());
}

void UICouponsAnimation::EndAnimation() {
    playing = false;
    Hide();
}
