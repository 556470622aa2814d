/*
 * Keeps an index into the chain of quests and, for the quest there, the counted progress and a
 * completed flag; all three are saved. Progress arrives through Count or Refresh. Refresh takes a
 * snapshot, which is also where a met goal turns into a completed quest, and raises it for whoever
 * shows it. Collecting pays, moves the index on and sets up listeners for the new quest. A save
 * without an index is first led past the quests done earlier, which waits until allies and perks
 * are initialized.
 */
#include "game/progression/quests/QuestManager.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Analytics.h"
#include "engine/time/Tween.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/economy/rewards/Worth.h"
#include "game/progression/quests/QuestInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestGoals.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(QuestManager);

struct QuestEvents {
    Event<UpdateQuestProgress> progress;
    Event<> collect;
};
Event<UpdateQuestProgress>& QuestManager::OnUpdateQuestProgress() { return Statics<QuestEvents>().progress; }
Event<>& QuestManager::OnCollectQuest() { return Statics<QuestEvents>().collect; }

static void SendDesignEvent(const char* action) {
    // Takes the number from the current index, so it must be sent before the index moves: index 4
    // is reported as 5.
    Statics<DesignEvents>().Design(fmt::format("quest progression:{}:{}", action, QuestManager::CurrentQuest()), TheRun().Level());
}

// ---- answers

int QuestManager::CurrentQuest() { return HasInstance() ? Instance()->currentQuestIndex + 1 : 1; }
Ref<QuestData> QuestManager::CurrentQuestData() { return HasInstance() ? Instance()->Current() : nullptr; }
Ref<QuestData> QuestManager::FindOpen(QuestType kind) {
    auto quest = CurrentQuestData();
    // IsCurrentDone comes last because it is more than a question: it can mark the quest as
    // completed and raise OnCompleteQuest.
    return quest && quest->QuestType == kind && !IsCurrentDone() ? quest : nullptr;
}
UpdateQuestProgress QuestManager::GetUpdateQuestProgress() { return Instance()->GetSnapshot(false); }
bool QuestManager::Initialized() { return HasInstance() && Instance()->initialized; }

Ref<QuestData> QuestManager::GetNextToDo() {
    auto manager = Instance();
    // A met current quest is skipped by adding 1: index 4, if met, starts the search at 5. The
    // search ends at the last quest even if that one is reached too.
    int next = manager->currentQuestIndex + manager->IsMet(), last = int(manager->configuration->Quests.size()) - 1;
    while (next < last && QuestGoals::IsReached(*manager, *manager->Get(next))) ++next;
    return manager->Get(next);
}

bool QuestManager::IsCompletedQuest(int number) {
    if (number != CurrentQuest()) return number < CurrentQuest();
    return HasInstance() && Instance()->IsMet();
}

bool QuestManager::TryGetPreferredExpeditionRank(ExpeditionRank& rank) {
    rank = ExpeditionRank::White;
    auto quest = CurrentQuestData();
    // Both are asked: completed still holds if the goal has slipped back since, and IsMet already
    // holds when AskForExpedition runs in Refresh, before the snapshot sets the flag.
    if (!quest || quest->QuestType != QuestType::Expeditions || Instance()->completed || Instance()->IsMet()) return false;
    rank = quest->ExpeditionRank;
    return true;
}

Ref<QuestData> QuestManager::Get(int index) const {
    if (!configuration || configuration->Quests.empty()) return nullptr;
    // An index past the end gives the last quest: with 10 quests, index 10 gives the one at 9.
    return configuration->Quests[std::min(std::size_t(index), configuration->Quests.size() - 1)];
}
bool QuestManager::IsFinished() const { return !configuration || std::size_t(currentQuestIndex) >= configuration->Quests.size(); }

bool QuestManager::IsMet() const {
    Ref<QuestData> quest = Current();
    return quest && QuestGoals::Measure(*this, *quest) >= QuestGoals::Target(*this, *quest);
}

bool QuestManager::SeeIfDone() {
    if (!IsFinished() && IsMet()) SetCompleted(true);  // not if all quests are done: else the first quest of a later version would begin as completed
    // IsMet matters here only once all quests are done, when the flag is no longer set.
    return completed || IsMet();
}

