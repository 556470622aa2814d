// The roster: all allies that the player owns, on the bench and in the formation, and all that changes them, such as recruiting and
// merging. There is one, TheAllies().roster, set in content/allies/roster.json. What shows allies listens to its events.
//
// Its source files: AlliesManager.cpp loads the allies and answers questions, _Recruiting, _Merging (with the bench's order and the
// discarding) and _Moves do what their names say.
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

// Recruiting has ranks with chances, as supplies have. They are looked up by AsRarity(ally rarity).
using BenchDropChance = DropChance;
using DropBenchRank = DropRank;

class AlliesManager : public RankedDrops {
public:
    enum class SortType { None, ByDPS, ByType };
    using SavedAllies = std::vector<SavedAlly>;
    using Kinds = std::vector<Ref<AllyData>>;
    /// Two equal allies that can merge. Ally1 stays, unless Ally2 is in the formation.
    struct MergeData {
        SavedAlly Ally1, Ally2;
        explicit operator bool() const { return Ally1 && Ally2; }
    };

    // ---- what designers set
    Usual<AlliesCollection> collection{"AllyCollection"};
    Usual<KV_SaveGroup> alliesSave;
    Usual<AllyDamageCalculation> allyDamageCalculation{"AllyDamage"};
    Usual<SharedBool> recruitsTutorial;         // the next recruiting is the player's first: free, and ten nearly fixed allies
    std::vector<DropBenchRank> ranks;
    Kinds allies;                               // all kinds; saves have indices into this list, so add new ones at its end
    float damageDampener = 1;                   // divides each hit of an ally
    OrderedMap<AllyRarity, float> tierIncrements;  // how steeply a rarity grows with its tiers: tier ^ (this - 1)
    Ref<KV_SoundSet> SFX_SwapAlly, SFX_AddAlly, SFX_MergeAllies;

    // ---- events. Of two allies, the first is the one that was moved or used up.
    KV_ObserverEvent<> OnInitialize, OnFinishManyRecruit, OnRankUp, OnCollectAccumulationReward, OnDiscardAllies, OnChangeAlliesToDiscard, OnSort;
    KV_ObserverEvent<SavedAlly> OnRecruit;      // every new ally, also one that was granted
    KV_ObserverEvent<SavedAlly> OnPullGacha;    // a recruited one, which counts for the rank; not one that was granted
    KV_ObserverEvent<Kinds> OnRecruitList;      // what a whole recruiting brought
    KV_ObserverEvent<SavedAlly> OnMerge;        // every merge: the one that has risen by a tier
    KV_ObserverEvent<SavedAlly> UpdateAllyOnMerge;  // the same one, if it stands in the formation: its figure on the road must change
    KV_ObserverEvent<SavedAlly, SavedAlly> UpdateAlliesOnMerge;  // in place of UpdateAllyOnMerge if both stood in the formation
    KV_ObserverEvent<SavedAlly> OnPutAllyInSlot, OnReturnToStorage, OnDiscardByButton;
    KV_ObserverEvent<SavedAlly, SavedAlly> OnChangeInStorageSlot;  // the one that is in the formation now, the one on the bench
    KV_ObserverEvent<SavedAlly, SavedAlly> OnChangeInStorage;

    // ---- who is there
    void Initialize();  // after BenchManager::Initialize
    bool Initialized() const { return initialized; }
    const Kinds& Allies() const { return allies; }
    const SavedAllies& AlliesStorage() const { return alliesStorage; }  // the bench, in its order
    const SavedAllies& AlliesSlot() const { return alliesSlot; }        // the formation
    bool Has(const SavedAlly&) const;                                   // on the bench or in the formation
    int FreeSlotsAmount() const;  // free places on the bench, not in the formation; below 0 when more allies were granted than it holds
    int AmountRows() const;
    int AmountRecruited() const;  // ever, also granted ones
    int AmountMerges() const;
    bool RecruitedThisSection() const { return recruitedThisSection; }  // since the game was started

    int GetIndexAlly(const Ref<AllyData>&) const;  // -1: not in `allies`
    bool Knows(int kind) const { return kind >= 0 && kind < int(allies.size()); }  // a later version may have saved others
    std::vector<int> GetIndexsAlliesByRarity(AllyRarity) const;
    const Ref<AllyData>& GetAllyData(const AllySave& ally) const { return allies[ally.IndexAlly]; }
    SavedAlly GetHigherAllyTier(int kind) const;   // the player's strongest one of this kind; of equal ones, one on the bench
    SavedAlly GetHigherAllyTier(const Ref<AllyData>& kind) const { return GetHigherAllyTier(GetIndexAlly(kind)); }
    float GetTierIncrement(AllyRarity) const;

