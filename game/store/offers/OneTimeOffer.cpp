#include "game/store/offers/OneTimeOffer.h"
#include "engine/data/Registry.h"
#include "game/core/time/TimeHelper.h"
#include "game/store/products/IAPItemData.h"

REGISTER(OneTimeOffer);

static const TimeSpan pauseBetween = TimeSpan::FromDays(14);

void OneTimeOffer::Init() {
    TimedOffer::Init();
    if (EndedOffer() && !current->Purchased) RestartOneTimeOffer();
}

/// Begins the offer again, two weeks after its end. If EndedAt lies in the future, the device's clock ran ahead when it was
/// written; the pause still counts from that moment, or else turning the clock would bring the offer back at once.
void OneTimeOffer::RestartOneTimeOffer() {
    bool isDue = TimeHelper::RemainingTime(TimeHelper::GetTimeFromString(current->EndedAt), pauseBetween) <= TimeSpan();
    if (isDue && IAPItem->CanBuy()) Begin(*current);
}
