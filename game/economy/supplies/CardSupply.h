// What screens need to know of things that are opened: UIDropChances shows the ranks of any RankedDrops, UISupplyButton and
// UIPopupSupply open any CardSupply and show its cards. Weapon supplies and perk crates are such, recruiting has ranks only.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"
#include "game/ads/types.h"
#include "game/economy/Purchase.h"
#include "game/economy/supplies/RankLadder.h"

class Sprite;

class RankedDrops : public ConfigAsset {
public:
    virtual const RankLadder& Ladder() const = 0;
    virtual DropChance::Improves GetImproveDrop() const { return {}; }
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

class CardSupply : public RankedDrops {
public:
    Event<std::vector<CardFind>> OnShowCards;  // the player got them, however that came about
    bool isOpening = false;                    // they are out of one: else they were bought, or are a reward

    virtual int GetStock() const = 0;          // those that rewards have brought; they cost nothing
    virtual Purchase GetPrice() const = 0;
    virtual int GetFreeLeft() const = 0;       // for a coupon or a video, in this period
    virtual int GetFreeMost() const = 0;
    virtual TimeSpan GetTimeToFree() const = 0;
    virtual RewardRequest GetRequest() const = 0;
    virtual bool Open() = 0;                   // out of the stock, else for its price
    virtual void OpenFree() = 0;
    virtual void Watch(const Handler<>&) = 0;  // called when any of this may have changed
    virtual void OnCardsSeen(const std::vector<CardFind>&) {}
    DropChance::Improves GetImproveDrop() const override;  // what a subscription adds

    bool GetFirstRewardAvailable(Reward&) const;  // of its ranks, that waits to be collected
    void CollectFirstRewardAvailable();
    bool CanOpen() const { return GetStock() > 0 || GetPrice().CanBuy(); }
    FIELDS(CardSupply, RankedDrops)

protected:
    /// Each has its moment. Only where all are the same, as the store sells them, they are one card with their number.
    void Show(std::vector<CardFind>);
};
