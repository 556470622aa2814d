/*
 * Turns one payment in a currency into a SpendInfo event.
 */
#include "game/analytics/tracking/SpendResourceInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "game/analytics/tracking/EarnResourceInfoTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/economy/types.h"

REGISTER(SpendResourceInfoTrackSO);

void SpendResourceInfoTrackSO::Track(Currency currency, double amount, std::string reason, std::string placement,
                                     std::string placementDetail) {
    // The amount goes through the same FormatAmount as earnings, so both are written alike and
    // without an exponent.
    OnSpendResource.Raise({"currency", Utility::ToSnakeCase(EnumName(currency)), EarnResourceInfoTrackSO::FormatAmount(amount),
                           std::move(reason), std::move(placement), std::move(placementDetail)});
}
