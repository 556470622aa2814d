// Conditions that designers put on products: whether allies, the camp or earlier purchases leave any use for one.
#pragma once
#include "game/allies/types.h"
#include "game/core/events/SharedCondition.h"

class IAPItemData;

/// Whether the bench has room for "amount" more rows, so that nobody pays for rows that can't be added.
class CanAddBenchRows : public SharedCondition {
public:
    int amount = 1;
    bool Call() const override;
    FIELDS(CanAddBenchRows, SharedCondition, amount)
};

/// Whether the camp has a next level to sell.
class CampCanGrow : public SharedCondition {
public:
    bool Call() const override;
    FIELDS(CampCanGrow, SharedCondition)
};

/// Whether any building of the camp has a next level. Lab samples are for nothing else.
class BuildingsCanGrow : public SharedCondition {
public:
    bool Call() const override;
    FIELDS(BuildingsCanGrow, SharedCondition)
};

/// Whether the player owns none of these products, each of which makes the one with this condition useless.
class OwnsNoneOf : public SharedCondition {
public:
    std::vector<Ref<IAPItemData>> products;
    bool Call() const override;
    FIELDS(OwnsNoneOf, SharedCondition, products)
};