    // ---- recruiting
    /// Draws `amount` random allies; none unless there is room for all of them, or they are a reward.
    Kinds Recruit(int amount, bool isReward = false);
    /// Adds allies of these kinds. With isReward, which also means bought ones, they arrive even without room.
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
    int GetRankUnlockRarity(AllyRarity rarity) const { return ladder.FirstWith(AsRarity(rarity)) + 1; }  // the first rank with it, from 1 on
    Ref<AllyData> GetRandomAllyByRarity(AllyRarity) const;
    Kinds GetRandomAlliesByRarity(AllyRarity, int amount) const;
    // A rank has up to two rewards, number 1 and 2.
    bool CanCollectAccumulationReward(int rank, int number) const { return ladder.CanCollect({rank, number}); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {}) override;
    void CollectFirstRewardAvailable(Vector3 position = {});
    bool GetFirstRewardAvailable(Reward&) const;

    // ---- merging: the first ally is used up, the second rises by a tier. Nothing happens unless the player has both, and they are alike.
    bool AreAlike(const SavedAlly&, const SavedAlly&) const;  // the only rule for which two can merge
    bool Merge(SavedAlly used, SavedAlly kept);     // changes no figure on the road, which DoMergeData does. Returns whether they merged
    void MergeBenchSlot(SavedAlly dragged, SavedAlly target) { Merge(std::move(dragged), std::move(target)); }
    void MergeInSlots(SavedAlly dragged, SavedAlly target) { Merge(std::move(dragged), std::move(target)); }
    bool HasMergeAvailable() const { return !GetMergeableAllies().empty(); }
    bool CanMergeAlly(const SavedAlly& ally) const { return bool(GetFirstMergeableAlly(ally)); }
    MergeData GetFirstMergeableAlly(const SavedAlly&) const;
    std::vector<MergeData> GetMergeableAllies() const;
    SavedAlly DoMergeData(const MergeData&);        // for any two. Returns the one that stayed; none if nothing happened
    SavedAlly MergeAlly(const SavedAlly& ally) { return DoMergeData(GetFirstMergeableAlly(ally)); }
    int MergeAllies();                              // each pair that there is now, and returns how many merged; the results may form new ones

    // ---- the bench's order, and who is sent away
    SortType CurrentSort() const { return currentSort; }
    void SortAlliesStorage();  // by strength, the next time by kind
    double GetAllyDPS(const AllySave&) const;
    const SavedAllies& AlliesToDiscard() const { return alliesToDiscard; }
    void DiscardAlly(const SavedAlly&);  // marks the ally
    void CancelDiscardAlly(const SavedAlly&);
    void ConfirmDiscard();              // removes all marked allies that are on the bench
    void ResetDiscard() { alliesToDiscard.clear(); }

    // ---- moves. Nothing happens if the ally isn't where the move begins, or if its new place is taken.
    void PutAllyInSlot(SavedAlly, int slot);
    void MoveStorage(SavedAlly);  // back to the bench, whether or not it has room
    void MoveSlot(const SavedAlly&, int slot);
    void ChangeSlots(const SavedAlly&, const SavedAlly&);
    void ChangeBenchSlot(SavedAlly fromBench, SavedAlly fromSlot);
    void Change(SavedAlly, SavedAlly);  // two on the bench change places

    void SeeBench();  // counts all new allies there as seen

    FIELDS(AlliesManager, RankedDrops, collection, alliesSave, allyDamageCalculation, recruitsTutorial, ranks, allies,
           damageDampener, tierIncrements, SFX_SwapAlly, SFX_AddAlly, SFX_MergeAllies)
    OPERATIONS(AlliesManager, SortAlliesStorage, MergeAllies, ConfirmDiscard, ResetDiscard)
    void FindMistakes(Mistakes&) const;

private:
    void LoadAllies();
    void SaveBench();
    void SaveFormation();
    void SaveAllies();  // both
    void GrowBench();  // if the player has bought endless rows

    SavedAllies Seat(const Kinds&, int tier);  // puts new allies on the bench
    void Add(const Kinds&, int tier, bool isReward);
    Kinds RecruitFirstOfAll();

    SavedAllies GetAll() const;  // the formation comes first, so that its allies stay in a merge
    void CallPlayer(const Mark&);
    void SortByDPS();
    void SortByType();

    bool IsFree(int slot) const;

    SavedAllies alliesStorage, alliesSlot, alliesToDiscard;
    SavedAllies strangersOnBench, strangersInSlots;  // of kinds that only a later version has: kept in the save for it
    RankLadder ladder{ranks, "AmountOpened", 0};
    SortType currentSort = SortType::None;
    bool initialized = false, recruitedThisSection = false;
    AlliesDesignEvents alliesDesignEvents;
};
NAMES(AlliesManager::SortType, None, ByDPS, ByType)
