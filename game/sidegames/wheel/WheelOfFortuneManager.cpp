/*
 * Decides what the next spin costs, draws prizes and remembers them until they are paid. Free,
 * bought and paid spins all end in DoRoll(), which stores the drawn slice in "owed" and saves
 * before it raises OnRoll; Claim() later clears it and hands out the reward. The counters mirror
 * the save group and are loaded by Initialize(), which must succeed before Update() is of use.
 * Update() notices the end of a day or of a pause.
 */
#include "game/sidegames/wheel/WheelOfFortuneManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "game/core/RunBoard.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/Period.h"
#include "game/core/time/TimeHelper.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/store/VIPReward.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(WheelOfFortuneManager);

static constexpr int mostDrops = 10;

/// Registers here, not in Initialize(): bought spins count even before the wheel opens.
void WheelOfFortuneManager::OnEnable() { onPurchaseSpins->Register(this, &WheelOfFortuneManager::OnPurchaseSpins); }

void WheelOfFortuneManager::Initialize() {
    // Can be called repeatedly: it does nothing while the gate is closed or once the save is
    // loaded.
    if (initialized || !opens.IsOpen()) return;
    lastRollTime = TimeHelper::GetPastTime(save->Get("LastRollTime", ""));
    freeUseds = save->Get("FreeUseds", 0);
    rvUseds = save->Get("RVUseds", 0);
    bankRolls = save->Get("BankRolls", 0);
    // -1 means that no prize is owed.
    owed = save->Get("OwedSlice", -1);
    initialized = true;
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {
        mark("Main/ButtonWheel/Free", CanRoll() && !MustPay());  // only this is a gift
        mark("Main/ButtonWheel/Paid", MustPay());
    });
    PayOwed();
    Update();
}

void WheelOfFortuneManager::OnDisable() {
    for (auto* event : {&OnRoll, &OnUseBank, &OnNewDay, &OnEndCooldown}) event->Reset();
    // The next Initialize() then loads the counters from the save again.
    initialized = couldRoll = false;
}

void WheelOfFortuneManager::Save() const {
    save->Set("LastRollTime", TimeHelper::TimeFormatted(lastRollTime), false);
    save->Set("FreeUseds", freeUseds, false);
    save->Set("RVUseds", rvUseds, false);
    save->Set("BankRolls", bankRolls, false);
    save->Set("OwedSlice", owed);
}

// ---- time

Period WheelOfFortuneManager::GetDay() const { return {*save, "StartWheelOfFortune", Day::Shared}; }

void WheelOfFortuneManager::Update() {
    if (GetDay().IsOver()) NewDay();
    // The exchange stores the new answer and returns the old one, so the event is raised only on a
    // change from "can't" to "can".
    if (!std::exchange(couldRoll, CanRoll()) && couldRoll) OnEndCooldown.Raise();
}

// Only the day's counters start again; bought spins and an owed prize carry over.
void WheelOfFortuneManager::NewDay() {
    GetDay().Begin();
    lastRollTime = TimeHelper::GetTimeFromString("");
    freeUseds = rvUseds = 0;
    Save();
    OnNewDay.Raise();
}

TimeSpan WheelOfFortuneManager::LeftTimeCooldown() const {
    return std::max(TimeSpan{}, TimeHelper::RemainingTime(lastRollTime, cooldownTime.GetTimeSpan()));
}
TimeSpan WheelOfFortuneManager::GetTimeLeft() const {
    return std::max(TimeSpan{}, GetDay().GetLeft());
}

// ---- spins

/// Today's free spin comes before bought ones, even if the wheel still rests after one of them: otherwise a player who spins once a
/// day would pay for what is free.
WheelOfFortuneManager::Spin WheelOfFortuneManager::GetNextSpin() const {
    bool hasVip = IsVipRewardActive(VIPRewardType::FreeDailySpins);
    // Spins in the bank lift both the daily limit and the pause. With the default 1 + 4 spins, an
    // empty bank and 2 used, the result is Resting during the pause and Paid after it; with 3 in
    // the bank it is Banked at once.
    if (bankRolls <= 0) {
        if (SpinsLeft() <= 0) return Spin::NoneToday;
        if (LeftTimeCooldown() > TimeSpan{}) return Spin::Resting;
    }
    // SpinsLeft() is asked again because a filled bank skips the check above.
    if (hasVip && SpinsLeft() > 0) return Spin::Vip;
    if (freeUseds < amountFree) return Spin::Free;
    return bankRolls > 0 ? Spin::Banked : Spin::Paid;
}

