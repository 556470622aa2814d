/*
 * Moves an element from its place in the layout at creation, and slides it again when the banner
 * reports a change.
 */
#include "game/ads/AdjustScreen.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ads/core/AdLifecycleManager.h"

REGISTER(AdjustScreen);

Vector2 AdjustScreen::GetOffset() const {
    auto ads = AdLifecycleManager::Instance();
    bool hasBanner = ads && ads->IsBannerShown();
    // With the default offsets, the element sits 180 lower while no banner is shown, and in its
    // layout place otherwise.
    return offsetAndroid + (bannerConfig && !hasBanner ? offsetBanner : Vector2(0));
}

void AdjustScreen::OnCreate() {
    Element* element = Get<Element>();
    if (!element) return;
    // Kept before the first move, so that later offsets start from the layout and don't add up.
    originalAnchoredPosition = element->GetAnchoredPosition();
    element->SetAnchoredPosition(originalAnchoredPosition + GetOffset());
    auto ads = AdLifecycleManager::Instance();
    if (ads && bannerConfig) ads->OnBannerShown.Register(this, &AdjustScreen::Adjust);
}

// Uses real time, so the slide doesn't depend on the game's clock.
void AdjustScreen::Adjust() { ElementTween::Slide(*Get<Element>(), originalAnchoredPosition + GetOffset(), 0.25f, Clock::Real); }
