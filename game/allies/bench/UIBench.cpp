#include "game/allies/bench/UIBench.h"
#include "engine/object/Contains.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/BenchMerges.h"
#include "game/allies/bench/BenchReturn.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/bench/UIBenchRow.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIBench);

void UIBench::OnFirstFrame() {
    ListenToButtons();
    ListenToRoster();
    TheAllies().isDraggingAlly->onChange.Register(this, [this](bool is) { benchReturn->GetObject().SetActive(is); });
    benchReturn->GetObject().SetActive(false);
    benchScrollToTop->Register(this, &UIBench::ScrollToTop);
    alliesTab->OnClose.Register(this, &UIBench::ActionClose);
    Slide(false, 0);
    SetDiscardMode(false);
    ShowRows();
    alliesTab->OnOpen.Register(this, &UIBench::ShowFirstStep);
    TheAllies().showBench->Register(this, [this] { if (alliesTab->IsOpen()) Open(); });
    if (alliesTab->IsOpen()) ShowFirstStep();
}

void UIBench::OnDestroy() {
    if (isOpen) onCloseBench->Raise();
}

void UIBench::ListenToButtons() {
    benchButton->onClick.Register(this, &UIBench::Open);
    recruitButton->onClick.Register(this, &UIBench::ActionClose);
    discardButton->onClick.Register(this, [this] { SetDiscardMode(true); });
    cancelButton->onClick.Register(this, [this] { SetDiscardMode(false); });
    confirmButton->onClick.Register(this, [] { TheAllies().openPopupDiscard->Raise(); });
    orderButton->onClick.Register(this, &UIBench::Sort);
    upgradeButton->onClick.Register(this, [] {
        while (TheRoster().MergeAllies() > 0) {}  // the results may merge again
    });
    upgradeButton->onClickDisabled.Register(this, [this] { UIWarnings::ShowWarn(LOC_NoMerges.Get()); });
    plusButton->onClick.Register(this, [this] {
        if (TheAllies().bench->IsInfiniteRows()) UIWarnings::ShowWarn(LOC_YouHaveInfinite.Get());
        else TheAllies().openPopupBenchRows->Raise();
    });
}

void UIBench::ListenToRoster() {
    auto& roster = TheRoster();
    roster.OnRecruit.Register(this, &UIBench::UpdateRows);
    roster.OnSort.Register(this, &UIBench::UpdateRows);
    roster.OnPutAllyInSlot.Register(this, &UIBench::UpdateRows);
    roster.OnChangeInStorage.Register(this, &UIBench::UpdateRows);
    roster.OnChangeInStorageSlot.Register(this, &UIBench::UpdateRows);
    roster.OnChangeAlliesToDiscard.Register(this, &UIBench::UpdateRows);
    roster.OnReturnToStorage.Register(this, &UIBench::ShowReturned);
    roster.OnDiscardAllies.Register(this, [this] { SetDiscardMode(false); });
    roster.OnMerge.Register(this, &UIBench::AddMerged);
    TheAllies().bench->OnAddRow.Register(this, [this] { ShowRows(); scrollRect->SetVertical(0); });
    TheAllies().bench->OnPurchaseInfiniteRows.Register(this, &UIBench::ShowRows);
}

// ---- up and down

/// Opens the bench if nobody is in the formation yet, but somebody could be.
void UIBench::ShowFirstStep() {
    if (TheRoster().AlliesSlot().empty() && !TheRoster().AlliesStorage().empty()) Open();
}

void UIBench::Open() {
    if (std::exchange(isOpen, true)) return;
    ScrollToTop();
    Slide(true, timeToOpen);
    onOpenBench->Raise();
}

void UIBench::AskForAlly() {
    Open();
    UIWarnings::ShowWarn(LOC_Empty.Get());
}

void UIBench::Close() {
    if (!std::exchange(isOpen, false)) return;
    SetDiscardMode(false);
    merges->Finish();
    Slide(false, timeToClose);
    onCloseBench->Raise();
}

void UIBench::ActionClose() {
    KV_AlertManager::See("Allies/Slot");
    KV_AlertManager::RemoveAlert("Allies");
    TheRoster().SeeBench();
    UpdateRows();
    Close();
}

void UIBench::Slide(bool toOpen, float seconds) {
    sliding.Kill();
    Vector2 to{0, toOpen ? 0 : -benchPanel->GetSize().y * 1.1f};
    closedPanel->SetActive(!toOpen);
    if (seconds > 0) sliding = ElementTween::Slide(*benchPanel, to, seconds, Clock::Real);
    else benchPanel->SetAnchoredPosition(to);
}

