// Leads through the chain of quests. One quest is current: it says what to do next, and pays once that is done. Its number tells
// how far the player has come, and gates ask for it:
//
//   if (QuestManager::CurrentQuest() >= 20) ...
//   QuestManager::Instance()->OnUpdateQuest.Register(this, &UIStore::Refresh);   // another quest is current
//   QuestManager::OnUpdateQuestProgress().Register(this, &UIQuests::Show);       // or the current one got further
//
// The quests are in content/progression/quests.json; what each kind counts is in QuestGoals.cpp.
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
    Usual<SharedBool> paidEarlierQuests;  // set if the player was paid for what he had done before there were quests: a window tells him

    Event<> OnInitialize, OnStartNewQuest, OnUpdateQuest, OnCompleteQuest;
    static Event<UpdateQuestProgress>& OnUpdateQuestProgress();
    static Event<>& OnCollectQuest();  // raised when a quest was paid, while it is still the current one

    static int CurrentQuest();                  // the number, from 1; once all quests are done, one more than there are
    static Ref<QuestData> CurrentQuestData();   // the last one, once all are done
    static Ref<QuestData> FindOpen(QuestType);  // the current quest, if it is of that kind and not done yet
    static Ref<QuestData> GetNextToDo();        // the first quest, from the current one on, that isn't met yet
    static UpdateQuestProgress GetUpdateQuestProgress();
    static bool IsCompletedQuest(int number);
    static bool IsCurrentDone() { return Instance()->SeeIfDone(); }  // done, and its reward not yet collected
    static bool Initialized();
    static void CollectReward(Vector3 position);  // does nothing unless the quest is completed
    /// The rank of expedition that the current quest still asks for. False if it asks for none.
    static bool TryGetPreferredExpeditionRank(ExpeditionRank&);

    // the current quest's listeners report progress by these two
    void Refresh(bool isNew = false);
    void Count(double amount);
    double GetCounted() const { return currentMissionProgress; }  // what Count() has added up for the current quest

    // for the console
    static void ForceFinishCurrentQuest();
    static void ForcePreviousQuest();

    FIELDS(QuestManager, Singleton<QuestManager>, configuration, questSave, questRun, paidEarlierQuests)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    int GetOrder() const override { return -20; }  // after the managers that it asks

private:
    Ref<QuestData> Current() const { return Get(currentQuestIndex); }
    Ref<QuestData> Get(int index) const;  // the last quest, if there are fewer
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

    std::unique_ptr<Object> listener;  // handlers for the current quest's progress end with this object
    int currentQuestIndex = 0;
    double currentMissionProgress = 0;
    bool completed = false;  // once true, it stays so until the next quest
    bool initialized = false;
};
