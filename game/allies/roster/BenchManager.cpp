#include "game/allies/roster/BenchManager.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(BenchRowPrice);
REGISTER(BenchManager);

void BenchManager::Initialize() {
    amountRows = std::max(save->Get("BenchRows", startRows), startRows);
    amountRVWatched = save->Get("AmountRVWatched", 0);
    isInfiniteRows = save->Get("IsInfiniteRows", false);
    auto listen = [this](auto& event, auto does) {
        if (!event) return;
        event->Unregister(this, does);  // each scene begins with this
        event->Register(this, does);
    };
    listen(bought2Rows, &BenchManager::On2RowsPurchase);
    listen(bought10Rows, &BenchManager::On10RowsPurchase);
    listen(boughtInfiniteRows, &BenchManager::OnInifineteRowsPurchase);
}

const BenchRowPrice& BenchManager::GetPrice() const {
    return *prices[std::size_t(std::clamp(amountRows - startRows, 0, int(prices.size()) - 1))];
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
    OnWatchRVUnclockRow.Raise();
}

void BenchManager::AddRowByRv() {
    save->Set("AmountRVWatched", amountRVWatched = 0);
    AddRow();
}

void BenchManager::OnInifineteRowsPurchase() {
    save->Set("IsInfiniteRows", isInfiniteRows = true);
    OnPurchaseInfiniteRows.Raise();
}

/// One row more than it takes, so that there is always a free place to be seen.
void BenchManager::EnsureEnoughRows(int occupied) {
    if (isInfiniteRows) AddRows(std::min(GetRowsFor(occupied) + 1, maxRows) - amountRows);
}
