#include "game/allies/roster/BenchManager.h"
#include "engine/shared/Hear.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(BenchRowPrice);
REGISTER(BenchManager);

void BenchManager::Initialize() {
    amountRows = std::max(save->Get("BenchRows", startRows), startRows);
    amountRVWatched = save->Get("AmountRVWatched", 0);
    isInfiniteRows = save->Get("IsInfiniteRows", false);
    Hear(bought2Rows, true, this, &BenchManager::On2RowsPurchase);  // each scene begins with this
    Hear(bought10Rows, true, this, &BenchManager::On10RowsPurchase);
    Hear(boughtInfiniteRows, true, this, &BenchManager::OnInfiniteRowsPurchase);
}

const BenchRowPrice& BenchManager::GetPrice() const {
    return *prices[std::clamp(amountRows - startRows, 0, int(prices.size()) - 1)];
}

void BenchManager::AddRow() {
    save->Set("BenchRows", ++amountRows);
    OnAddRow.Raise();
}

void BenchManager::AddRows(int count) {
    for (int i = 0; i < count; ++i) AddRow();
}

void BenchManager::OnWatchRV() {
    save->Set("AmountRVWatched", ++amountRVWatched);
    OnWatchRVUnlockRow.Raise();
}

void BenchManager::AddRowByRv() {
    save->Set("AmountRVWatched", amountRVWatched = 0);
    AddRow();
}

void BenchManager::OnInfiniteRowsPurchase() {
    save->Set("IsInfiniteRows", isInfiniteRows = true);
    OnPurchaseInfiniteRows.Raise();
}

/// One row more than it takes, so that there is always a free place to be seen.
void BenchManager::EnsureEnoughRows(int occupied) {
    if (isInfiniteRows) AddRows(std::min(GetRowsFor(occupied) + 1, maxRows) - amountRows);
}
