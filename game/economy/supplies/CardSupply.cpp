#include "game/economy/supplies/CardSupply.h"
#include "game/store/VIPReward.h"
#include <algorithm>

bool CardSupply::GetFirstRewardAvailable(Reward& reward) const {
    auto step = Ladder().FindReward();
    if (step) reward = Ladder().GetReward(step);
    return bool(step);
}

void CardSupply::CollectFirstRewardAvailable() {
    if (auto step = Ladder().FindReward()) CollectAccumulationReward(step.rank, step.number);
}

DropChance::Improves CardSupply::GetImproveDrop() const {
    auto subscribed = Subscribed(VIPRewardType::ImprovedGachaDrop);
    return subscribed ? subscribed->ImproveGachaSupply() : DropChance::Improves();
}

void CardSupply::Show(std::vector<CardFind> cards) {
    if (cards.empty()) return;
    bool areSame = std::ranges::count(cards, cards[0].what, &CardFind::what) == std::ssize(cards);
    if (areSame) cards[0].amount = int(cards.size()), cards.resize(1);
    for (auto card = cards.begin(); card != cards.end(); ++card)  // of several the first is the new one
        if (std::ranges::find(cards, card->what, &CardFind::what) != card) card->isNew = false;
    OnShowCards.Raise(cards);
}
