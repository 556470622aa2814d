#include "game/economy/supplies/CardSupply.h"
#include <algorithm>
#include <utility>

bool CardSupply::GetFirstRewardAvailable(Reward& reward) const {
    auto step = Ladder().FindReward();
    if (step) reward = Ladder().GetReward(step);
    return bool(step);
}

void CardSupply::CollectFirstRewardAvailable() {
    if (auto step = Ladder().FindReward()) CollectAccumulationReward(step.rank, step.number);
}

int CardSupply::CountNext() const {
    constexpr int few = 4, most = 10;
    return GetStock() > few ? std::min(GetStock(), most) : 1;
}

bool CardSupply::OpenNext() {
    int amount = CountNext();
    if (amount == 1) return Open();
    isHeap = true;
    for (int i = 0; i < amount; ++i) Open();
    isHeap = false;
    isOpening = true;
    OnShowCards.Raise(std::exchange(heap, {}));
    isOpening = false;
    return true;
}

/// What came last knows how many there are now.
void CardSupply::Show(const std::vector<CardFind>& cards) {
    if (!isHeap) return OnShowCards.Raise(cards);
    for (CardFind card : cards) {
        auto known = std::ranges::find(heap, card.what, &CardFind::what);
        if (known == heap.end()) {
            heap.push_back(card);
            continue;
        }
        card.amount += known->amount, card.isNew |= known->isNew;
        *known = card;
    }
}
