// Owns the five expeditions on the map. It draws new ones, notices when a team is back, replaces each expedition that was
// claimed, and once a day those that weren't started.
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

/// One of the first expeditions, which are the same for every player.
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
    Usual<KV_SaveGroup> tutorialSave;                     // says whether the expeditions' tutorial is over; then offers change daily
    Usual<KV_SaveGroup> expeditionSave{"ExpeditionsSave"};
    Reward expedidionPlaceReward;                         // the gift of each city that was visited
    Usual<KV_NotificationData> expeditionIsBack;
    Ref<KV_SoundSet> SFX_CompleteExpedition;
    LocalizedString backLocalized = "expeditions.IsBack"_text, idleLocalized = "expeditions.Idle"_text;

    ExpeditionHistory History;
    KV_ObserverEvent<> OnLoad;
    KV_ObserverEvent<ExpeditionPlace> onCollectRewardPlace;
    Event<ExpeditionPlace, Saved<Expedition>> onChangeSkill;  // the city of a replaced expedition, and the new one
    Event<Saved<Expedition>> onStartExpedition, onCompleteExpedition, onReduceTimeExpedition;
    Event<Saved<Expedition>> onCollectExpedition;             // claimed: already in History, not replaced yet

    bool Loaded() const { return loaded; }
    const Records& ActiveExpeditions() const { return activeExpeditions; }
    Saved<Expedition> GetExpedition(int slot) const;  // null if the slot is empty
    bool ThisWorkerInExpedition(const Worker&) const;
    bool IsWaiting(const Expedition&) const;  // it could be sent off
    bool InExpeditionTutorial() const;
    void CollectLocationReward(ExpeditionPlace, Vector3 position);
    void OpenWindow(int slot);  // opens the map first, if it isn't open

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
    Period GetDay() const;  // the day of offers, after which unstarted expeditions are replaced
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
    Occupied quarantined;       // invalid saved expeditions: they keep their save, slot, place and rank
    std::string reportedCreationError;
    Interval contUpdate{0.8f};
    bool loaded = false;
};
