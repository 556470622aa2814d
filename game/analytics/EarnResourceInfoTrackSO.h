// Tracks everything that the player gains: each gain is reported here once, and goes on to analytics as one event.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/analytics/types.h"
#include <span>

class TimedSupply;
enum class Currency;
struct IAPItem;
struct Reward;

class EarnResourceInfoTrackSO : public ConfigAsset {
public:
    Usual<TimedSupply> dailyWeapons;

    Event<EarnInfo> OnEarnResource;

    /// Begins to listen to the managers that give cards, perks and allies, for which nobody calls Track.
    void Init();

    /// For several gains at once, name, amount and detail are lists joined with ",".
    void Track(std::string type, std::string_view name, std::string detail, std::string amount, std::string placement,
               std::string placementDetail, std::string reason);
    void Track(Currency, double amount, std::string placement, std::string placementDetail, std::string reason);
    void Track(std::span<const Reward>, std::string placement, std::string placementDetail, std::string reason);
    void Track(std::span<const IAPItem>, std::string placement, std::string placementDetail, std::string reason);  // bought

    static std::string GetNameReward(const Reward&);  // "ingot", "crate"
    /// Plain decimals, however large or small: 0.00001, not 1e-05.
    static std::string FormatAmount(double);

    FIELDS(EarnResourceInfoTrackSO, ConfigAsset, dailyWeapons)

protected:
    void OnDisable() override { OnEarnResource.Reset(); }

private:
    template <class Gain>
    void TrackAll(std::span<const Gain>, std::string placement, std::string placementDetail, std::string reason);
    template <class Thing, class NameOf>
    void TrackEach(const char* type, const std::vector<Thing>&, NameOf, const char* placement, const char* placementDetail, const std::string& reason);
};
