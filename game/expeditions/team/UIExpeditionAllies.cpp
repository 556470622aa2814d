/*
 * Edits a draft of the team in equippeds and writes it to the expedition only in Confirm(), so
 * that closing the window in another way leaves the saved team as it was. currentAllySelected
 * holds the chosen place or -1, and selected the chosen card, which belongs to the ally in that
 * place or to a candidate for it. Taps change these through Choose(), Put() and ShowCandidate(),
 * each of which leads to a full Refresh().
 */
#include "game/expeditions/team/UIExpeditionAllies.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/allies/data/AllyData.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIPopupWorker.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/team/UICurrentAlly.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIExpeditionAllies);

static constexpr float secondsToScroll = 0.15f;

void UIExpeditionAllies::OnFirstFrame() {
    UITeamWindow::OnFirstFrame();
    TheExpeditions().openUIExpeditionAllies->Register(this, &UIExpeditionAllies::Show);
    // Refresh() shows this button in grey while no card is selected, and a tap on it then comes
    // here.
    removeButton->Get<Button>()->onClickDisabled.Register(this, [this] { UIWarnings::ShowWarn(whoStaysLocalized.Get()); });
}

void UIExpeditionAllies::Show(const Saved<Expedition>& which) {
    if (IsOpen()) return;
    OpenFor(which);
    currentAllySelected = -1;
    selected = nullptr;
    equippeds.clear();
    ConfigureWorkers();
    // A free place has the index -1, for which the code counts on a null worker.
    for (int index : expedition->IndexAllies) equippeds.push_back(WorkersManager::Instance()->GetWorker(index));
    ConfigureSlots();
    // Must follow the reads above, since they undo the marks that TellWorkers() sets.
    Refresh();
}

void UIExpeditionAllies::ConfigureSlots() {
    while (uiCurrentAllies.size() < equippeds.size())
        uiCurrentAllies.push_back(templateCurrentAlly->Instantiate(contentCurrentAllies.Get()).Get<UICurrentAlly>());
    // Slots are reused: with 3 made earlier and 2 places now, the third is hidden.
    for (std::size_t i = 0; i < uiCurrentAllies.size(); ++i) uiCurrentAllies[i]->GetObject().SetActive(i < equippeds.size());
}

void UIExpeditionAllies::ConfigureWorkers() {
    auto workers = WorkersManager::Instance()->GetUnlockedWorkers();
    while (uiWorkers.size() < workers.size()) uiWorkers.push_back(templateWorker->Instantiate(workersContent.Get()).Get<UIWorker>());
    for (std::size_t i = 0; i < workers.size(); ++i)
        uiWorkers[i]->Setup(workers[i], expedition->Place, expedition->ExpeditionReward(), [this](UIWorker& card) { SelectWorker(card); });
}

// A reserved first place is kept even while empty, so with three empty places GetFirstPlaceFree()
// gives 1, not 0.
bool UIExpeditionAllies::IsKept(int place) const { return place == 0 && expedition->NeedSpecificAlly(); }

bool UIExpeditionAllies::ComesAlong(const Ref<Worker>& worker) const { return Contains(equippeds, worker); }
int UIExpeditionAllies::GetFirstPlaceFree() const {
    for (int place = 0; place < int(equippeds.size()); ++place)
        if (!equippeds[place] && !IsKept(place)) return place;
    return -1;
}

UIWorker* UIExpeditionAllies::GetUIWorker(const Ref<Worker>& worker) const {
    auto card = std::ranges::find(uiWorkers, worker, [](auto& one) { return one->Worker(); });
    return card == uiWorkers.end() ? nullptr : card->Get();
}

// ---- taps

void UIExpeditionAllies::OnSelectSlot(int place) {
    if (IsKept(place)) return UIWarnings::ShowWarn(keptLocalized.Get(expedition->SpecificAllyRequired()->Name));
    if (!equippeds[place]) return UIWarnings::ShowWarn(chooseLocalized.Get());
    GameBoxHelper::StartVibration(vibrationSelect);
    Choose(place == currentAllySelected ? -1 : place);
}

/// Selects a place in the team, or none. The list scrolls to the card of the ally who has it, and a popup shows his bonus.
void UIExpeditionAllies::Choose(int place) {
    // The place must be -1 or taken: an empty one would make GetUIWorker() search for a card
    // without a worker.
    currentAllySelected = place;
    selected = place >= 0 ? GetUIWorker(equippeds[place]) : nullptr;
    uIPopupWorker->Hide();
    Refresh();
    if (!selected) return;
    scrollRect->ScrollTo(*selected->Get<Element>(), secondsToScroll);
    // By the time the scroll ends, the window may be closed or another card selected; then this
    // popup is dropped.
    After(this, secondsToScroll, Clock::Real, [this, card = selected] { if (IsOpen() && card && card == selected) uIPopupWorker->Show(*card); });
}

