#include "game/store/catalogue/StoreConditions.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/camp/model/CampLevel.h"

REGISTER(CanBuyAllies);
REGISTER(IsAllAlliesRarityUnlocked);
REGISTER(CanAddBenchRows);
REGISTER(CampCanGrow);

bool CanBuyAllies::Call() const { return alliesManager->CanRecruit(amount); }

bool IsAllAlliesRarityUnlocked::Call() const {
    std::vector<int> known = alliesManager->collection->AlliesUnlocked();
    return std::ranges::all_of(alliesManager->GetIndexsAlliesByRarity(allyRarity), [&](int kind) { return Contains(known, kind); });
}

bool CanAddBenchRows::Call() const { return !benchManager->IsInfiniteRows() && benchManager->AmountRows() + amount <= benchManager->MaxRows(); }

bool CampCanGrow::Call() const { return campLevel->GetLevel() < campLevel->MaxLevel; }
