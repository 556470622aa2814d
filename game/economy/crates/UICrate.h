// Supplies on a parachute that drift beside the fight, wave after wave, until they are tapped.
// Their way are the children of contentPoints.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "game/economy/types.h"

class Button;
class Element;

class UICrate : public Component {
public:
    Needed<Element> crate;
    Needed<Button> button;
    Needed<SceneObject> contentPoints;
    Needed<SceneObject> stage;                              // where they are filmed, as long as they are there
    std::vector<float> variationYAnimation{60, 0, -60, 0};  // how it bobs, in units
    float frequencyRateVariation = 0.5f;                    // seconds of each
    float timeToMove = 4;                                   // seconds to the next point
    float staysSeconds = 12;                                // then it rises out of sight until the next wave
    ::Currency currency = ::Currency::Ingot;
    int amountDrops = 5;
    float valueDrop = 10;
    Usual<SharedVoidEvent> airdropCaught;                   // until then it comes again with each start of the game

    void StartCrate();
    void OnClickCreate();

    FIELDS(UICrate, Component, crate, button, contentPoints, stage, variationYAnimation, frequencyRateVariation, timeToMove,
           staysSeconds, currency, amountDrops, valueDrop, airdropCaught)
    OPERATIONS(UICrate, StartCrate, OnClickCreate)

protected:
    void OnFirstFrame() override;

private:
    void Bob();
    void Wander();
    void Rise();
    void ComeAgain();
    void HideCrate();
    void GiveWay();  // to the boss, and to the panels that end a level

    Tween bobbing, wandering, rising;
    bool isThere = false;  // nobody has tapped it yet
};
