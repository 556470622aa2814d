/*
 * Keeps the counts in memory and writes each change straight to the save group, so Load has to run
 * before Add, UseFree or Refill.
 */
#include "game/economy/supplies/SupplyStock.h"
#include "game/save/KV_SaveGroup.h"

void SupplyStock::Load(KV_SaveGroup& from, int forNewPlayers) {
    save = &from;
    stock = from.Get(keys.stock, forNewPlayers);
    freeUsed = from.Get(keys.freeUsed, 0);
}

void SupplyStock::Add(int amount) { save->Set(keys.stock, int(stock += amount)); }

bool SupplyStock::Take() {
    if (stock == 0) return false;
    Add(-1);
    return true;
}

Period SupplyStock::GetWait(TimeSpan length) const { return {*save, keys.nextFree, length, Period::Saved::End}; }

void SupplyStock::UseFree(TimeSpan wait) {
    save->Set(keys.freeUsed, int(freeUsed += 1));
    // Later ones don't restart the period, so using three in a row doesn't put off the refill.
    if (freeUsed == 1) GetWait(wait).Begin();
}

bool SupplyStock::Refill(TimeSpan wait) {
    if (freeUsed == 0 || !GetWait(wait).IsOver()) return false;
    save->Set(keys.freeUsed, int(freeUsed = 0));
    return true;
}
