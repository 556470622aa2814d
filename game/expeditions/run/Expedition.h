// One of the five expeditions on the map: its city, its team, when the team left, and how far it has come. All of it is saved.
// The ExpeditionManager owns it, and calls UpdateExpedition() to find out whether the team is back.
#pragma once
#include "engine/shared/Event.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/types.h"
#include "game/expeditions/types.h"
#include "game/save/SavedValues.h"

class AllyData;
class ExpeditionReward;
class ExpeditionVariable;
class HeroData;
class KV_SaveGroup;
class Worker;

struct Expedition : std::enable_shared_from_this<Expedition> {
    using Found = KV_Dictionary<Currency, double>;

    ExpeditionPlace Place{};
    ExpeditionRank Rank{};
    int Requirement = 0, Reward = 0;  // indexes in the lists of its rank's ExpeditionVariable
    int Leader = -1;                  // index in the WorkersManager's list of heroes; -1: none
    int RemovedMinutes = 0;           // by skips, for a coupon or a video
    int BonusReduce = 0;              // minutes that its allies' bonuses save, fixed at the start
    int RVUseds = 0;                  // number of skips used
    bool InExpedition = false;        // the team has left; stays true when it is back
    bool Completed = false, Collected = false;
    std::string StartExpeditionString;
    std::vector<int> IndexAllies;     // one for each ally needed; -1: not chosen yet
    int Index = 0;                    // its slot, set by Attach() whatever was saved

    DateTime StartExpeditionTime;
    static constexpr int mostSkips = 4;

    /// Called by the manager for each new or loaded expedition, with the group that it is saved in and its slot.
    void Attach(const Ref<KV_SaveGroup>&, int slot);
    void Save(bool saveImmediately);

    // ---- its state and its journey
    ExpeditionState State() const {
        return Completed ? ExpeditionState::Completed : InExpedition ? ExpeditionState::InProgress : ExpeditionState::Available;
    }
    bool HasSpoils() const { return Completed && !Collected; }
    const ::ExpeditionReward& ExpeditionReward() const;
    int AlliesRequired() const;
    Ref<AllyData> SpecificAllyRequired() const;  // the ally that must have the first place, or null
    bool NeedSpecificAlly() const { return bool(SpecificAllyRequired()); }
    KV_Time Duration() const;         // whole minutes, less what the allies' bonuses save
    TimeSpan RemainingTime() const;   // below zero once the team is back
    float Progress() const;           // 0 to 1

    // ---- its team
    bool HasLeader() const { return Leader >= 0; }
    Ref<::HeroData> HeroData() const;
    std::vector<Ref<Worker>> GetWorkers() const;
    void SetAlly(int index, const Ref<Worker>&);  // null: frees the place, and a team that is away turns back
    void SetLeader(const Ref<::HeroData>&);
    void SetLeader(int index);
    void Clear() const;                           // frees the leader and the allies for other work
    void StopExpedition();                        // the same, and empties the team

    // ---- from the start to the reward. Callers check first whether the action is allowed
    bool CanStartExpedition() const;
    bool CanBeStaffed() const;  // enough heroes and allies are free for all empty places
    void StartExpedition();
    bool CanRemoveMinutes() const { return RVUseds < mostSkips; }
    void RemoveMinutes(int amountMinutes);
    void UpdateExpedition();
    /// Marks it as claimed. ExpeditionClaim has paid the reward before that.
    void ClaimReward(const Found& resources, float supplies);

    Event<Saved<Expedition>> onCompleteExpedition, onStartExpedition, onReduceTime;
    Event<> onStopExpedition, onUpdateLeader, onUpdateAllies;
    Event<Saved<Expedition>, Found, float> onCollectExpedition;  // with the currencies and the number of supplies found

    FIELDS(Expedition, NoBase, Place, Rank, Requirement, Reward, Leader, RemovedMinutes, BonusReduce, RVUseds, InExpedition, Completed,
           Collected, StartExpeditionString, IndexAllies, Index)

private:
    void TurnBack();
    const ExpeditionVariable& GetContent() const;
    int CalculateBonusReduce() const;

    Ref<KV_SaveGroup> save;
};
