// The slot machine, part of a travelling fair that comes on some weekdays. It takes tokens, which expire with the event unless
// they were paid for, and has missions that earn more of them. A prize is saved with its spin, so that it is paid exactly once.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/Gate.h"
#include "game/save/SavedValues.h"
#include "game/sidegames/types.h"

class KV_MissionProgress;
class KV_SaveGroup;
class SM_MissionSO;
class SM_Reward;

class SlotMachineManagerSO : public ConfigAsset {
public:
    using Missions = std::vector<Saved<KV_MissionProgress>>;
    static constexpr int pity = 8;  // after so many spins without a jackpot, the next spin is one
    static constexpr const char* buttonAlert = "Main/SlotMachineButton";  // lit until the player opens the slot machine

    Gate opens;
    Usual<SharedBool> slotMachineActive{"iae_slotmachine_active"};  // set remotely: turns the whole fair off
    std::vector<DaysOfWeekFlags> activeDays;
    int maxRVUse = 2, amountMissionsPerDay = 3;  // both per day
    float jackpotChance = 15;                    // percent
    std::vector<Ref<SM_MissionSO>> missions;
    Filled<Ref<SM_Reward>> rewards;
    Usual<KV_SaveGroup> save{"SlotMachineSave"};
    Usual<SharedVoidEvent> boughtTokenBag, boughtTokenSack, boughtTokenBigBox;

    KV_ObserverEvent<> OnChange;  // tokens, missions or the event have changed
    KV_ObserverEvent<> OnSpin;

    void Refresh();  // once a minute, and when the player returns to the game
    bool IsActiveNow() const;
    int EventId() const { return eventId; }  // the event's first day, such as 20261223; -1: no event
    int GetCurrentEventDayIndex() const;     // 1 on the first day
    DateTime GetEventEndDateTime() const;
    TimeSpan GetRemainingEventTime() const;
    TimeSpan GetTimeUntilDailyRenew() const;

    int Tokens() const { return tokens; }
    int TokensLeftToday() const { return maxRVUse - rvUsed; }
    void ReceiveTokenByRV(bool byCoupon);  // after the player has paid with a coupon, or else with a video

    bool TrySpin();
    std::vector<SM_Reward*> GetEligibleRewards() const;
    const SM_Reward* PendingReward() const;  // the prize of the last spin until it is collected
    bool IsJackpot() const { return isJackpot; }
    void Collect(Vector3 position);

    const Missions& MissionProgresses() const { return progresses; }
    SM_MissionSO* GetMission(const KV_MissionProgress&) const;  // nullptr if the mission no longer exists
    void Claim(KV_MissionProgress&);

    FIELDS(SlotMachineManagerSO, ConfigAsset, opens, slotMachineActive, activeDays, maxRVUse, amountMissionsPerDay, jackpotChance, missions, rewards, save,
           boughtTokenBag, boughtTokenSack, boughtTokenBigBox)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Load();
    void Save();
    void BeginEvent(int id);
    bool HasEightPassed(DateTime now) const;
    void BeginDay();
    void EndEvent();
    void GrantToken(int amount, const std::string& source);
    void Buy(int amount);
    void LoadMissions();
    void NewMissions();
    void Follow(const Saved<KV_MissionProgress>&);
    void UnloadMissions();
    int CountDone() const;  // missions whose reward can be claimed

    bool loaded = false, isJackpot = false;
    bool renewedEarly = false;  // on renewedYmd, but before eight o'clock
    int tokens = 0, bought = 0;  // "bought" tokens are part of "tokens", and are spent last
    int eventId = -1, renewedYmd = 0, pityCount = 0, rvUsed = 0;
    std::string pending;  // the pending reward's name
    Missions progresses;
};
