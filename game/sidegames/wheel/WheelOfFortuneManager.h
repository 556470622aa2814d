// The wheel of fortune: some spins per day, the first free, the others for a coupon or a video, with a pause after each. Bought
// spins are kept in the bank. A prize is owed from the spin on until the player collects it, even if the game is killed.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/Gate.h"
#include "game/core/library/KV_Time.h"

class KV_SaveGroup;
class Period;
class WOF_Slices;
struct WOF_Slice;

class WheelOfFortuneManager : public ConfigAsset {
public:
    /// What the next spin costs, or why there is none.
    enum class Spin { Free, Vip, Banked, Paid, Resting, NoneToday };
    static constexpr int spinsOfPack = 10;  // plus one that starts at once

    Usual<WOF_Slices> wheelSlices;
    Gate opens;
    int amountFree = 1, amountRV = 4;  // each day
    KV_Time cooldownTime;
    Usual<KV_SaveGroup> save{"WheelSave"};
    Usual<SharedVoidEvent> onPurchaseSpins;

    KV_ObserverEvent<> OnRoll, OnUseBank, OnNewDay, OnEndCooldown;

    void Initialize();
    bool Initialized() const { return initialized; }
    void Update();  // once a second

    Spin GetNextSpin() const;
    bool CanRoll() const { return GetNextSpin() < Spin::Resting; }
    bool MustPay() const { return GetNextSpin() == Spin::Paid; }
    int AmountRoll() const { return amountFree + amountRV; }
    int SpinsLeft() const { return AmountRoll() - freeUseds - rvUseds; }
    int BankRolls() const { return bankRolls; }
    void SetFocusState(bool isFocused);
    TimeSpan LeftTimeCooldown() const;
    TimeSpan GetTimeLeft() const;  // until the day ends

    void Roll();        // a spin that costs nothing now
    void RewardRoll();  // a spin that was just paid for
    const WOF_Slice* RewardedSlice() const;  // the prize that is owed; nullptr if there is none
    int IndexRewarded() const { return owed; }
    void Claim(Vector3 position);

    FIELDS(WheelOfFortuneManager, ConfigAsset, wheelSlices, opens, amountFree, amountRV, cooldownTime, save, onPurchaseSpins)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Period GetDay() const;
    void NewDay();
    void DoRoll(bool isPaid);
    void OnPurchaseSpins();
    void RollPurchased();
    void PayOwed();
    void Save() const;

    DateTime lastRollTime;
    int bankRolls = 0, freeUseds = 0, rvUseds = 0, owed = -1;
    bool couldRoll = false, initialized = false, isFocused = true;
    bool waitingFocusIAP = false;  // a bought spin starts when the player returns to the game
};
