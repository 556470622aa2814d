#include "game/allies/roster/BenchManager.h"
#include "engine/shared/Hear.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(BenchRowPrice);
REGISTER(BenchManager);

void BenchManager::Initialize() {
    // A save that somebody has made up may ask for any number. A pack that was paid late may bring a few more than the most.
    amountRows = std::clamp(alliesSave->Get("BenchRows", startRows), startRows, 2 * maxRows);
    packedRows = alliesSave->Get("PackedRows", 0);
    amountRVWatched = alliesSave->Get("AmountRVWatched", 0);
    isInfiniteRows = alliesSave->Get("IsInfiniteRows", false);
    Hear(bought2Rows, true, this, &BenchManager::On2RowsPurchase);  // Hear never registers twice: each new scene calls this
    Hear(bought10Rows, true, this, &BenchManager::On10RowsPurchase);
    Hear(boughtInfiniteRows, true, this, &BenchManager::OnInfiniteRowsPurchase);
}

const BenchRowPrice& BenchManager::GetPrice() const {
    return *prices[std::clamp(amountRows - packedRows - startRows, 0, int(prices.size()) - 1)];
}

/// Adds all rows before any event tells of the first.
void BenchManager::AddRows(int count) {
    if (count > 0) alliesSave->Set("BenchRows", amountRows += count);
    for (int i = 0; i < count; ++i) OnAddRow.Raise();
}

void BenchManager::AddPack(int rows) {
    alliesSave->Set("PackedRows", packedRows += rows);
    AddRows(rows);
}

void BenchManager::OnWatchRV() {
    alliesSave->Set("AmountRVWatched", ++amountRVWatched);
    OnWatchRVUnlockRow.Raise();
}

void BenchManager::AddRowByRv() {
    alliesSave->Set("AmountRVWatched", amountRVWatched = 0);
    AddRow();
}

void BenchManager::OnInfiniteRowsPurchase() {
    alliesSave->Set("IsInfiniteRows", isInfiniteRows = true);
    OnPurchaseInfiniteRows.Raise();
}

/// Keeps one row more than the allies need, so that there is always a free place to be seen.
void BenchManager::EnsureEnoughRows(int occupied) {
    if (isInfiniteRows) AddRows(std::min(GetRowsFor(occupied) + 1, maxRows) - amountRows);
}
