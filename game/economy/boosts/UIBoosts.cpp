#include "game/economy/boosts/UIBoosts.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/BoostsManager.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIBoostView);
REGISTER(UIBoosts);

void UIBoostView::Setup(const Ref<BoostSO>& shown) {
    boost = shown;
    icon->SetIcon(boost->Icon);
    for (auto* event : {&boost->OnStart, &boost->OnCompleted, &boost->OnLoad}) event->Register(this, &UIBoostView::Show);
    GetObject().SetActive(false);
    Show();
}

/// Shows the sign while its boost runs. The boost that started last comes first in the row.
void UIBoostView::Show() {
    if (std::exchange(isShown, boost->Active()) == boost->Active()) return;
    if (!isShown) return motion->PopOut();
    GetObject().MoveToBack();
    motion->PopIn();
}

void UIBoostView::OnFrame() {
    if (!isShown) return;
    fillBar->SetFill(1 - boost->Progress());
    float seconds = std::ceil(boost->TimeRemaining());
    if (std::exchange(shownSeconds, seconds) != seconds) timeText->SetText(Utility::ShortTime(double(seconds)));
}

void UIBoosts::OnFirstFrame() {
    if (auto* manager = TheWorld().Find<BoostsManager>()) boosts = manager->Boosts();
    for (auto& boost : boosts) boostView->Instantiate(contentViews.Get()).Get<UIBoostView>()->Setup(boost);
    TheRun().currentLevel->onChange.Register(this, &UIBoosts::ShowButton);
    CouponOrVideo::Watch({this, &UIBoosts::ShowButton});
    ShowButton();
}

void UIBoosts::ShowButton() {
    openButton->SetActive(std::ranges::any_of(boosts, [](auto& boost) { return !boost->Locked(); }));
    openButton->Get<Button>()->SetColour(CouponOrVideo().GetOffer() == CouponOrVideo::Offer::Coupons ? "Blue" : "Purple");
}
