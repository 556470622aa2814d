// Whom an enemy has before him: behind those who fight, or wait themselves, he waits for his turn.
#pragma once
#include "engine/object/Ref.h"

class EnemyTarget;
class FieldView;
class SceneObject;

class EnemyQueue {
public:
    /// Before him means nearer to the target: two who meet face to face would wait for each other for ever.
    bool HoldsUp(const EnemyTarget& who, FieldView&, const Ref<SceneObject>& target, float reach);

private:
    void Look(const EnemyTarget& who, const FieldView&);

    std::vector<Ref<EnemyTarget>> before;
    int lastCheck = -1;  // of the field view
};
