#include "game/economy/supplies/SupplyStock.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

void SupplyStock::Load(KV_SaveGroup& from, int forNewPlayers, TimeSpan period) {
    save = &from;
    stock = from.Get(keys.stock, forNewPlayers);
    freeUsed = from.Get(keys.freeUsed, 0);
    nextFree = TimeHelper::GetEndOfWait(from.Get(keys.nextFree, ""), period);
}

void SupplyStock::Add(int amount) { save->Set(keys.stock, int(stock += amount)); }

bool SupplyStock::Take() {
    if (stock == 0) return false;
    Add(-1);
    return true;
}

TimeSpan SupplyStock::GetTimeToFree() const { return nextFree - InternetTimeHelper::TimeNow(); }

void SupplyStock::UseFree(TimeSpan period) {
    save->Set(keys.freeUsed, int(freeUsed += 1));
    if (freeUsed > 1) return;
    nextFree = InternetTimeHelper::TimeNow() + period;
    save->Set(keys.nextFree, TimeHelper::TimeFormatted(nextFree));
}

bool SupplyStock::Refill() {
    if (freeUsed == 0 || InternetTimeHelper::TimeNow() < nextFree) return false;
    save->Set(keys.freeUsed, int(freeUsed = 0));
    return true;
}
