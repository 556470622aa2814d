// The chain of quests, of which one is current: it says what to do next, counts it, and pays. Its number is how far the player has
// come, and gates ask for it:
//
//   if (QuestManager::CurrentQuest() >= 20) ...
//   QuestManager::Instance()->OnUpdateQuest.Register(this, &UIStore::Refresh);   // another quest is current
//   QuestManager::OnUpdateQuestProgress().Register(this, &UIQuests::Show);       // or the current one got further
//
// Its quests are in content/progression/quests.json; what each kind counts is in QuestGoals.cpp.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/pools/Singleton.h"
#include "game/progression/types.h"

class KV_SaveGroup;
class QuestConfiguration;
class QuestData;
class QuestInfoTrackSO;
enum class ExpeditionRank;

class QuestManager : public Singleton<QuestManager> {
public:
    Usual<QuestConfiguration> configuration{"QuestChain"};
    Usual<KV_SaveGroup> questSave{"QuestsSave"};
    Usual<QuestInfoTrackSO> questRun;
    Usual<SharedBool> paidEarlierQuests;  // those that he had done before there were any: a window tells him

    Event<> OnInitialize, OnStartNewQuest, OnUpdateQuest, OnCompleteQuest;
    static Event<UpdateQuestProgress>& OnUpdateQuestProgress();
    static Event<>& OnCollectQuest();  // it was paid, and is still the current one

    static int CurrentQuest();                  // counts from 1; one more than there are once all are done
    static Ref<QuestData> CurrentQuestData();   // the last one, once all are done
    static Ref<QuestData> FindOpen(QuestType);  // the current one, if it is of that kind and there is still something to do
    static Ref<QuestData> GetNextToDo();        // the first one that doesn't only wait to be paid
    static UpdateQuestProgress GetUpdateQuestProgress();
    static bool IsCompletedQuest(int number);
    static bool IsCurrentDone() { return Instance()->SeeIfDone(); }  // and waits to be paid
    static bool Initialized();
    static void CollectReward(Vector3 position);  // nothing happens before the quest is completed
    /// The rank of expedition that the current quest still waits for.
    static bool TryGetPreferredExpeditionRank(ExpeditionRank&);

    // what moves the current quest comes in by these two
    void Refresh(bool isNew = false);
    void Count(double amount);
    double GetCounted() const { return currentMissionProgress; }

    // for the console
    static void ForceFinishCurrentQuest();
    static void ForcePreviousQuest();

    FIELDS(QuestManager, Singleton<QuestManager>, configuration, questSave, questRun, paidEarlierQuests)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    int GetOrder() const override { return -20; }  // after those whom it asks

private:
    Ref<QuestData> Current() const { return Get(currentQuestIndex); }
    Ref<QuestData> Get(int index) const;  // the last one, if there are fewer
    bool IsFinished() const;
    void CheckInitialized();
    void FindEarlierQuests();
    void PassEarlierQuests(std::optional<Vector3> drops);
    void Pay(std::optional<Vector3> drops);
    void Listen();
    static void AskForExpedition();
    void StartQuest(int index);
    UpdateQuestProgress GetSnapshot(bool isNew);
    bool IsMet() const;
    bool SeeIfDone();
    void SetCompleted(bool);
    void Collect(Vector3 position);
    void CountEarlierCards();
    void ReportCompleted();

    std::unique_ptr<Object> listener;  // what moves the current quest ends with it
    int currentQuestIndex = 0;
    double currentMissionProgress = 0;
    bool completed = false;  // seen so; it stays that way
    bool initialized = false;
};
