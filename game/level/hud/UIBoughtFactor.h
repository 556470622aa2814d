// Shows what a bought factor adds to an award: it flies over piece by piece, and the award counts up. A part of both end panels.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Routine.h"
#include "game/core/economy/KV_DropSpawnData.h"

class KV_UtilityAnimations;
class Label;
class LevelMultiplierManager;

class UIBoughtFactor : public Component {
public:
    Needed<LevelMultiplierManager> multipliers;
    Needed<KV_UtilityAnimations> sign;        // pops in, and is where the pieces come from
    Needed<Label> stillToCome, award;
    Needed<SceneObject> bank;                 // how many more wins are multiplied
    Needed<Label> stock;
    Needed<KV_DropSpawnDataEvent> dropTokens; // each one's value is the factor that it brings the award to
    Needed<KV_PoolObject> tokens;
    Needed<KV_DropEvent> tokenArrived;        // raised for these tokens only
    LocalizedString done;                     // on the sign, once all has come

    Routine CountUp();

    FIELDS(UIBoughtFactor, Component, multipliers, sign, stillToCome, award, bank, stock, dropTokens, tokens, tokenArrived, done)

protected:
    void OnFirstFrame() override;

private:
    void ShowAward(double factor);
};
