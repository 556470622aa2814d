// Lets an enemy wait behind others that fight, or that wait themselves.
#pragma once
#include "engine/object/Ref.h"

class EnemyTarget;
class FieldView;
class SceneObject;

class EnemyQueue {
public:
    /// Whether `who` has to wait: it isn't in reach of its target, and sees another enemy that stands and is nearer to the target. Without the
    /// latter condition, two enemies that meet face to face would wait for each other for ever.
    bool HoldsUp(const EnemyTarget& who, FieldView&, const Ref<SceneObject>& target, float reach);

private:
    void Look(const EnemyTarget& who, const FieldView&);

    std::vector<Ref<EnemyTarget>> before;  // the enemies that it sees in front of it
    int lastChange = -1;                   // FieldView::CountChanges() when `before` was filled
};
