/*
 * Saves an amount up to the capacity of the current level and pays it out on Break. Level and
 * amount are loaded from the hidden preferences in OnEnable; later changes go through Keep, which
 * stores both and then raises AmountChanged.
 */
#include "game/spare/economy/KV_PiggyBank.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "game/core/economy/KV_Currency.h"
#include "game/spare/economy/KV_IntListStringReader.h"

REGISTER(KV_PiggyBank);

void KV_PiggyBank::OnEnable() {
    auto& stored = Preferences::Hidden();
    level = stored.GetInt(levelKey);
    amount = stored.GetInt(amountKey);
    SimulateAmountChange();
}

int KV_PiggyBank::GetCapacity() const {
    // A stored level beyond a shortened list uses the last capacity.
    return capacityLevels.empty() ? 0 : capacityLevels[std::clamp(level, 0, int(capacityLevels.size()) - 1)];
}

void KV_PiggyBank::Keep(int newAmount, int newLevel) {
    amount = newAmount;
    level = newLevel;
    Preferences::Hidden().SetInt(amountKey, amount);
    Preferences::Hidden().SetInt(levelKey, level);
    SimulateAmountChange();
}

// The sum is made in 64 bits so that it cannot overflow before the cap: 900 + 300 with a capacity
// of 1000 gives 1000.
void KV_PiggyBank::Add(int value) { Keep(int(std::min(std::int64_t(amount) + value, std::int64_t(GetCapacity()))), level); }

/// Empties the bank before it raises the events, so that nothing is paid twice.
void KV_PiggyBank::Break() {
    int saved = amount;
    // The level stops at the last entry: with three capacities, 2 stays 2.
    Keep(0, std::clamp(level + 1, 0, std::max(0, int(capacityLevels.size()) - 1)));
    if (autoAddCurrency) autoAddCurrency->Earn(saved);
    Broken.Raise(saved);
    onBreak.Invoke(saved);
}

void KV_PiggyBank::SetCapacityLevels(const std::string& list) {
    capacityLevels = KV_IntListStringReader::ReadString(list, ",");
    for (int& capacity : capacityLevels) capacity = Saturate<int>(double(capacity) * rcMultiplier);
}
