// Pays the awards of won levels, or those of challenges, and keeps the factors that the player has bought for them. Each win uses up one
// factor, which multiplies its award.
#pragma once
#include "engine/shared/Event.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/economy/rewards/OwedAward.h"
#include "game/economy/types.h"
#include "game/store/types.h"

class KV_SaveGroup;
class PassiveSkillValues;

class LevelMultiplierManager : public ConfigAsset {
public:
    enum class OfferType { Rule, Always };

    OfferType offerType = OfferType::Rule;
    int multiplier = 5;          // what a factor multiplies an award by
    int amountMultipliers = 10;  // how many factors, and so how many wins, are in one purchase
    Needed<KV_SaveGroup> save;
    int levelStartToOffer = 9;
    VIPRewardType freeWith = VIPRewardType::LevelMultiplier;  // a subscription that includes this multiplies each win for nothing
    Ref<SharedVoidEvent> onPurchaseLevelMultiplier;
    LocalizedString packName;                                 // the name of what is sold
    std::string placement, plainDetail, multipliedDetail;     // of the award, for reports
    Ref<PassiveSkillValues> PS_END_MLT_IMP;                   // a skill that counts for bought factors, too
    Event<> OnUse;
    Event<> OnMultiplied;        // a purchase has multiplied the award that is on the screen

    void Initialize();  // each end panel asks for it; it happens once
    bool MultiplierActive() const { return amountLevelMultiplier > 0; }
    bool IsFree() const;
    bool MultipliesWins() const { return MultiplierActive() || IsFree(); }
    bool CanOffer() const;
    int AmountLevelMultiplier() const { return amountLevelMultiplier; }
    int Multiplier() const;
    void UseMultiplier();  // uses up one, unless they are free
    void GiveMultipliers(int amount);

    /// Pays the award at once, with what a bought factor adds: a player who closes the game now already has it.
    void PayWin(Currency, double award);
    const std::shared_ptr<OwedAward>& Award() const { return award; }  // of the latest win

    /// For purchases that the store completes later, maybe after a restart. NameAward() returns numbers that stand for the present award,
    /// which are sent with the order. RecallAward() gets them back before the purchase is granted, so that the bought factor also multiplies
    /// the award that it was bought for.
    std::vector<int> NameAward() const;
    void RecallAward(const std::vector<int>&);

    /// Whether the player has multiplied the last award for a video. If so, the next end panel offers him factors to buy.
    bool WatchedLevelMultiplier() const;
    void SetWatchedLevelMultiplier(bool);

    FIELDS(LevelMultiplierManager, ConfigAsset, offerType, multiplier, amountMultipliers, save, levelStartToOffer, freeWith, onPurchaseLevelMultiplier,
           packName, placement, plainDetail, multipliedDetail, PS_END_MLT_IMP)
    OPERATIONS(LevelMultiplierManager, UseMultiplier, GiveMultipliers)

private:
    void OnPurchase();
    void SetAmount(int);
    std::shared_ptr<OwedAward> MakeAward(Currency, double plain, double factor = 0) const;

    int amountLevelMultiplier = 0;
    bool isInitialized = false;
    std::shared_ptr<OwedAward> award;
    int awardNumber = 0;         // differs for each award, also from those of earlier runs of the game
    Currency awardCurrency{};
    struct Order {
        std::shared_ptr<OwedAward> award;
        Currency currency{};
    } ordered;
};
NAMES(LevelMultiplierManager::OfferType, Rule, Always)
