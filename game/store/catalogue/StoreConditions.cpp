/*
 * Answers, from the present state of the bench, the camp and the purchases, whether a product
 * would still be of use. Each condition reads its board when called and keeps no result, so the
 * answer can change between two calls.
 */
#include "game/store/catalogue/StoreConditions.h"
#include "engine/data/Content.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/BenchManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(CanAddBenchRows);
REGISTER(BuildingsCanGrow);
REGISTER(CampCanGrow);
REGISTER(OwnsNoneOf);

bool CanAddBenchRows::Call() const {
    auto& bench = *TheAllies().bench;
    // With 8 rows of at most 10, an amount of 2 passes and 3 fails: the whole amount must fit.
    return !bench.IsInfiniteRows() && bench.AmountRows() + amount <= bench.MaxRows();
}

bool CampCanGrow::Call() const { return TheCamp().campLevel->GetLevel() < TheCamp().campLevel->MaxLevel; }

bool BuildingsCanGrow::Call() const {
    // One building below its maximum is enough; with no buildings at all the answer is false.
    return std::ranges::any_of(Statics<Content>().All<BuildingData>(), [](auto* building) { return !building->Maxed(); });
}

bool OwnsNoneOf::Call() const {
    auto& store = *TheStore().purchases;
    // An empty list counts as owning none, so the condition holds.
    return std::ranges::none_of(products, [&](auto& product) { return store.IsPurchased(*product) || store.IsSubscribedTo(product); });
}
