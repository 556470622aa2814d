// How many supplies of one kind the player has in stock, and how many free ones he has taken in this period. A CardSupply owns it
// and names the keys under which it is saved.
#pragma once
#include "engine/object/Ref.h"
#include "game/core/numbers/Count.h"
#include "game/core/time/Period.h"

class SupplyStock {
public:
    struct Keys {
        std::string stock, freeUsed, nextFree;
    };
    explicit SupplyStock(Keys keys) : keys(std::move(keys)) {}

    void Load(KV_SaveGroup&, int forNewPlayers);
    int InStock() const { return stock; }
    void Add(int amount);
    bool Take();                            // one; false if there is none

    int FreeUsed() const { return freeUsed; }
    Period GetWait(TimeSpan length) const;  // until free ones are back; the first that is used begins it
    void UseFree(TimeSpan wait);
    bool Refill(TimeSpan wait);             // false while it lasts, or if none is missing

private:
    Keys keys;
    Count stock, freeUsed;
    Ref<KV_SaveGroup> save;
};
