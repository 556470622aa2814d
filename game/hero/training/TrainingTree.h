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

    /// Belongs to the hero whose tree it is, which is told of finished levels.
    explicit TrainingTree(HeroTreeData& tree) : heroTree(tree) {}
    TrainingTree(const TrainingTree&) = delete;

    void Initialize(const Ref<KV_SaveGroup>&);  // reads what was saved, and mends it
    void Save();
    HeroNodeTraining& Add(const HeroTreeNode&);  // the node is open now

    bool CanTrain(const std::string& id) const;  // apart from the price
    bool Purchase(const std::string& id);        // pays, and begins a level; says why not
    void OnPurchaseComplete(const std::string& id);  // at once: somebody has paid for it
    bool OnPurchaseRemoveMinutes(const std::string& id, int minutes);  // false: nothing is left to be shortened
    void LetEndFree(const std::string& id);      // the level that runs
    void CheckTrained();                         // ends what has run out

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
    Records Tree, notThere;  // of nodes that this version lacks: another one may have them again
};
