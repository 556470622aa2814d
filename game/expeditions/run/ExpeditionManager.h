// The five expeditions that are offered or on their way. It draws new ones, notices who is back, puts a new one in the place of
// each that was claimed, and once a day replaces those that nobody wanted.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/Reward.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/run/ExpeditionHistory.h"

class ExpeditionVariable;
class KV_NotificationData;
class KV_SoundSet;
class Mark;
class Period;

/// One of the first expeditions, the same for everybody.
struct ExpeditionTutorial {
    ExpeditionPlace Place{};
    ExpeditionRank Rank = ExpeditionRank::White;
    bool RandRequired = false;
    int Required = 0;
    FIELDS(ExpeditionTutorial, NoBase, Place, Rank, RandRequired, Required)
};

class ExpeditionManager : public Singleton<ExpeditionManager> {
public:
    using Records = std::vector<Saved<Expedition>>;
    static constexpr int slots = 5;

    KV_Dictionary<ExpeditionRank, Ref<ExpeditionVariable>> expeditions;
    std::vector<ExpeditionTutorial> tutorialExpeditions;  // one for each slot
    Usual<SharedVoidEvent> onStartAnyExpedition;
    Usual<KV_SaveGroup> tutorialSave;                     // once their lesson is over there are new ones each day
    Usual<KV_SaveGroup> expeditionSave{"ExpeditionsSave"};
    Reward expedidionPlaceReward;                         // of each place that was visited, once
    Usual<KV_NotificationData> expeditionIsBack;
    Ref<KV_SoundSet> SFX_CompleteExpedition;
    LocalizedString backLocalized = "expeditions.IsBack"_text, idleLocalized = "expeditions.Idle"_text;

    ExpeditionHistory History;
    KV_ObserverEvent<> OnLoad;
    KV_ObserverEvent<ExpeditionPlace> onCollectRewardPlace;
    Event<ExpeditionPlace, Saved<Expedition>> onChangeSkill;  // where the old one led; the new one in its place
    Event<Saved<Expedition>> onStartExpedition, onCompleteExpedition, onReduceTimeExpedition;
    Event<Saved<Expedition>> onCollectExpedition;             // it is in the history already, and still in its place

    bool Loaded() const { return loaded; }
    const Records& ActiveExpeditions() const { return activeExpeditions; }
    Saved<Expedition> GetExpedition(int slot) const;  // none: the slot is empty
    bool ThisWorkerInExpedition(const Worker&) const;
    bool IsWaiting(const Expedition&) const;  // it could leave, and nobody else is out
    bool InExpeditionTutorial() const;
    void CollectLocationReward(ExpeditionPlace, Vector3 position);
    void OpenWindow(int slot);  // from anywhere: it lies on the map

    void FindMistakes(Mistakes&) const;
    FIELDS(ExpeditionManager, Singleton, expeditions, tutorialExpeditions, onStartAnyExpedition, tutorialSave, expeditionSave,
           expedidionPlaceReward, expeditionIsBack, SFX_CompleteExpedition, backLocalized, idleLocalized)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    // ---- drawing (ExpeditionManager_Offers.cpp)
    struct Occupied {
        std::vector<ExpeditionPlace> places;
        std::vector<ExpeditionRank> ranks;
        void Add(const Expedition&);
    };
    struct Content {
        std::vector<int> requirements, rewards;
        explicit operator bool() const { return !requirements.empty() && !rewards.empty(); }
    };
    using Replacements = std::vector<std::pair<Saved<Expedition>, Saved<Expedition>>>;

    void LoadSlot(int slot);
    void TellWhoIsAway() const;
    bool IsSaved(int slot) const;
    void OfferNewOnes();
    Period GetDay() const;  // of offers
    Content GetContent(ExpeditionRank) const;
    void Mend(Expedition&) const;
    bool IsValidSavedExpedition(const Expedition&) const;
    Occupied GetOccupied() const;
    std::optional<ExpeditionRank> DrawRank(const Occupied&) const;
    Saved<Expedition> Draw(int slot, const Occupied&);
    Saved<Expedition> Make(int slot, ExpeditionPlace, ExpeditionRank, int requirement, int reward) const;
    bool CreateTutorialExpeditions();
    bool FillEmptySlots();
    void Commit(const Records&);
    void Replace(const Saved<Expedition>&);
    void ReplaceAllOfYesterday();
    void Commit(const Replacements&);
    bool Fail(const std::string& message);

    void TakeIn(const Saved<Expedition>&);
    void OnComplete(const Saved<Expedition>&);
    void OnStart(const Saved<Expedition>&);
    void OnCollect(const Saved<Expedition>&, const Expedition::Found&, float supplies);
    void CheckTutorial();
    void CallPlayer(const Mark&);
    void CheckIdle();
    void SayIdle();
    bool IsIdle() const;

    Records activeExpeditions;  // by slot
    Occupied quarantined;       // what was saved but makes no sense: it stays as it is, and keeps its slot
    std::string reportedCreationError;
    Interval contUpdate{0.8f};
    bool loaded = false;
};
