#include "game/camp/screens/growth/UICampBoost.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/camp/model/CampBoost.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/UICouponOrVideo.h"

REGISTER(UICampBoost);

void UICampBoost::OnFirstFrame() {
    for (auto* event : {&campBoost->onStartBoost, &campBoost->onExtendedBoost, &campBoost->onStopBoost}) event->Register(this, &UICampBoost::UpdateVisual);
    button->Setup([boost = Ref<CampBoost>(campBoost)] { boost->StartBoost(); });
    campBoost->UpdateCampBoost();
    UpdateVisual();
}

void UICampBoost::UpdateVisual() {
    int left = campBoost->MaxUses - campBoost->VisualUseds();
    rvUseText->SetText(fmt::format("{}/{}", left, campBoost->MaxUses));
    button->SetUseful(left > 0);
    contentBar->SetActive(campBoost->BoostActive());
    UpdateTime();
}

void UICampBoost::OnFrame() {
    if (!campBoost->BoostActive() || (cont += Time::UnscaledDelta()) < 0.5f) return;
    UpdateTime();
}

void UICampBoost::UpdateTime() {
    cont = 0;
    TimeSpan remaining = campBoost->RemainingTime();
    std::string lasts = campBoost->BoostActive() ? Utility::ShortTime(remaining.TotalSeconds())
                                                 : GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(campBoost->BoostDuration));
    progressText->SetText(fmt::format("×{} · {}", campBoost->ProductionMultiplier, lasts));
    fill->SetFill(float(remaining.TotalMinutes()) / float(std::max(campBoost->TotalBoostDuration(), 1)));
}
