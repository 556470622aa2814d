// A product that is sold only for a while, once something has happened. The store shows its bundle as long as that.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"

class OneTimeOffer : public ConfigAsset {
public:
    KV_ObserverEvent<Ref<OneTimeOffer>> OnStartOffer, OnEndedOffer;

    virtual bool IsActive() const = 0;
    virtual bool EndedOffer() const = 0;
    virtual TimeSpan TimeLeft() const = 0;
    FIELDS(OneTimeOffer, ConfigAsset)
};
