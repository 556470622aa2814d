// What designers ask about allies and the camp before the store shows or sells something.
#pragma once
#include "game/allies/types.h"
#include "game/core/events/SharedCondition.h"

class IAPItemData;

/// Nobody pays for rows that don't come.
class CanAddBenchRows : public SharedCondition {
public:
    int amount = 1;
    bool Call() const override;
    FIELDS(CanAddBenchRows, SharedCondition, amount)
};

/// A level of the camp is only sold while there is a next one.
class CampCanGrow : public SharedCondition {
public:
    bool Call() const override;
    FIELDS(CampCanGrow, SharedCondition)
};

/// Who owns the greater one has no use for the lesser one.
class OwnsNoneOf : public SharedCondition {
public:
    std::vector<Ref<IAPItemData>> products;
    bool Call() const override;
    FIELDS(OwnsNoneOf, SharedCondition, products)
};
