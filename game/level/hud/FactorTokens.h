// What a factor adds to an award flies over to it piece by piece, and a label counts down what is still to come.
#pragma once
#include "engine/time/Routine.h"
#include "game/core/economy/KV_DropSpawnData.h"

class Label;

struct FactorTokens {
    Ref<Label> stillToCome;
    Ref<SceneObject> from;
    Ref<KV_DropSpawnDataEvent> drop;  // each token's value is the factor that it brings the award to
    Ref<KV_PoolObject> pool;
};

Routine FlyToAward(FactorTokens, double award, int factor);
