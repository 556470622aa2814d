// The wheel of fortune: some spins a day, the first for nothing, the others for a coupon or a video, with a rest after each. What
// the store sells waits in the bank. A prize is owed from the spin on until the player takes it, also over a kill.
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
    static constexpr int spinsOfPack = 10;  // and one at once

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
    TimeSpan GetTimeLeft() const;  // of the day

    void Roll();        // one that costs nothing now
    void RewardRoll();  // one that was just paid for
    const WOF_Slice* RewardedSlice() const;  // what is owed; mostly nothing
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
    bool waitingFocusIAP = false;  // a spin that was bought turns when the player is back
};
