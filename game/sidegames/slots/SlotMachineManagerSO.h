// The slot machine, which comes with a travelling fair: it runs on some weekdays, takes tokens that belong to that event only, and
// has missions that earn more of them. What it owes is stored with the spin, and paid once.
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
    static constexpr int pity = 8;  // so many spins without a jackpot, and the next one is
    static constexpr const char* buttonAlert = "Main/SlotMachineButton";  // until he looks there

    Gate opens;
    Usual<SharedBool> slotMachineActive{"iae_slotmachine_active"};  // from afar the whole fair can be called off
    std::vector<DaysOfWeekFlags> activeDays;
    int maxRVUse = 2, amountMissionsPerDay = 3;  // a day
    float jackpotChance = 15;                    // percent
    std::vector<Ref<SM_MissionSO>> missions;
    Filled<Ref<SM_Reward>> rewards;
    Usual<KV_SaveGroup> save{"SlotMachineSave"};
    Usual<SharedVoidEvent> boughtTokenBag, boughtTokenSack, boughtTokenBigBox;

    KV_ObserverEvent<> OnChange;  // of tokens, missions or days
    KV_ObserverEvent<> OnSpin;

    void Refresh();  // once a minute, and when the player comes back
    bool IsActiveNow() const;
    int EventId() const { return eventId; }  // its first day, 20261223; -1: none
    int GetCurrentEventDayIndex() const;     // from 1
    DateTime GetEventEndDateTime() const;
    TimeSpan GetRemainingEventTime() const;
    TimeSpan GetTimeUntilDailyRenew() const;

    int Tokens() const { return tokens; }
    int TokensLeftToday() const { return maxRVUse - rvUsed; }
    void ReceiveTokenByRV(bool byCoupon);  // else by a video: it was paid already

    bool TrySpin();
    std::vector<SM_Reward*> GetEligibleRewards() const;
    const SM_Reward* PendingReward() const;  // spun, and still to be taken
    bool IsJackpot() const { return isJackpot; }
    void Collect(Vector3 position);

    const Missions& MissionProgresses() const { return progresses; }
    SM_MissionSO* GetMission(const KV_MissionProgress&) const;  // none: it no longer exists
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
    void BeginDay();
    void EndEvent();
    void GrantToken(int amount, const std::string& source);
    void Buy(int amount);
    void LoadMissions();
    void NewMissions();
    void Follow(const Saved<KV_MissionProgress>&);
    void UnloadMissions();
    int CountDone() const;  // missions that wait to be claimed

    bool loaded = false, isJackpot = false;
    int tokens = 0, bought = 0;  // bought: the last of the tokens to be used
    int eventId = -1, renewedYmd = 0, pityCount = 0, rvUsed = 0;
    std::string pending;  // the name of the reward
    Missions progresses;
};
