#include "game/store/catalogue/StoreConditions.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/BenchManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"

REGISTER(CanAddBenchRows);
REGISTER(CampCanGrow);

bool CanAddBenchRows::Call() const {
    auto& bench = *TheAllies().bench;
    return !bench.IsInfiniteRows() && bench.AmountRows() + amount <= bench.MaxRows();
}

bool CampCanGrow::Call() const { return TheCamp().campLevel->GetLevel() < TheCamp().campLevel->MaxLevel; }
