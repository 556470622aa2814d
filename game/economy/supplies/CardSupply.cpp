/*
 * Opens supplies for the player and takes payment from the stock, in currency, or as a coupon or a
 * video. Each way settles the payment first, then calls OpenOne() with its name, and raises its
 * events, if it has any, after that. None of them counts the pull towards the next rank:
 * OnOpenSupply() does. Load() has to run first, since the ladder and the stock hold the saved
 * state.
 */
#include "game/economy/supplies/CardSupply.h"
#include "game/economy/Spend.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"
#include <algorithm>

void CardSupply::Load(KV_SaveGroup& save, int forNewPlayers) {
    ladder.Load(save);
    stock.Load(save, forNewPlayers);
    // Comes last, because it works on the stock that was just loaded.
    Refill();
}

// ---- opening one. OpenOne() comes first, then the events about how it was paid.

/// With an empty stock it first collects the supplies that ranks have brought, so that the player doesn't pay while he has some.
bool CardSupply::Open() {
    if (GetStock() == 0)
        for (auto step : FindBroughtByRanks()) CollectAccumulationReward(step.rank, step.number);
    // Buy() only runs when OpenOwn() returned false, so nothing is spent while the stock holds a
    // supply.
    return OpenOwn() || Buy();
}

bool CardSupply::OpenOwn() {
    if (!stock.Take()) return false;
    OpenOne("reward");
    OnChangeBank.Raise();
    OnUseBank.Raise();
    return true;
}

bool CardSupply::Buy() {
    Purchase price = GetPrice();
    if (!price.CanBuy() || !Spend(price.Currency, price.Value, "exchange", kind.popup, kind.button)) return false;
    OpenOne("ingots");
    return true;
}

bool CardSupply::OpenFree() {
    if (GetFreeLeft() == 0) return false;
    // This supply may be gone when the answer comes, so the callback holds a Ref and checks it. A
    // coupon doesn't use up a free opening and a video does, yet with none left neither can be
    // used.
    return GetFreeWay().Take([self = Ref(this)](CouponOrVideo::Offer paid) {
        if (self) paid == CouponOrVideo::Offer::Coupons ? self->OpenOne("coupon") : self->OpenForVideo();
    });
}

void CardSupply::OpenForVideo() {
    stock.UseFree(GetFreePeriod());
    OpenOne("RV");
    OnChangeFreeUses.Raise();
}

void CardSupply::OnOpenSupply() {
    // Rise() comes after OnAmountSuppliesChange, so its listeners still see the old rank; those of
    // OnRankUp see the new one.
    ladder.CountPull();
    OnAmountSuppliesChange.Raise();
    if (ladder.Rise()) OnRankUp.Raise();
}

// ---- its stock

int CardSupply::GetOwn() const {
    Count own = GetStock();
    for (auto step : FindBroughtByRanks()) own += ladder.GetReward(step).Count();
    return own;
}

std::vector<RankLadder::Step> CardSupply::FindBroughtByRanks() const {
    auto found = ladder.FindRewards();
    std::erase_if(found, [this](auto step) { return ladder.GetReward(step).RewardType != kind.reward; });
    return found;
}

void CardSupply::Add(int amount) {
    stock.Add(amount);
    OnChangeBank.Raise();
    OnAddBank.Raise(amount);
}

void CardSupply::Refill() {
    if (stock.Refill(GetFreePeriod())) OnChangeFreeUses.Raise();
}

void CardSupply::Watch(const Handler<>& changed) {
    // OnUseBank and OnAddBank are left out, since OnChangeBank is raised just before either of
    // them.
    for (auto* event : {&OnChangeBank, &OnChangeFreeUses, &OnRankUp, &OnAmountSuppliesChange, &OnAccumulationRewardCollected}) event->Register(changed);
}

// ---- what its ranks bring

void CardSupply::CollectAccumulationReward(int rank, int number, Vector3 position) {
    if (!ladder.Collect({rank, number}, position)) return;
    GameBoxHelper::SendInfoEarn(ladder.GetReward({rank, number}), kind.rankReward, number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    OnAccumulationRewardCollected.Raise();
}

bool CardSupply::GetFirstRewardAvailable(Reward& reward) const {
    auto step = Ladder().FindReward();
    if (step) reward = Ladder().GetReward(step);
    return bool(step);
}

void CardSupply::CollectFirstRewardAvailable() {
    if (auto step = Ladder().FindReward()) CollectAccumulationReward(step.rank, step.number);
}

DropChance::Improves CardSupply::GetImproveAt(int /*rank*/) const {
    auto subscribed = Subscribed(VIPRewardType::ImprovedGachaDrop);
    return subscribed ? subscribed->ImproveGachaSupply() : DropChance::Improves();
}

void CardSupply::Show(std::vector<CardFind> cards) {
    if (cards.empty()) return;
    // Five equal cards become one with amount 5, which keeps the isNew of the first. The check for
    // an empty list has to come before, as cards[0] is read here.
    bool areSame = std::ranges::count(cards, cards[0].what, &CardFind::what) == std::ssize(cards);
    if (areSame) {
        cards[0].amount = int(cards.size());
        cards.resize(1);
    }
    // For the cards A, B, A the search from the front finds the first A for the third card, so the
    // third loses its mark.
    for (auto card = cards.begin(); card != cards.end(); ++card)  // only the first of equal cards is marked as new
        if (std::ranges::find(cards, card->what, &CardFind::what) != card) card->isNew = false;
    OnShowCards.Raise(cards);
}
