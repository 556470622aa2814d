#include "game/camp/screens/growth/UICampBoost.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampBoost.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/core/economy/KV_Currency.h"

REGISTER(UICampBoost);

void UICampBoost::OnFirstFrame() {
    auto& boost = *TheCamp().campBoost;
    for (auto* event : {&boost.onStartBoost, &boost.onExtendedBoost, &boost.onStopBoost}) event->Register(this, &UICampBoost::UpdateVisual);
    GameBoxHelper::GetCurrency(Currency::Coupon)->AmountChangedEvent.Register(this, &UICampBoost::UpdateVisual);
    if (RewardManager::HasInstance())
        for (auto* change : {&RewardManager::Instance()->OnStartGlobalCooldown, &RewardManager::Instance()->OnStopGlobalCooldown}) change->Register(this, &UICampBoost::UpdateVisual);
    button->Setup([] { TheCamp().campBoost->StartBoost(); });
    boost.UpdateCampBoost();
    UpdateVisual();
}

/// Nothing is offered while no video comes and nobody has a coupon for it, nor while nobody works who would be faster.
void UICampBoost::UpdateVisual() {
    auto& boost = *TheCamp().campBoost;
    int left = boost.MaxUses - boost.VisualUseds();
    rvUseText->SetText(fmt::format("{}/{}", left, boost.MaxUses));
    bool isAnybodyFaster = std::ranges::any_of(CampSectionManager::Instance()->Buildings(), [](auto& building) { return building->AffectedByBoost && building->State() == BuildingState::Producing; });
    button->SetUseful(left > 0 && isAnybodyFaster, isAnybodyFaster ? "" : "camp.NobodyHere"_text.Get());
    GetObject().SetActive(boost.BoostActive() || !RewardManager::InGlobalCooldown() || GameBoxHelper::GetCurrency(Currency::Coupon)->Value() > 0);
    contentBar->SetActive(boost.BoostActive());
    UpdateTime();
}

void UICampBoost::OnFrame() {
    if (cont.IsDue()) UpdateVisual();
}

void UICampBoost::UpdateTime() {
    auto& boost = *TheCamp().campBoost;
    cont.Restart();
    TimeSpan remaining = boost.RemainingTime();
    std::string lasts = boost.BoostActive() ? Utility::ShortTime(remaining.TotalSeconds())
                                            : GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(boost.BoostDuration));
    progressText->SetText(fmt::format("×{} · {}", boost.ProductionMultiplier, lasts));
    fill->SetFill(float(remaining.TotalMinutes()) / float(std::max(boost.TotalBoostDuration(), 1)));
}
