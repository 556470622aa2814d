// Base classes of everything that the player opens for random cards. Weapon supplies and perk crates are a CardSupply, which
// UISupplyButton and UIPopupSupply open and show. Recruiting allies is only a RankedDrops: ranks, which UIDropChances shows.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/Purchase.h"
#include "game/economy/supplies/RankLadder.h"
#include "game/economy/supplies/SupplyStock.h"

class Sprite;

class RankedDrops : public ConfigAsset {
public:
    virtual const RankLadder& Ladder() const = 0;
    virtual DropChance::Improves GetImproveAt(int /*rank*/) const { return {}; }
    DropChance::Improves GetImproveDrop() const { return GetImproveAt(Ladder().Rank()); }
    virtual bool HasRoomFor(const Reward&) const { return true; }
    virtual void CollectAccumulationReward(int rank, int number, Vector3 position = {}) = 0;  // ranks count from 0
    FIELDS(RankedDrops, ConfigAsset)
};

struct CardFind {
    Ref<ConfigAsset> what;
    std::string name;
    Ref<Sprite> icon;
    ::Rarity rarity{};
    int amount = 1;            // above 1: a heap of equal cards
    bool isNew = false;        // the player had none before
    std::string cardsText;     // "2/5", on the way to the next level
    float cardsShare = 0;
    bool canUpgrade = false;
};

/// A kind of supply that the player opens out of his stock, else for its price, or for a coupon or a video while free ones are
/// left in this period. A derived class draws the cards, gives them to the player and reports that in OpenOne().
class CardSupply : public RankedDrops {
public:
    struct Kind {
        RewardType reward;                        // the type of reward that adds a supply of this kind to the stock
        const char *popup, *button, *rankReward;  // their names in analytics
    };
    Event<std::vector<CardFind>> OnShowCards;  // the player got cards, out of a supply or otherwise
    bool isOpening = false;                    // during OnShowCards: the cards are out of a supply, not bought or a reward

    // The "bank" is the stock; an "accumulation reward" is that of a rank.
    KV_ObserverEvent<> OnChangeBank, OnUseBank, OnChangeFreeUses, OnRankUp, OnAmountSuppliesChange, OnAccumulationRewardCollected;
    KV_ObserverEvent<int> OnAddBank;

    virtual Purchase GetPrice() const = 0;
    virtual int GetFreeMost() const = 0;            // free ones in each period
    virtual TimeSpan GetFreePeriod() const = 0;
    virtual RewardRequest GetRequest() const = 0;   // the video to watch for a free one
    virtual void OnCardsSeen(const std::vector<CardFind>&) {}

    const RankLadder& Ladder() const override { return ladder; }
    int GetStock() const { return stock.InStock(); }  // supplies from rewards, which cost nothing to open
    int GetOwn() const;                               // the same, with those that ranks have brought and that aren't collected yet
    int GetFreeLeft() const { return std::max(0, GetFreeMost() - stock.FreeUsed()); }
    TimeSpan GetTimeToFree() const { return stock.GetWait(GetFreePeriod()).GetLeft(); }  // below zero: free ones are available
    CouponOrVideo GetFreeWay() const { return {.request = GetRequest(), .placement = kind.popup, .detail = kind.button}; }
    bool CanOpen() const { return GetOwn() > 0 || GetPrice().CanBuy(); }

    // Each opens one supply, or returns false and does nothing if it can't.
    bool Open();      // out of the stock, else for its price
    bool OpenOwn();   // out of the stock
    bool Buy();
    bool OpenFree();  // for a coupon, else after a video
    void Add(int amount);
    void Refill();           // brings free ones back when the period is over; to be called now and then
    void OnOpenSupply();     // counts an opened supply towards the next rank
    void Watch(const Handler<>&);  // calls back when any of the above may have changed

    DropChance::Improves GetImproveAt(int rank) const override;  // added by a subscription
    const DropChance& GetDropChance() const { return ladder.ChanceOf(ladder.Rank()); }
    const DropChance& GetDropChanceByRank(int rank) const { return ladder.ChanceOf(rank); }  // ranks count from 0, here and below
    int GetRankUnlockRarity(Rarity rarity) const { return ladder.FirstWith(rarity) + 1; }    // counts from 1

    // The two rewards of a rank have the numbers 1 and 2.
    bool CanCollectAccumulationReward(int rank, int number) const { return ladder.CanCollect({rank, number}); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {}) override;
    bool GetFirstRewardAvailable(Reward&) const;  // false if no reward waits to be collected
    void CollectFirstRewardAvailable();
    FIELDS(CardSupply, RankedDrops)

protected:
    CardSupply(RankLadder ladder, SupplyStock::Keys keys, Kind kind) : ladder(std::move(ladder)), stock(std::move(keys)), kind(kind) {}
    void Load(KV_SaveGroup&, int forNewPlayers);
    virtual void OpenOne(const std::string& payment) = 0;  // "ingots", "coupon", "RV" or "reward"
    /// Raises OnShowCards. If all cards are equal, as the store sells them, they become one card with their number.
    void Show(std::vector<CardFind>);

    RankLadder ladder;

private:
    void OpenForVideo();
    std::vector<RankLadder::Step> FindBroughtByRanks() const;

    SupplyStock stock;
    Kind kind;
};
