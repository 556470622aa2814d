// The player's allies: who waits on the bench, who stands in the formation, how far each kind has come, and all that changes
// this. There is one, TheAllies().roster, out of content/allies/roster.json; whoever shows allies listens to its events.
//
// Its source files: AlliesManager.cpp loads and answers, _Recruiting, _Merging (with the bench's order and who is sent away)
// and _Moves do what their names say.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/allies/roster/AlliesDesignEvents.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/supplies/CardSupply.h"

class AlliesCollection;
class AllyData;
class AllyDamageCalculation;
class BenchManager;
class KV_SaveGroup;
class KV_SoundSet;
class Mark;

// Recruits rise through ranks just as supplies do. Their chances are asked by AsRarity(ally rarity).
using BenchDropChance = DropChance;
using DropBenchRank = DropRank;

class AlliesManager : public RankedDrops {
public:
    enum class SortType { None, ByDPS, ByType };
    using SavedAllies = std::vector<SavedAlly>;
    using Kinds = std::vector<Ref<AllyData>>;
    /// Two that can become one. The first one stays, unless the second one has a place in the formation.
    struct MergeData {
        SavedAlly Ally1, Ally2;
        explicit operator bool() const { return Ally1 && Ally2; }
    };

    // ---- what designers set
    Usual<AlliesCollection> collection{"AllyCollection"};
    Usual<KV_SaveGroup> alliesSave;
    Usual<AllyDamageCalculation> allyDamageCalculation{"AllyDamage"};
    Usual<SharedBool> recruitsTutorial;         // the next recruiting is the first of all: free, and always the same ten
    std::vector<DropBenchRank> ranks;
    Kinds allies;                               // the catalogue; saves count in it, so new ones go to its end
    float damageDampener = 1;                   // divides each hit of an ally
    OrderedMap<AllyRarity, float> tierIncrements;  // how steeply a rarity grows with its tiers: tier ^ (this - 1)
    Ref<KV_SoundSet> SFX_SwapAlly, SFX_AddAlly, SFX_MergeAllies;

    // ---- what it tells. The first ally of two is the one that was moved or used up.
    KV_ObserverEvent<> OnInitialize, OnFinishManyRecruit, OnRankUp, OnCollectAccumulationReward, OnDiscardAllies, OnChangeAlliesToDiscard, OnSort;
    KV_ObserverEvent<SavedAlly> OnRecruit;      // every new ally, also one that was granted
    KV_ObserverEvent<SavedAlly> OnPullGacha;    // one that counts for the rank
    KV_ObserverEvent<Kinds> OnRecruitList;      // what a whole recruiting brought
    KV_ObserverEvent<SavedAlly> OnMerge;        // with the one that is stronger now
    KV_ObserverEvent<SavedAlly> OnPutAllyInSlot, OnReturnToStorage, UpdateAllyOnMerge, OnDiscardByButton;
    KV_ObserverEvent<SavedAlly, SavedAlly> OnChangeInStorageSlot;  // now in the formation, now on the bench
    KV_ObserverEvent<SavedAlly, SavedAlly> OnChangeInStorage, UpdateAlliesOnMerge;

    // ---- who is there
    void Initialize();  // after the bench's
    bool Initialized() const { return initialized; }
    const Kinds& Allies() const { return allies; }
    const SavedAllies& AlliesStorage() const { return alliesStorage; }  // the bench, as it is shown
    const SavedAllies& AlliesSlot() const { return alliesSlot; }        // the formation
    bool Has(const SavedAlly&) const;                                   // on one of the two
    int FreeSlotsAmount() const;  // on the bench; below 0 when more was granted than it holds
    int AmountRows() const;
    int AmountRecruited() const;  // ever
    int AmountMerges() const;
    bool RecruitedThisSection() const { return recruitedThisSection; }

    int GetIndexAlly(const Ref<AllyData>&) const;  // -1: not in the catalogue
    bool Knows(int kind) const { return kind >= 0 && kind < int(allies.size()); }  // a later version may have saved others
    std::vector<int> GetIndexsAlliesByRarity(AllyRarity) const;
    const Ref<AllyData>& GetAllyData(const AllySave& ally) const { return allies[ally.IndexAlly]; }
    SavedAlly GetHigherAllyTier(int kind) const;   // the strongest one that he has; the bench comes first
    SavedAlly GetHigherAllyTier(const Ref<AllyData>& kind) const { return GetHigherAllyTier(GetIndexAlly(kind)); }
    float GetTierIncrement(AllyRarity) const;