// ---- who is shown

bool UIBench::SellsMore() const {
    auto& bench = *TheAllies().bench;
    return !bench.IsInfiniteRows() && bench.AmountRows() < bench.MaxRows();
}

void UIBench::ShowRows() {
    int needed = (int(TheRoster().AlliesStorage().size()) + 3) / 4;  // rewards may have brought more than the bench holds
    int amount = std::max(TheAllies().bench->AmountRows(), needed);
    auto height = [this, amount](int index) { return index < amount ? rows->rowHeight : rows->rowHeight / 2; };
    rows->Show(amount + SellsMore(), [this](int index, SceneObject& row) { FillRow(index, row); }, height);
    UpdateButtons();
}

void UIBench::FillRow(int index, SceneObject& object) {
    auto* row = object.Get<UIBenchRow>();
    if (SellsMore() && index == rows->GetCount() - 1) row->SetupLocked();
    else row->Setup(*this, index);
}

void UIBench::OnFrame() {
    if (!std::exchange(areRowsOld, false)) return;
    ShowRows();
    ShowMerged(std::exchange(merged, {}));
}

/// Remembers the cards before the first of several merges, while they still show the old tiers: the end of a drag refreshes them at once.
void UIBench::AddMerged(const SavedAlly& ally) {
    if (isOpen && merged.empty()) merges->Remember();
    merged.push_back(ally);
    UpdateRows();
}

/// Plays the animation of merges. If none of the merged allies is in view, the list first scrolls to the strongest.
void UIBench::ShowMerged(const std::vector<SavedAlly>& allies) {
    std::vector<SavedAlly> waiting;  // on the bench: neither in the formation nor used up since
    std::ranges::copy_if(allies, std::back_inserter(waiting), [](auto& ally) { return Contains(TheRoster().AlliesStorage(), ally); });
    if (!waiting.empty() && std::ranges::none_of(waiting, [this](auto& ally) { return FindCard(ally); }))
        rows->ScrollToRow(GetRow(*std::ranges::max_element(waiting, {}, &AllySave::Tier)));
    if (isOpen && !allies.empty()) merges->Play(allies);
}

int UIBench::GetRow(const SavedAlly& ally) {
    auto& waiting = TheRoster().AlliesStorage();
    return int(std::ranges::find(waiting, ally) - waiting.begin()) / 4;
}

void UIBench::UpdateButtons() {
    count->SetText(fmt::format("{}/{}", TheRoster().AlliesStorage().size(), TheAllies().bench->AmountSlots()));
    upgradeButton->SetInteractable(TheRoster().HasMergeAvailable());
    confirmButton->Get<Element>()->SetVisible(!TheRoster().AlliesToDiscard().empty());
}

UIBenchAlly* UIBench::FindCard(const SavedAlly& ally) const {
    for (auto* card : rows->GetObject().GetAllInChildren<UIBenchAlly>())
        if (ally && card->AllySave() == ally) return card;
    return nullptr;
}

void UIBench::Lift(std::vector<SavedAlly> allies) {
    lifted = std::move(allies);
    rows->Refresh();
}

bool UIBench::IsLifted(const SavedAlly& ally) const { return Contains(lifted, ally) || merges->IsComing(ally); }

// ---- what the buttons do

void UIBench::ScrollToTop() { scrollRect->ScrollToTop(); }

void UIBench::SetDiscardMode(bool to) {
    bool begins = to && !discardModeOn;
    discardModeOn = to;
    if (begins) TheRoster().ResetDiscard();
    normalPanel->SetActive(!to);
    discardPanel->SetActive(to);
    UpdateRows();
    if (begins) onOpenDiscard->Raise();
}

void UIBench::Sort() {
    TheRoster().SortAlliesStorage();
    ScrollToTop();
    bool byDPS = TheRoster().CurrentSort() == AlliesManager::SortType::ByDPS;
    UIWarnings::ShowWarn((byDPS ? LOC_SortedDPS : LOC_SortedRarity).Get());
}

/// Scrolls to an ally that has come back from the formation: it takes the last place.
void UIBench::ShowReturned(const SavedAlly& ally) {
    ShowRows();
    float hidden = scrollRect->GetContentSize().y - scrollRect->GetViewSize().y;
    float to = hidden > 0 ? 1 - std::min(1.f, float(GetRow(ally)) * rows->rowHeight / hidden) : 1;
    ElementTween::Scroll(*scrollRect, {0, to}, 0.3f, Clock::Real).SetEase(Ease::Linear);
}