/// Called for a tap on an ally's card. An ally in the team is selected in his place; another gets the first free place, or is
/// shown as a candidate for the selected one. The cards themselves refuse allies who are busy elsewhere.
void UIExpeditionAllies::SelectWorker(UIWorker& card) {
    auto place = std::ranges::find(equippeds, card.Worker());
    if (place != equippeds.end()) return OnSelectSlot(int(place - equippeds.begin()));
    GameBoxHelper::StartVibration(vibrationSelect);
    // A selected place goes before free ones: the tapped ally becomes a candidate for it even if
    // others are free.
    if (currentAllySelected >= 0) return ShowCandidate(card);
    int free = GetFirstPlaceFree();
    if (free < 0) return UIWarnings::ShowWarn(fullLocalized.Get());
    Put(free, card.Worker());
    RaiseIfSet(onSelectAlly);
}

void UIExpeditionAllies::ShowCandidate(UIWorker& card) {
    // The card is never that of an ally in the team, as SelectWorker() has sent those to
    // OnSelectSlot(). A second tap drops the candidate but leaves the place selected.
    bool isOff = selected == &card;
    selected = isOff ? nullptr : &card;
    if (isOff) uIPopupWorker->Hide();
    else uIPopupWorker->Show(card);
    Refresh();
}

void UIExpeditionAllies::Put(int place, const Ref<Worker>& worker) {
    equippeds[place] = worker;
    Choose(-1);
}

void UIExpeditionAllies::Remove() {
    if (currentAllySelected >= 0) Put(currentAllySelected, nullptr);
}
void UIExpeditionAllies::Switch() {
    if (currentAllySelected >= 0 && selected) Put(currentAllySelected, selected->Worker());
}

/// Saves the chosen team. First frees all allies who have left their place, so that one who only changed places is busy again.
void UIExpeditionAllies::Confirm() {
    auto& manager = *WorkersManager::Instance();
    // A copy, so that the comparisons still see the old team once SetAlly() is called. From {4, 7,
    // -1} to {7, -1, -1}, the first loop frees 4 and 7, and the second makes 7 busy again. In a
    // single loop, 7 would be made busy at place 0 and then freed at place 1.
    std::vector<int> before = expedition->IndexAllies;
    auto hasChanged = [&](std::size_t i) { return before[i] != (equippeds[i] ? equippeds[i]->IndexAlly : -1); };
    for (std::size_t i = 0; i < equippeds.size(); ++i)
        if (before[i] >= 0 && hasChanged(i)) manager.StopUseWorker(manager.GetWorker(before[i]));
    for (std::size_t i = 0; i < equippeds.size(); ++i) {
        if (equippeds[i] && hasChanged(i)) {
            SendAlong(*equippeds[i]);
            manager.StartUseWorker(equippeds[i]);
        }
        expedition->SetAlly(int(i), equippeds[i]);
    }
    Close();
    RaiseIfSet(onConfirmAlly);
}

// ---- showing the team

/// Marks the allies in the chosen team as busy, for their cards. Repeated at each refresh, since reading workers from the
/// WorkersManager resets that.
void UIExpeditionAllies::TellWorkers() {
    std::string place(EnumName(expedition->Place));
    // Clearing comes first, so that an ally taken out of the draft looks free again although the
    // saved team still has him.
    for (auto& card : uiWorkers) if (card->Worker()->Place == place) card->Worker()->SetNoUsing();
    for (auto& worker : equippeds) if (worker) SendAlong(*worker);
}

void UIExpeditionAllies::Refresh() {
    TellWorkers();
    int free = GetFirstPlaceFree();
    for (int i = 0; i < int(equippeds.size()); ++i) {
        auto& slot = *uiCurrentAllies[i];
        slot.Setup(equippeds[i], IsKept(i) ? expedition->SpecificAllyRequired() : nullptr, [this, i] { OnSelectSlot(i); });
        // No free place glows while another is selected, since a tap on a card wouldn't fill it
        // then.
        slot.SetNext(i == free && currentAllySelected < 0);
        slot.SetSelected(i == currentAllySelected);
    }
    for (auto& card : uiWorkers) {
        card->UpdateVisual();
        card == selected ? card->Select() : card->Unselect();
    }
    // True for the ally in the selected place, false for a candidate: if place 1 is selected and
    // holds ally 7, his card gives true and the card of ally 9 gives false.
    bool isHis = selected && currentAllySelected >= 0 && selected->Worker() == equippeds[currentAllySelected];
    ShowButtons(isHis, selected && !isHis);
    bool isNobodyChosen = std::ranges::none_of(equippeds, [](auto& worker) { return bool(worker); });
    if (!isNobodyChosen && !selected) removeButton->Show();  // grey; a tap says that an ally must be selected first
    // An empty draft can be confirmed if the saved team had somebody, so that a team can be
    // emptied: a saved {4, -1} allows it, {-1, -1} doesn't.
    ShowConfirm(!isNobodyChosen || std::ranges::any_of(expedition->IndexAllies, [](int index) { return index >= 0; }), chooseLocalized.Get());
    alliesBonusesText->SetText(isNobodyChosen ? chooseLocalized.Get() : GetBonusesText(*expedition, equippeds));
}

void UIExpeditionAllies::OnClose() {
    UITeamWindow::OnClose();
    uIPopupWorker->Hide();
}
