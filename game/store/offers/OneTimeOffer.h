// A product that is sold only for a while, after something has happened. The store shows its bundle for as long. If nobody bought
// it, it comes back two weeks after its end, at the next start of the game.
#pragma once
#include "game/store/offers/TimedOffer.h"

class OneTimeOffer : public TimedOffer {
public:
    KV_Time AvailabilityTimer;  // how long it lasts
    void Init() override;
    FIELDS(OneTimeOffer, TimedOffer, AvailabilityTimer)

protected:
    const char* GetSaveKey() const override { return "OneTimeOffers"; }
    const KV_Time& GetDuration() const override { return AvailabilityTimer; }

private:
    void RestartOneTimeOffer();
};
