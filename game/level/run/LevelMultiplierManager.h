// Bought factors for the awards of levels or of challenges: the end panel uses one up for each win, and offers more.
#pragma once
#include "engine/shared/Event.h"
#include "engine/shared/SharedEvent.h"
#include "game/store/types.h"

class KV_SaveGroup;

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
    Event<> OnUse;

    void Initialize();  // each end panel asks for it; it happens once
    bool MultiplierActive() const { return amountLevelMultiplier > 0; }
    bool IsFree() const;
    bool MultipliesWins() const { return MultiplierActive() || IsFree(); }
    bool CanOffer() const;
    int AmountLevelMultiplier() const { return amountLevelMultiplier; }
    int Multiplier() const { return multiplier; }
    void UseMultiplier();  // none, if it is free
    void GiveMultipliers(int amount);

    /// The last award was taken with a factor from a video: who does that is asked again.
    bool WatchedLevelMultiplier() const;
    void SetWatchedLevelMultiplier(bool);

    FIELDS(LevelMultiplierManager, ConfigAsset, offerType, multiplier, amountMultipliers, save, levelStartToOffer, freeWith, onPurchaseLevelMultiplier)
    OPERATIONS(LevelMultiplierManager, UseMultiplier, GiveMultipliers)

private:
    void OnPurchase() { GiveMultipliers(amountMultipliers); }
    void SetAmount(int);

    int amountLevelMultiplier = 0;
    bool isInitialized = false;
};
NAMES(LevelMultiplierManager::OfferType, Rule, Always)
