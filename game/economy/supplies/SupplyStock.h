// How many supplies of one kind the player has in stock, and how many free ones he has opened in this period. Its CardSupply
// gives it the keys under which they are saved.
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
    bool Take();                            // takes one out; false if there is none

    int FreeUsed() const { return freeUsed; }
    Period GetWait(TimeSpan length) const;  // the period until free ones are back; it begins when the first is used
    void UseFree(TimeSpan wait);
    bool Refill(TimeSpan wait);             // brings free ones back after the period; false if it isn't over, or none was used

private:
    Keys keys;
    Count stock, freeUsed;
    Ref<KV_SaveGroup> save;
};
