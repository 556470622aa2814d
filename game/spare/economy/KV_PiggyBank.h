// A piggy bank: saves up to the capacity of its level. Breaking it pays the amount out, and raises the level.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/object/ConfigAsset.h"

class KV_Currency;

class KV_PiggyBank : public ConfigAsset {
public:
    std::string amountKey = "piggyamount", levelKey = "piggylevel";
    std::vector<int> capacityLevels{1000, 1500, 2000};
    Ref<KV_Currency> autoAddCurrency;  // receives the amount, if set
    int rcMultiplier = 100;
    CallList<int> onBreak;
    Event<int> AmountChanged, Broken;

    int Level() const { return level; }
    int Amount() const { return amount; }
    int LevelsLength() const { return int(capacityLevels.size()); }
    int GetCapacity() const;
    bool IsFull() const { return amount >= GetCapacity(); }
    void Add(int value);
    void Break();
    void SimulateAmountChange() { AmountChanged.Raise(amount); }  // raises the event again
    void SetCapacityLevels(const std::string& list);  // "10,15,20", each times rcMultiplier

    FIELDS(KV_PiggyBank, ConfigAsset, amountKey, levelKey, capacityLevels, autoAddCurrency, rcMultiplier, onBreak)
    OPERATIONS(KV_PiggyBank, Add, Break, SetCapacityLevels)

protected:
    void OnEnable() override;

private:
    void Keep(int newAmount, int newLevel);
    int level = 0, amount = 0;
};
