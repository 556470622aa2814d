// Shows what a bought factor adds to an award: tokens fly to the award one by one, and it counts up. Also says what a purchase of such
// factors brings. Both end panels, that of levels and that of challenges, have one.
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
    Needed<KV_UtilityAnimations> sign;        // pops in; the tokens come from there
    Needed<Label> stillToCome, award;         // on the sign: what hasn't been added yet; on the panel: the award
    Needed<SceneObject> bank;                 // how many more wins are multiplied
    Needed<Label> stock;
    Needed<KV_DropSpawnDataEvent> dropTokens; // the value of each token is the factor that the award has when it arrives
    Needed<KV_PoolObject> tokens;
    Needed<KV_DropEvent> tokenArrived;        // raised for these tokens only
    LocalizedString done;                     // replaces `stillToCome` once all tokens have arrived
    Needed<Label> pack, packAbout;            // "10 wins ×5", and the same in a sentence
    TextWith<2> LOC_PackAbout;                // {0}: wins, {1}: the factor

    void Prepare();  // hides the sign, and tells what is sold; for each opening, since a skill may have raised the factor
    Routine CountUp();

    FIELDS(UIBoughtFactor, Component, multipliers, sign, stillToCome, award, bank, stock, dropTokens, tokens, tokenArrived, done, pack,
           packAbout, LOC_PackAbout)

protected:
    void OnFirstFrame() override;

private:
    void ShowAward(double factor);
};
