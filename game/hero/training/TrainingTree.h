// All trainings of one hero, kept in his save group: begins, shortens and ends them. One node trains at a time.
#pragma once
#include "engine/object/Ref.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/hero/training/HeroNodeTraining.h"
#include <functional>

class KV_SaveGroup;
struct HeroTreeData;

class TrainingTree {
public:
    using Records = KV_Dictionary<std::string, std::shared_ptr<HeroNodeTraining>>;

    /// `tree` owns this, and is told of finished levels.
    explicit TrainingTree(HeroTreeData& tree) : heroTree(tree) {}
    TrainingTree(const TrainingTree&) = delete;

    void Initialize(const Ref<KV_SaveGroup>&);  // reads what was saved, and mends it
    void Save();
    HeroNodeTraining& Add(const HeroTreeNode&);  // makes the record of a node that has opened

    bool CanTrain(const std::string& id) const;  // apart from the price
    bool Purchase(const std::string& id);        // pays, and begins a level; false if it can't, and the player is told why
    void OnPurchaseComplete(const std::string& id);  // ends the level at once, because it was paid for
    bool OnPurchaseRemoveMinutes(const std::string& id, int minutes);  // false: there is nothing left to shorten
    void LetEndFree(const std::string& id);      // from now on the player may end the present level for nothing
    void CheckTrained();                         // ends every level whose time is over

    std::shared_ptr<HeroNodeTraining> Find(const std::string& id) const { return Tree.Get(id); }
    bool IsTraining(const std::string& id) const { auto known = Find(id); return known && known->Training; }
    int GetAmountTrained(const std::string& id) const { auto known = Find(id); return known ? known->TrainedAmount : 0; }
    int AmountTrained() const;
    std::string IsAnyTraining() const;  // the node that trains, or ""

private:
    void Mend();
    void Finish(HeroNodeTraining&, bool forced);

    HeroTreeData& heroTree;
    Ref<KV_SaveGroup> save;
    Records Tree, notThere;  // notThere: of nodes that this version lacks, kept for one that has them
};