UpdateQuestProgress QuestManager::GetSnapshot(bool isNew) {
    Ref<QuestData> quest = Current();
    // Without quests, LastCollected makes the panel hide itself.
    if (!quest) return {.LastCollected = true, .QuestInt = 1};
    bool isDone = SeeIfDone();
    auto& reward = configuration->RewardOf(*quest);
    // Share divides by at least 1, so a target of 0 does no harm; 12 of 15 gives 0.8. Index 4 is
    // shown as "#005".
    return {
        .QuestNumber = "quest.Number"_text.Get(fmt::format("#{:03}", currentQuestIndex + 1)),
        .Completed = isDone,
        .LastCollected = IsFinished(),
        .Description = QuestGoals::Describe(*quest),
        .Progress = QuestGoals::GetProgress(*this, *quest),
        .Share = float(std::clamp(QuestGoals::Measure(*this, *quest) / std::max(QuestGoals::Target(*this, *quest), 1.0), 0.0, 1.0)),
        .RewardText = GameBoxHelper::CreateEmoji(reward.GetIcon()) + NumberText(Worth::Today(reward), "0.##"),
        .QuestInt = currentQuestIndex + 1,
        .NewQuest = isNew,
    };
}

// ---- the run

void QuestManager::OnCreate() {
    if (!questSave) return;
    // A negative index becomes 0. One past the end is kept, since it means that all quests are
    // done.
    currentQuestIndex = std::max(questSave->Get("Current", 0), 0);
    currentMissionProgress = questSave->Get("Progress", 0.0);
    completed = questSave->Get("Completed", false);
}

void QuestManager::OnFirstFrame() {
    if (!configuration) return;
    // Before CheckInitialized, whose Refresh may complete the quest at once: the tracker must
    // already be listening then.
    if (questRun) questRun->Init();
    Listen();
    After(this, 1, Clock::Scaled, [this] { CountEarlierCards(); });
    TheRun().onLevelStart->Register(this, [this] { if (initialized) Refresh(); });  // the reward's worth may have grown
    TheAllies().roster->OnInitialize.Register(this, &QuestManager::CheckInitialized);
    ThePerks().OnInitialize.Register(this, &QuestManager::CheckInitialized);
    // Both may have been initialized before the handlers were registered.
    CheckInitialized();
}

void QuestManager::CheckInitialized() {
    if (initialized || !TheAllies().roster->Initialized() || !ThePerks().Initialized()) return;
    initialized = true;
    // Before OnInitialize, so that its handlers already see the quest at which the player really
    // stands.
    FindEarlierQuests();
    OnInitialize.Raise();
    Refresh();
}

void QuestManager::OnFrame() {
    if (questRun) questRun->UpdateTrack();
}
void QuestManager::OnDestroy() {
    if (questRun) questRun->OnDestroyManager();
}

void QuestManager::Listen() {
    // The old handlers go first, so that no event counts for two quests.
    listener.reset();
    AskForExpedition();
    if (IsFinished()) return;
    TheProgression().currentGoal->SetValue(Current()->QuestType);
    listener = std::make_unique<Object>();
    QuestGoals::Listen(*this, *Current(), *listener);
}

void QuestManager::Count(double amount) {
    currentMissionProgress += amount;
    questSave->Set("Progress", currentMissionProgress);
    Refresh();
}

void QuestManager::Refresh(bool isNew) {
    AskForExpedition();
    OnUpdateQuestProgress().Raise(GetSnapshot(isNew));
    // After the snapshot, which sets the completed flag that this reads.
    ReportCompleted();
}

/// Tells the expeditions which rank the current quest still asks for, so that one of that rank is offered.
void QuestManager::AskForExpedition() {
    ExpeditionRank rank;
    TheExpeditions().askedRank->SetValue(TryGetPreferredExpeditionRank(rank) ? rank : ExpeditionRank());
}

/// Saved, so that a goal that was reached stays reached, whatever the player sells or puts away later.
void QuestManager::SetCompleted(bool to) {
    // Only a change is saved and raised, so repeated checks of a met goal raise OnCompleteQuest
    // once.
    if (completed == to) return;
    completed = to;
    questSave->Set("Completed", to);
    if (to) OnCompleteQuest.Raise();
}