    // ---- recruiting
    /// Draws so many. Nobody comes unless there is room for all of them.
    Kinds Recruit(int amount, bool isReward = false);
    /// What was bought or granted (isReward) always arrives, also where there is no room.
    bool Recruit(const Kinds&, bool isReward);
    bool Recruit(const Ref<AllyData>& kind, bool isReward) { return Recruit(Kinds{kind}, isReward); }
    bool CloneAlly(const AllySave& like, bool isReward);
    bool CanRecruit(int amount) const;
    bool IsMaxRows(int amount) const;
    int Rank() const { return ladder.Rank(); }
    int AmountGachaOpened() const { return ladder.Pulls(); }
    float GetRankProgress(int rank) const { return ladder.Progress(rank); }
    const BenchDropChance& GetDropChance() const { return ladder.ChanceOf(Rank()); }
    const BenchDropChance& GetDropChanceByRank(int rank) const { return ladder.ChanceOf(rank); }
    const RankLadder& Ladder() const override { return ladder; }
    DropChance::Improves GetImproveAt(int rank) const override;
    bool HasRoomFor(const Reward&) const override;
    int GetRankUnlockRarity(AllyRarity rarity) const { return ladder.FirstWith(AsRarity(rarity)) + 1; }  // counts from 1
    Ref<AllyData> GetRandomAllyByRarity(AllyRarity) const;
    Kinds GetRandomAlliesByRarity(AllyRarity, int amount) const;
    // rewards of the ranks, number 1 and 2
    bool CanCollectAccumulationReward(int rank, int number) const { return ladder.CanCollect({rank, number}); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {}) override;
    void CollectFirstRewardAvailable(Vector3 position = {});
    bool GetFirstRewardAvailable(Reward&) const;

    // ---- merging: the first one is used up, the second one rises by a tier. Nothing happens unless both are his and alike.
    void Merge(SavedAlly used, SavedAlly kept);
    void MergeBenchSlot(SavedAlly dragged, SavedAlly target) { Merge(std::move(dragged), std::move(target)); }
    void MergeInSlots(SavedAlly dragged, SavedAlly target) { Merge(std::move(dragged), std::move(target)); }
    bool HasMergeAvailable() const;                 // MergeAllies would do something
    bool CanMergeAlly(const SavedAlly& ally) const { return bool(GetFirstMergeableAlly(ally)); }
    MergeData GetFirstMergeableAlly(const SavedAlly&) const;
    std::vector<MergeData> GetMergeableAllies() const;
    SavedAlly DoMergeData(const MergeData&);        // returns the one that stayed; none if nothing happened
    SavedAlly MergeAlly(const SavedAlly& ally) { return DoMergeData(GetFirstMergeableAlly(ally)); }
    void MergeAllies();                             // each pair that there is now

    // ---- the bench's order, and who is sent away
    SortType CurrentSort() const { return currentSort; }
    void SortAlliesStorage();  // by strength, the next time by kind
    double GetAllyDPS(const AllySave&) const;
    const SavedAllies& AlliesToDiscard() const { return alliesToDiscard; }
    void DiscardAlly(const SavedAlly&);  // marks him
    void CancelDiscardAlly(const SavedAlly&);
    void ConfirmDiscard();              // all who are marked and on the bench
    void ResetDiscard() { alliesToDiscard.clear(); }

    // ---- moves. Nobody moves who is not where the move begins, or whose new place is taken.
    void PutAllyInSlot(SavedAlly, int slot);
    void MoveStorage(SavedAlly);  // back to the bench, whether or not it has room
    void MoveSlot(const SavedAlly&, int slot);
    void ChangeSlots(const SavedAlly&, const SavedAlly&);
    void ChangeBenchSlot(SavedAlly fromBench, SavedAlly fromSlot);
    void Change(SavedAlly, SavedAlly);  // their places on the bench

    void SeeBench();  // the player has looked at all who wait there

    FIELDS(AlliesManager, RankedDrops, collection, alliesSave, allyDamageCalculation, recruitsTutorial, ranks, allies,
           damageDampener, tierIncrements, SFX_SwapAlly, SFX_AddAlly, SFX_MergeAllies)
    OPERATIONS(AlliesManager, SortAlliesStorage, MergeAllies, ConfirmDiscard, ResetDiscard)
    void FindMistakes(Mistakes&) const;

private:
    void LoadAllies();
    void SaveBench();
    void SaveFormation();
    void SaveAllies();  // both
    void GrowBench();  // if it is an endless one

    SavedAllies Seat(const Kinds&, int tier);  // on the bench
    void Add(const Kinds&, int tier, bool isReward);
    Kinds RecruitFirstOfAll();

    SavedAllies GetAll() const;  // those of the formation first, so that they stay when somebody merges
    bool AreAlike(const SavedAlly&, const SavedAlly&) const;
    void CallPlayer(const Mark&);
    void SortByDPS();
    void SortByType();

    bool IsFree(int slot) const;

    SavedAllies alliesStorage, alliesSlot, alliesToDiscard;
    SavedAllies strangersOnBench, strangersInSlots;  // saved by a later version, of kinds that are not in the catalogue: they wait for it
    RankLadder ladder{ranks, "AmountOpened", 0};
    SortType currentSort = SortType::None;
    bool initialized = false, recruitedThisSection = false;
    AlliesDesignEvents alliesDesignEvents;
};
NAMES(AlliesManager::SortType, None, ByDPS, ByType)
