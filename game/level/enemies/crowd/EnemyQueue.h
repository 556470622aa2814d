// Lets an enemy wait for its turn behind others who fight, or who wait themselves.
#pragma once
#include "engine/object/Ref.h"

class EnemyTarget;
class FieldView;
class SceneObject;

class EnemyQueue {
public:
    /// Only others who are nearer to the target hold it up: two who meet face to face would wait for each other for ever.
    bool HoldsUp(const EnemyTarget& who, FieldView&, const Ref<SceneObject>& target, float reach);

private:
    void Look(const EnemyTarget& who, const FieldView&);

    std::vector<Ref<EnemyTarget>> before;
    int lastChange = -1;  // the last change of its FieldView that was read
};
