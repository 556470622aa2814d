/*
 * Keeps the ladder's place as one saved number, "Step", with the start of the cycle beside it.
 * Which step is current, taken or locked is derived from that number on each call. Free steps are
 * taken through ReceiveRewardStep, which accepts only the current one, while paid steps come
 * through ReceivePaidStep. Events are raised after the save has changed, so listeners that ask
 * again see the new state.
 */
#include "game/progression/ladder/PerseveranceManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/progression/Gate.h"
#include "game/core/time/Period.h"
#include "game/progression/ladder/PerseveranceSteps.h"
#include "game/progression/ladder/UIPerseveranceSteps.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/products/IAPItemData.h"

REGISTER(PerseveranceManager);

Gate PerseveranceManager::GetGate() const { return {.quest = QuestToUnlock}; }
bool PerseveranceManager::Unlocked() const { return GetGate().IsOpen(); }

// ---- cycles

void PerseveranceManager::Init() {
    // If the gate is open already, OnUnlock isn't raised, so whoever depends on it must also ask
    // Unlocked once.
    if (GetGate().Await({this, &PerseveranceManager::OnChangeQuest})) CheckCycle();
}

void PerseveranceManager::OnChangeQuest() {
    if (!GetGate().Await({this, &PerseveranceManager::OnChangeQuest})) return;
    CheckCycle();
    OnUnlock.Raise();
}

Period PerseveranceManager::GetCycle() const { return {*perseveranceSave, "StartTime", RefreshTimer.GetTimeSpan()}; }
TimeSpan PerseveranceManager::GetTimeLeft() const { return GetCycle().GetLeft(); }

void PerseveranceManager::CheckCycle() {
    if (GetCycle().IsOver()) Refresh();
}

void PerseveranceManager::Refresh() {
    perseveranceSave->Set("Step", 0);
    GetCycle().Begin();
    OnRefresh.Raise();
}

// ---- steps

int PerseveranceManager::CurrentStepIndex() const { return perseveranceSave->Get("Step", 0); }

Ref<PerseveranceSteps> PerseveranceManager::CurrentStep() const {
    // A ladder of 9 steps with 9 taken has index 9, which is out of range and gives none. A
    // negative index would turn into a huge one and give none too.
    auto index = std::size_t(CurrentStepIndex());
    return index < Steps.size() ? Steps[index] : nullptr;
}

int PerseveranceManager::GetIndex(const Ref<PerseveranceSteps>& step) const {
    auto found = std::ranges::find(Steps, step);
    return found == Steps.end() ? -1 : int(found - Steps.begin());
}

bool PerseveranceManager::IsCompleted(const Ref<PerseveranceSteps>& step) const {
    int index = GetIndex(step);
    // With "Step" at 2, the steps at 0 and 1 are completed. A step that isn't in the list has
    // index -1 and never counts as completed.
    return index >= 0 && index < CurrentStepIndex();
}

void PerseveranceManager::ReceiveRewardStep(const Ref<PerseveranceSteps>& step, const Ref<SceneObject>& target, bool byCoupon) {
    if (!IsCurrent(step)) return;
    // The ladder moves on before the reward is paid, so a second call for the same step fails the
    // check above and pays nothing.
    perseveranceSave->Set("Step", CurrentStepIndex() + 1);
    KV_AudioHelper::Play(SFX_Reward);
    step->ReceiveReward(target, byCoupon);
    OnCompleteStep.Raise();
}

void PerseveranceManager::ReceivePaidStep(const Ref<PerseveranceSteps>& step, const Ref<SceneObject>& target, bool byCoupon) {
    IsCurrent(step) ? ReceiveRewardStep(step, target, byCoupon) : step->ReceiveReward(target, byCoupon);
}

void PerseveranceManager::ReceivePurchasedStep(const Ref<IAPItemData>& item) {
    auto isSold = [&](const Ref<PerseveranceSteps>& step) { return step && step->Action == PerseveranceSteps::ActionType::IAP && step->IAPItem == item; };
    // Several steps may sell the same product. The current one goes first, so that the purchase
    // moves the ladder on; otherwise the first match in the list is paid without moving it.
    auto step = isSold(CurrentStep()) ? CurrentStep() : nullptr;
    if (auto found = std::ranges::find_if(Steps, isSold); !step && found != Steps.end()) step = *found;
    if (!step) return;
    ReceivePaidStep(step);
    auto* window = TheWorld().Find<UIPerseveranceSteps>();
    if (!window || !window->IsOpen()) UIPopupReward::ShowOwed({.Currency = step->Currency, .Amount = step->Amount}, "ladder.Title"_text);  // a late payment
}

static const ProductWay sellStep(StoreTypeItem::PerseveranceStep, [](const IAPItem& item, const Ref<IAPItemData>& product) {
    item.perseveranceManager->ReceivePurchasedStep(product);
});