void WheelOfFortuneManager::Roll() {
    Spin spin = GetNextSpin();
    if (spin == Spin::Banked) --bankRolls;
    else if (spin == Spin::Free || spin == Spin::Vip) ++(freeUseds < amountFree ? freeUseds : rvUseds);
    else return;
    DoRoll(false);
    if (spin == Spin::Banked) OnUseBank.Raise();
}

void WheelOfFortuneManager::RewardRoll() {
    // Doesn't ask for the next spin's price, as it was just paid. The counter goes up first so
    // that DoRoll() saves it.
    ++rvUseds;
    DoRoll(true);
}

void WheelOfFortuneManager::DoRoll(bool isPaid) {
    // Must come before the draw, which overwrites "owed" and would lose the earlier prize.
    PayOwed();
    owed = wheelSlices->GetRandomByProbability();
    lastRollTime = InternetTimeHelper::TimeNow();
    // Saved before anyone hears of the spin, so the prize is still owed if the game ends while the
    // wheel turns.
    Save();
    auto kind = isPaid ? "RV" : "Free";
    Statics<DesignEvents>().Design(fmt::format("Wheel of Fortune:{}:{}", kind, EnumName(RewardedSlice()->Rarity)), TheRun().Level());
    OnRoll.Raise();
    // Notes at once that the wheel may rest now, so that the end of the pause counts as a change.
    Update();
}

/// Adds bought spins to the bank. If the wheel's window is open, one of them starts at once; otherwise the player starts them all.
void WheelOfFortuneManager::OnPurchaseSpins() {
    constexpr int bought = spinsOfPack + 1;
    // Reads the save and not the field, which is still 0 if the wheel hasn't been initialized.
    bankRolls = save->Get("BankRolls", 0) + bought;
    save->Set("BankRolls", bankRolls);
    auto* window = TheWorld().Find<UIWheelOfFortune>();
    if (!window || !window->IsOpen()) return UIPopupReward::ShowInBreak(fmt::format("×{}", bought), "cartwheel", "wheel.Title"_text);
    // Without loaded counters no spin may start by itself; the spins just stay in the bank.
    waitingFocusIAP = initialized;
    RollPurchased();
}

void WheelOfFortuneManager::SetFocusState(bool to) {
    isFocused = to;
    RollPurchased();
}

void WheelOfFortuneManager::RollPurchased() {
    // The focus is checked first, so the waiting flag survives until the player is back. It is
    // then cleared, which gives one automatic spin: 11 bought leave 10 in the bank.
    if (!isFocused || !std::exchange(waitingFocusIAP, false)) return;
    --bankRolls;
    DoRoll(false);
}

// ---- the prize

const WOF_Slice* WheelOfFortuneManager::RewardedSlice() const {
    // An index beyond the list, such as one saved when there were more slices, counts as no prize.
    return owed >= 0 && std::size_t(owed) < wheelSlices->Slices.size() ? &wheelSlices->Slices[owed] : nullptr;
}

/// Pays a prize that the player never collected, because the game ended or another spin came first.
void WheelOfFortuneManager::PayOwed() {
    const WOF_Slice* slice = RewardedSlice();
    if (!slice) return;
    UIPopupReward::ShowOwed(slice->Reward, "wheel.Title"_text);
    // The zero position means that no drops fly.
    Claim({});
}

void WheelOfFortuneManager::Claim(Vector3 position) {
    const WOF_Slice* slice = RewardedSlice();
    if (!slice) return;
    // Cleared and saved before paying, so a second call finds nothing to pay. The slice pointer
    // stays valid, because it points into the list of slices and not at "owed".
    owed = -1;
    Save();
    // A count of 250 gives 10 drops, a count of 3 gives 3.
    int drops = std::min(mostDrops, slice->Reward.Count());
    slice->Reward.CollectReward(position != Vector3{} ? drops : 0, position);
    GameBoxHelper::SendInfoEarn(slice->Reward, "wheel_of_fortune", "", "reward");
}
