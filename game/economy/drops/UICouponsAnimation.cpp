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
    if (showAnimationCoupons) showAnimationCoupons->Register(this, [this](int coupons) { Play(coupons); });
}

void UICouponsAnimation::Show() { content->SetActive(true); }
void UICouponsAnimation::Hide() { content->SetActive(false); }

void UICouponsAnimation::Play(int coupons) {
    Show();
    amount = coupons;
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
    if (auto wallet = GameBoxHelper::GetCurrency(Currency::Coupon))
        wallet->EarnInDrops(amount, amountSpawnedCoupons, spawnPosition->GetPosition());
}

void UICouponsAnimation::EndAnimation() {
    playing = false;
    Hide();
}
