// One of the five journeys on the map: where it goes, who goes, when they left, and how far they have come. It is saved whole;
// the ExpeditionManager owns it and asks it now and then whether they are back.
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
    int Requirement = 0, Reward = 0;  // in the lists of its rank
    int Leader = -1;                  // in the WorkersManager's list of heroes
    int RemovedMinutes = 0;           // by skips
    int BonusReduce = 0;              // minutes that its allies save, fixed when they leave
    int RVUseds = 0;                  // skips
    bool InExpedition = false;        // they left; it stays so when they are back
    bool Completed = false, Collected = false;
    std::string StartExpeditionString;
    std::vector<int> IndexAllies;     // one for each who is needed; -1: still to be found
    int Index = 0;                    // of its slot, whatever a save says

    DateTime StartExpeditionTime;
    static constexpr int mostSkips = 4;

    /// The manager gives each expedition its slot of a save group.
    void Attach(const Ref<KV_SaveGroup>&, int slot);
    void Save(bool saveImmediately);

    // ---- what it is like
    ExpeditionState State() const {
        return Completed ? ExpeditionState::Completed : InExpedition ? ExpeditionState::InProgress : ExpeditionState::Available;
    }
    bool HasSpoils() const { return Completed && !Collected; }
    const ::ExpeditionReward& ExpeditionReward() const;
    int AlliesRequired() const;
    Ref<AllyData> SpecificAllyRequired() const;  // who must be the first of them, or nobody
    bool NeedSpecificAlly() const { return bool(SpecificAllyRequired()); }
    KV_Time Duration() const;         // in whole minutes, less what those save who went
    TimeSpan RemainingTime() const;   // below zero once they are back
    float Progress() const;           // 0 to 1

    // ---- who goes
    bool HasLeader() const { return Leader >= 0; }
    Ref<::HeroData> HeroData() const;
    std::vector<Ref<Worker>> GetWorkers() const;
    void SetAlly(int index, const Ref<Worker>&);  // nobody: whoever is on the way turns back
    void SetLeader(const Ref<::HeroData>&);
    void SetLeader(int index);
    void Clear() const;                           // all of them are free again
    void StopExpedition();                        // and nobody is chosen any more

    // ---- its course; whoever calls has asked whether he may
    bool CanStartExpedition() const;
    bool CanBeStaffed() const;  // there is somebody free for every place that is still empty
    void StartExpedition();
    bool CanRemoveMinutes() const { return RVUseds < mostSkips; }
    void RemoveMinutes(int amountMinutes);
    void UpdateExpedition();
    /// Marks it as claimed. What was found has been paid before.
    void ClaimReward(const Found& resources, float supplies);

    Event<Saved<Expedition>> onCompleteExpedition, onStartExpedition, onReduceTime;
    Event<> onStopExpedition, onUpdateLeader, onUpdateAllies;
    Event<Saved<Expedition>, Found, float> onCollectExpedition;  // with the resources and the supplies that were found

    FIELDS(Expedition, NoBase, Place, Rank, Requirement, Reward, Leader, RemovedMinutes, BonusReduce, RVUseds, InExpedition, Completed,
           Collected, StartExpeditionString, IndexAllies, Index)

private:
    void TurnBack();
    const ExpeditionVariable& GetContent() const;
    int CalculateBonusReduce() const;

    Ref<KV_SaveGroup> save;
};
