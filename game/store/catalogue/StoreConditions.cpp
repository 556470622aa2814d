#include "game/store/catalogue/StoreConditions.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"

REGISTER(CanBuyAllies);
REGISTER(IsAllAlliesRarityUnlocked);
REGISTER(CanAddBenchRows);
REGISTER(CampCanGrow);

bool CanBuyAllies::Call() const { return TheAllies().roster->CanRecruit(amount); }

bool IsAllAlliesRarityUnlocked::Call() const {
    std::vector<int> known = TheAllies().roster->collection->AlliesUnlocked();
    return std::ranges::all_of(TheAllies().roster->GetIndexsAlliesByRarity(allyRarity), [&](int kind) { return Contains(known, kind); });
}

bool CanAddBenchRows::Call() const {
    auto& bench = *TheAllies().bench;
    return !bench.IsInfiniteRows() && bench.AmountRows() + amount <= bench.MaxRows();
}

bool CampCanGrow::Call() const { return TheCamp().campLevel->GetLevel() < TheCamp().campLevel->MaxLevel; }
