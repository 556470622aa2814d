// Tracks everything that the player spends: each expense is reported here once, and goes on to analytics as one event.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/analytics/types.h"

class LevelMultiplierManager;
class WheelOfFortuneManager;
enum class Currency;

class SpendResourceInfoTrackSO : public ConfigAsset {
public:
    Usual<LevelMultiplierManager> levelMultiplierManager{"LevelMultipliers"}, challengeMultiplierManager{"ChallengeMultipliers"};

    Event<SpendInfo> OnSpendResource;

    /// Begins to listen to the managers that use up other things than currencies, for which nobody calls Track.
    void Init();

    void Track(Currency, double amount, std::string reason, std::string placement, std::string placementDetail);

    FIELDS(SpendResourceInfoTrackSO, ConfigAsset, levelMultiplierManager, challengeMultiplierManager)

protected:
    void OnDisable() override { OnSpendResource.Reset(); }
};
