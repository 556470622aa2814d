// How many supplies of one kind the player has in stock, and how many free ones he has taken in this period. A CardSupply owns it
// and names the keys under which it is saved.
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"
#include "game/core/numbers/Count.h"
#include <string>

class KV_SaveGroup;

class SupplyStock {
public:
    struct Keys {
        std::string stock, freeUsed, nextFree;
    };
    explicit SupplyStock(Keys keys) : keys(std::move(keys)) {}

    void Load(KV_SaveGroup&, int forNewPlayers, TimeSpan period);
    int InStock() const { return stock; }
    void Add(int amount);
    bool Take();                           // one; false if there is none

    int FreeUsed() const { return freeUsed; }
    TimeSpan GetTimeToFree() const;        // until they are back; below zero: no period has begun
    void UseFree(TimeSpan period);         // the first one says when the next period begins
    bool Refill();                         // false while the period lasts, or if none is missing

private:
    Keys keys;
    Count stock, freeUsed;
    DateTime nextFree;
    Ref<KV_SaveGroup> save;
};
