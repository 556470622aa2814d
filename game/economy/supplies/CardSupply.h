// What screens need to know of things that are opened: UIDropChances shows the ranks of any RankedDrops, UISupplyButton and
// UIPopupSupply open any CardSupply and show its cards. Weapon supplies and perk crates are such, recruiting has ranks only.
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
    virtual void CollectAccumulationReward(int rank, int number, Vector3 position = {}) = 0;  // ranks from 0
    FIELDS(RankedDrops, ConfigAsset)
};

struct CardFind {
    Ref<ConfigAsset> what;
    std::string name;
    Ref<Sprite> icon;
    ::Rarity rarity{};
    int amount = 1;            // more: a heap of the same
    bool isNew = false;        // the player had none before
    std::string cardsText;     // "2/5", on the way to the next level
    float cardsShare = 0;
    bool canUpgrade = false;
};

/// The player opens one out of his stock, else for its price, or for a coupon or a video while free ones are left in this period.
/// A kind says what is in it: it draws the cards, gives them and reports it in OpenOne.
class CardSupply : public RankedDrops {
public:
    struct Kind {
        RewardType reward;                        // that brings one
        const char *popup, *button, *rankReward;  // as reports call them
    };
    Event<std::vector<CardFind>> OnShowCards;  // the player got them, however that came about
    bool isOpening = false;                    // they are out of one: else they were bought, or are a reward

    KV_ObserverEvent<> OnChangeBank, OnUseBank, OnChangeFreeUses, OnRankUp, OnAmountSuppliesChange, OnAccumulationRewardCollected;
    KV_ObserverEvent<int> OnAddBank;

    virtual Purchase GetPrice() const = 0;
    virtual int GetFreeMost() const = 0;            // in each period
    virtual TimeSpan GetFreePeriod() const = 0;
    virtual RewardRequest GetRequest() const = 0;   // the video that free ones take
    virtual void OnCardsSeen(const std::vector<CardFind>&) {}

    const RankLadder& Ladder() const override { return ladder; }
    int GetStock() const { return stock.InStock(); }  // those that rewards have brought; they cost nothing
    int GetOwn() const;                               // ... and those that a rank has brought and nobody has collected yet
    int GetFreeLeft() const { return std::max(0, GetFreeMost() - stock.FreeUsed()); }
    TimeSpan GetTimeToFree() const { return stock.GetWait(GetFreePeriod()).GetLeft(); }  // below zero: they are there
    CouponOrVideo GetFreeWay() const { return {.request = GetRequest(), .placement = kind.popup, .detail = kind.button}; }
    bool CanOpen() const { return GetOwn() > 0 || GetPrice().CanBuy(); }

    // Each is false, and nothing happens, where it can't be done.
    bool Open();      // one of his own, else for its price
    bool OpenOwn();   // out of the stock
    bool Buy();
    bool OpenFree();  // for a coupon, else once the video was watched
    void Add(int amount);
    void Refill();           // free ones come back when their time is up: for whoever has a clock
    void OnOpenSupply();     // counts one that was opened, on the way to the next rank
    void Watch(const Handler<>&);  // called when any of this may have changed

    DropChance::Improves GetImproveAt(int rank) const override;  // what a subscription adds
    const DropChance& GetDropChance() const { return ladder.ChanceOf(ladder.Rank()); }
    const DropChance& GetDropChanceByRank(int rank) const { return ladder.ChanceOf(rank); }  // from 0, here and below
    int GetRankUnlockRarity(Rarity rarity) const { return ladder.FirstWith(rarity) + 1; }    // counts from 1

    // The rewards of a rank, number 1 and 2.
    bool CanCollectAccumulationReward(int rank, int number) const { return ladder.CanCollect({rank, number}); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {}) override;
    bool GetFirstRewardAvailable(Reward&) const;  // that waits to be collected
    void CollectFirstRewardAvailable();
    FIELDS(CardSupply, RankedDrops)

protected:
    CardSupply(RankLadder ladder, SupplyStock::Keys keys, Kind kind) : ladder(std::move(ladder)), stock(std::move(keys)), kind(kind) {}
    void Load(KV_SaveGroup&, int forNewPlayers);
    virtual void OpenOne(const std::string& payment) = 0;  // "ingots", "coupon", "RV" or "reward"
    /// Each has its moment. Only where all are the same, as the store sells them, they are one card with their number.
    void Show(std::vector<CardFind>);

    RankLadder ladder;

private:
    void OpenForVideo();
    std::vector<RankLadder::Step> FindBroughtByRanks() const;

    SupplyStock stock;
    Kind kind;
};
