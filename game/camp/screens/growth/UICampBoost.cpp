/*
 * Shows the camp's boost and starts it on a tap. The boost's events, the watch on coupons and
 * videos, and a repeating interval all lead to UpdateVisual, which reads the model afresh and ends
 * with UpdateTime. The texts, the button and the bar therefore come from one pass, and nothing but
 * the interval is stored here. GetHindrance and GetGain both rest on Gains, so they agree on which
 * buildings count.
 */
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
#include <cmath>

REGISTER(UICampBoost);

void UICampBoost::OnFirstFrame() {
    auto& boost = *TheCamp().campBoost;
    for (auto* event : {&boost.onStartBoost, &boost.onExtendedBoost, &boost.onStopBoost}) event->Register(this, &UICampBoost::UpdateVisual);
    CouponOrVideo::Watch({this, &UICampBoost::UpdateVisual});
    button->Setup([] { TheCamp().campBoost->StartBoost(); });
    boost.UpdateCampBoost();
    UpdateVisual();
}

// A full building still passes. GetHindrance asks for room separately, while GetGain averages full
// buildings too.
static bool Gains(const Ref<BuildingData>& building) { return building->AffectedByBoost && building->State() == BuildingState::Producing; }

/// Why a boost would bring nothing now; empty if it would.
static std::string GetHindrance() {
    auto hasRoom = [](auto& building) { return Gains(building) && !building->Full(); };
    auto& buildings = CampSectionManager::Instance()->Buildings();
    // One producing building with room is enough for an empty answer. Otherwise the text tells
    // apart buildings that would gain but are full from no such building at all, which is also the
    // answer for an empty list.
    if (std::ranges::any_of(buildings, hasRoom)) return "";
    return std::ranges::any_of(buildings, Gains) ? "camp.StoragesFull"_text.Get() : "camp.NobodyHere"_text.Get();
}

/// What a boost adds now, in percent, as the average of all producing buildings: the more other bonuses add, the less it is.
static int GetGain() {
    float sum = 0;
    int count = 0;
    for (auto& building : CampSectionManager::Instance()->Buildings())
        if (Gains(building)) {
            sum += building->GetBoostGain();
            ++count;
        }
    // The gains are fractions: 0.8 and 0.5 average 0.65, shown as 65. Without a producing building
    // there is nothing to divide by, so the plain multiplier serves: 2 would give 100.
    return count > 0 ? int(std::round(sum / float(count) * 100)) : (TheCamp().campBoost->ProductionMultiplier - 1) * 100;
}

/// Offers no boost while there is neither a video nor a coupon, nor while it would bring nothing.
void UICampBoost::UpdateVisual() {
    auto& boost = *TheCamp().campBoost;
    // With 4 uses at most and 1 used, 3 are left and the text is "3/4".
    int left = boost.MaxUses - boost.VisualUseds();
    rvUseText->SetText(fmt::format("{}/{}", left, boost.MaxUses));
    std::string hindrance = GetHindrance();
    button->SetUseful(left > 0 && hindrance.empty(), hindrance);
    // A running boost keeps the button in view, even when no new one could be taken.
    GetObject().SetActive(boost.BoostActive() || !RewardManager::InGlobalCooldown() || button->CanTake());
    contentBar->SetActive(boost.BoostActive());
    UpdateTime();
}

void UICampBoost::OnFrame() {
    if (cont.IsDue()) UpdateVisual();
}

void UICampBoost::UpdateTime() {
    auto& boost = *TheCamp().campBoost;
    // Each refresh starts the interval anew, so one caused by an event also puts off the next
    // regular one.
    cont.Restart();
    TimeSpan remaining = boost.RemainingTime();
    // The time left while the boost runs, otherwise the whole time that a start would bring.
    std::string lasts = boost.BoostActive() ? Utility::ShortTime(remaining.TotalSeconds())
                                            : GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(boost.BoostDuration));
    progressText->SetText(fmt::format("+{}% · {}", GetGain(), lasts));
    // The divisor is at least 1, so a total of 0 minutes can't divide by zero. With 15 of 60
    // minutes left, the bar is a quarter full.
    fill->SetFill(float(remaining.TotalMinutes()) / float(std::max(boost.TotalBoostDuration(), 1)));
}
