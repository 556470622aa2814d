#include "game/allies/bench/UIBenchRow.h"
#include "engine/services/Analytics.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/core/RunBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIBenchRow);
REGISTER(UIBenchRowPrices);

void UIBenchRow::Setup(UIBench& bench, int row) {
    unlockedPanel->SetActive(true);
    lockedPanel->SetActive(false);
    auto& waiting = TheRoster().AlliesStorage();
    std::size_t place = std::size_t(row) * benchAllies.size();
    for (auto& cell : benchAllies) {
        cell->Setup(bench, place < waiting.size() ? waiting[place] : nullptr);
        ++place;
    }
}

void UIBenchRow::SetupLocked() {
    unlockedPanel->SetActive(false);
    lockedPanel->SetActive(true);
}

// ---- what the next one costs

void UIBenchRowPrices::OnFirstFrame() {
    auto& bench = *TheAllies().bench;
    buyTwoButton->SetupOnClick([&bench] { Buy(bench, bench.PriceOne()); });
    buyOneButton->SetupOnClick([&bench] { Buy(bench, bench.PriceTwo()); });
    bench.OnAddRow.Register(this, &UIBenchRowPrices::UpdateLocked);
}

/// The prices depend on wallets, videos and the pauses between them, so they are refreshed regularly.
void UIBenchRowPrices::OnFrame() {
    if (update.IsDue()) UpdateLocked();
}

void UIBenchRowPrices::UpdateLocked() {
    auto& bench = *TheAllies().bench;
    buyTwoButton->ShowPrice(bench.PriceOne(), bench.AmountRVWatched());
    buyOneButton->ShowPrice(bench.PriceTwo(), bench.AmountRVWatched());
    for (auto& button : {buyOneButton, buyTwoButton}) button->Get<Button>()->SetPrice(fmt::format("row {}", bench.AmountRows()));
}

/// A price in videos is paid one by one. The row also comes if this screen is gone when the video ends.
void UIBenchRowPrices::Buy(BenchManager& manager, const Purchase& price) {
    const bool byVideo = price.Price == Purchase::PriceType::RV;
    price.Buy([bench = Ref(&manager), price, byVideo] {
        if (byVideo) bench->OnWatchRV();
        if (byVideo && bench->AmountRVWatched() < price.Value) return;
        Statics<DesignEvents>().Design("allies:bench row:" + std::string(byVideo ? "RV" : EnumName(price.Currency)), TheRun().Level());
        if (byVideo) bench->AddRowByRv();
        else bench->AddRow();
    }, byVideo ? "" : "exchange", byVideo ? "" : "ally_bench", "");
}
