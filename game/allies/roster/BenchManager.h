// The size of the allies' bench: how many allies the player can keep outside the formation. The bench has rows of places, and the player
// can buy more.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/Purchase.h"
#include "game/core/events/KV_ObserverEvent.h"

class KV_SaveGroup;

/// What one more row costs. There are two ways to pay.
class BenchRowPrice : public ConfigAsset {
public:
    Purchase priceOne, priceTwo;
    FIELDS(BenchRowPrice, ConfigAsset, priceOne, priceTwo)
};

class BenchManager : public ConfigAsset {
public:
    int startRows = 3, slotsPerRow = 4, maxRows = 100;
    Usual<SharedVoidEvent> bought2Rows, bought10Rows, boughtInfiniteRows;
    Filled<Needed<BenchRowPrice>> prices;  // of the first single row, of the second...; then the last price stays
    Usual<KV_SaveGroup> alliesSave;  // the same as the roster's

    KV_ObserverEvent<> OnAddRow, OnWatchRVUnlockRow, OnPurchaseInfiniteRows;

    void Initialize();
    int StartRows() const { return startRows; }
    int MaxRows() const { return maxRows; }
    int AmountRows() const { return amountRows; }
    int AmountSlots() const { return amountRows * slotsPerRow; }
    bool IsInfiniteRows() const { return isInfiniteRows; }  // the bench grows by itself
    const Purchase& PriceOne() const { return GetPrice().priceOne; }
    const Purchase& PriceTwo() const { return GetPrice().priceTwo; }

    void AddRow() { AddRows(1); }
    // A price in videos is paid one by one: OnWatchRV after each, AddRowByRv after the last.
    int AmountRVWatched() const { return amountRVWatched; }
    void OnWatchRV();
    void AddRowByRv();

    void EnsureEnoughRows(int occupied);  // adds rows, if the bench grows by itself
    bool WillExtrapolateRows(int occupied) const { return GetRowsFor(occupied) > maxRows; }

    FIELDS(BenchManager, ConfigAsset, startRows, slotsPerRow, maxRows, bought2Rows, bought10Rows, boughtInfiniteRows, prices, alliesSave)
    OPERATIONS(BenchManager, AddRow, AddRowByRv)

private:
    const BenchRowPrice& GetPrice() const;
    int GetRowsFor(int occupied) const { return (occupied + slotsPerRow - 1) / slotsPerRow; }
    void AddRows(int count);
    void OnInfiniteRowsPurchase();
    void AddPack(int rows);
    void On2RowsPurchase() { AddPack(2); }
    void On10RowsPurchase() { AddPack(10); }

    int amountRows = 3, amountRVWatched = 0;
    int packedRows = 0;  // how many of them came in packs: these don't raise the price of the next row
    bool isInfiniteRows = false;
};
