// Everything that the player spends is told here once, and goes on to analytics as one event.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/analytics/types.h"

enum class Currency;

class SpendResourceInfoTrackSO : public ConfigAsset {
public:
    Event<SpendInfo> OnSpendResource;

    void Track(Currency, double amount, std::string reason, std::string placement, std::string placementDetail);

    FIELDS(SpendResourceInfoTrackSO, ConfigAsset)

protected:
    void OnDisable() override { OnSpendResource.Reset(); }
};
