#include "game/camp/model/CampBoost.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include <cmath>

REGISTER(CampBoost);

/// A saved boost that starts in the future was started under a wrong clock. The player has paid for it, so it starts now.
void CampBoost::Initialize() {
    save = TheCamp().campSave->Get<CampBoostSave>("Boost");
    save.Useds = std::clamp(save.Useds, 0, MaxUses);
    if (save.StartBoostString.empty()) return;
    save.StartBoosTime = TimeHelper::GetPastTime(save.StartBoostString);
    if (save.BoostOn && save.StartBoosTime < TimeHelper::GetTimeFromString(save.StartBoostString)) Begin(save.Useds);
}

void CampBoost::Save() { TheCamp().campSave->Set("Boost", save); }

/// Extends the running boost. If its time ran out meanwhile, for example during the video, a new one begins.
void CampBoost::StartBoost() {
    UpdateCampBoost();
    if (save.BoostOn) {
        ++save.Useds;
        Save();
        return onExtendedBoost.Raise();
    }
    CampSectionManager::SettleAll(true);  // before the new start time replaces the last boost's
    Begin(1);
    onStartBoost.Raise();
}

void CampBoost::Begin(int uses) {
    DateTime now = InternetTimeHelper::TimeNow();
    save = {TimeHelper::TimeFormatted(now), true, uses, now};
    Save();
}

void CampBoost::UpdateCampBoost() {
    if (!save.BoostOn || InternetTimeHelper::TimeNow() < GetEnd()) return;
    save.BoostOn = false;
    Save();
    onStopBoost.Raise();
}

int CampBoost::TotalBoostDuration() const { return save.Useds * BoostDuration; }
TimeSpan CampBoost::RemainingTime() const { return std::max(GetEnd() - InternetTimeHelper::TimeNow(), TimeSpan()); }

float CampBoost::GetAmountTimeWithBoost(DateTime startProduction, DateTime endProduction) const {
    DateTime upper = std::min(GetEnd(), endProduction), lower = std::max(startProduction, save.StartBoosTime);
    return upper < save.StartBoosTime ? 0 : float(std::trunc((upper - lower).TotalSeconds()));
}