/// Reports each completed quest once per device, even if the player's progress was reset since.
void QuestManager::ReportCompleted() {
    constexpr const char* key = "DESIGN_EVENTS_LAST_COMPLETED_QUEST";
    // Compares with the highest number reported so far: after 7, a reset player's quest 5 sends
    // nothing, and 8 is sent again.
    if (!completed || IsFinished() || Preferences::Hidden().GetInt(key) >= CurrentQuest()) return;
    SendDesignEvent("completed");
    Preferences::Hidden().SetInt(key, CurrentQuest());
}

/// Quest 14 asks for weapon cards, and also counts those that the player found before it.
void QuestManager::CountEarlierCards() {
    constexpr int number = 14;
    if (CurrentQuest() != number || SeeIfDone()) return;
    if (EquipmentsManager::GetAmountCards(WeaponSet::Knife) > 1 || WeaponManager::GetWeaponLevel(WeaponSet::Knife) >= 2) Count(1);
}

// ---- players from before there were quests

/// For a save without quests: pays all quests up to the player's level, and stops at the first that he has never done.
void QuestManager::FindEarlierQuests() {
    // StartQuest writes this key, so the search below runs once per save.
    if (questSave->HasKey("Current")) return;
    auto& quests = configuration->Quests;
    auto last = std::find_if(quests.rbegin(), quests.rend(), [](auto& quest) {
        return quest->QuestType == QuestType::Level && quest->RequirementValue < TheRun().Level();
    });
    // Stores how many quests may be passed, 0 if none was found. With level quests for 10, 20 and
    // 30 at indices 3, 8 and 12, a player at level 25 gets 9: indices 0 to 8.
    questSave->Set("Earlier", int(quests.rend() - last));
    StartQuest(0);
    PassEarlierQuests({});
    paidEarlierQuests->SetValue(currentQuestIndex > 0);
    Listen();
}

void QuestManager::PassEarlierQuests(std::optional<Vector3> drops) {
    // Collect calls this too: once the player has done the quest that stopped it, the earlier ones
    // behind that are paid in one go, up to the saved end.
    for (int end = questSave->Get("Earlier", 0); currentQuestIndex < end && !IsFinished() && QuestGoals::WasDoneEarlier(*this, *Current());) {
        Pay(drops);
        StartQuest(currentQuestIndex + 1);
    }
}

// ---- from one quest to the next

void QuestManager::CollectReward(Vector3 position) { Instance()->Collect(position); }

/// Pays the reward and starts the next quest in one change: if the game is killed, the save has both or neither.
void QuestManager::Collect(Vector3 position) {
    // IsFinished is needed because Current() still gives the last quest after the end, and its met
    // goal would pay again.
    if (IsFinished() || !SeeIfDone()) return;
    SendDesignEvent("claimed");
    Pay(position);
    OnCollectQuest().Raise();
    StartQuest(currentQuestIndex + 1);
    PassEarlierQuests(position);
    OnStartNewQuest.Raise();
    OnUpdateQuest.Raise();
    Refresh(true);  // the new quest may be done already
    // Last, so that nothing raised above counts as progress of the new quest.
    Listen();
}

void QuestManager::Pay(std::optional<Vector3> drops) {
    auto& reward = configuration->RewardOf(*Current());
    reward.CollectReward(drops ? 5 : 0, drops.value_or(Vector3(0)));
    // This uses the index from 0, unlike the design events: quest 5 is "quest_4" here.
    GameBoxHelper::SendInfoEarn(reward, "quest", fmt::format("quest_{}", currentQuestIndex), "reward");
}

// Leaves the quest without listeners and tells no one; the caller must call Listen and Refresh
// where they are needed.
void QuestManager::StartQuest(int index) {
    listener.reset();
    SetCompleted(false);
    currentMissionProgress = 0;
    currentQuestIndex = index;
    questSave->Set("Progress", currentMissionProgress);
    questSave->Set("Current", currentQuestIndex);
}

void QuestManager::ForceFinishCurrentQuest() {
    // The flag alone is enough, even if the goal isn't met. After the last quest it stays false.
    Instance()->SetCompleted(!Instance()->IsFinished());
    Instance()->Refresh();
}

void QuestManager::ForcePreviousQuest() {
    auto self = Instance();
    // The first quest starts over. Counted progress is lost in either case.
    self->StartQuest(std::max(self->currentQuestIndex - 1, 0));
    self->Listen();
    self->Refresh(true);
}
