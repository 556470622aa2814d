// A product that costs less for a while, once only. If nobody bought it, it may come back as the offer of the day.
#pragma once
#include "game/store/offers/TimedOffer.h"

class ExpiringDiscounts : public TimedOffer {
public:
    KV_Time TimeDicount;  // how long it lasts
    FIELDS(ExpiringDiscounts, TimedOffer, TimeDicount)
    void FindMistakes(Mistakes&) const;

protected:
    const char* GetSaveKey() const override { return "ExpiringDiscounts"; }
    const KV_Time& GetDuration() const override { return TimeDicount; }
};
