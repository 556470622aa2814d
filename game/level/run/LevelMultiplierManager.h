// Pays the awards of won levels or of challenges, and owns the bought factors for them: each win uses one up, and its end panel offers
// more.
#pragma once
#include "engine/shared/Event.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/rewards/OwedAward.h"
#include "game/store/types.h"

class KV_SaveGroup;
enum class Currency;

class LevelMultiplierManager : public ConfigAsset {
public:
    enum class OfferType { Rule, Always };

    OfferType offerType = OfferType::Rule;
    int multiplier = 5;
    int amountMultipliers = 10;  // in one purchase
    Needed<KV_SaveGroup> save;
    int levelStartToOffer = 9;
    VIPRewardType freeWith = VIPRewardType::LevelMultiplier;  // a subscription that brings this multiplies each win
    Ref<SharedVoidEvent> onPurchaseLevelMultiplier;
    std::string placement, plainDetail, multipliedDetail;     // of the award, for reports
    Event<> OnUse;
    Event<> OnMultiplied;        // a purchase has multiplied the award that is on the screen

    void Initialize();  // each end panel asks for it; it happens once
    bool MultiplierActive() const { return amountLevelMultiplier > 0; }
    bool IsFree() const;
    bool MultipliesWins() const { return MultiplierActive() || IsFree(); }
    bool CanOffer() const;
    int AmountLevelMultiplier() const { return amountLevelMultiplier; }
    int Multiplier() const { return multiplier; }
    void UseMultiplier();  // none, if it is free
    void GiveMultipliers(int amount);

    /// With the win itself, and with what a bought factor adds: whoever ends the game now has it all.
    void PayWin(Currency, double award);
    const std::shared_ptr<OwedAward>& Award() const { return award; }  // of the latest win

    /// The last award was taken with a factor from a video: who does that is asked again.
    bool WatchedLevelMultiplier() const;
    void SetWatchedLevelMultiplier(bool);

    FIELDS(LevelMultiplierManager, ConfigAsset, offerType, multiplier, amountMultipliers, save, levelStartToOffer, freeWith, onPurchaseLevelMultiplier,
           placement, plainDetail, multipliedDetail)
    OPERATIONS(LevelMultiplierManager, UseMultiplier, GiveMultipliers)

private:
    void OnPurchase();
    void SetAmount(int);
    std::shared_ptr<OwedAward> MakeAward(Currency, double plain) const;

    int amountLevelMultiplier = 0;
    bool isInitialized = false;
    std::shared_ptr<OwedAward> award;
};
NAMES(LevelMultiplierManager::OfferType, Rule, Always)
