// An airdrop: a crate on a parachute that drifts beside the fight until the player taps it. It moves between the children of
// contentPoints, and comes back with each wave.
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
    Needed<SceneObject> stage;                              // the 3D model and its camera, active while the crate is shown
    std::vector<float> variationYAnimation{60, 0, -60, 0};  // heights through which the crate bobs, in interface units
    float frequencyRateVariation = 0.5f;                    // seconds between two of these heights
    float timeToMove = 4;                                   // seconds to the next point
    float staysSeconds = 12;                                // then the crate rises out of sight until the next wave
    ::Currency currency = ::Currency::Ingot;
    int amountDrops = 5;
    float valueDrop = 10;
    Usual<SharedVoidEvent> airdropCaught;                   // until then the crate comes again after each start of the game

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
    void GiveWay();  // hides the crate while a boss is there or the level has ended

    Tween bobbing, wandering, rising;
    bool isThere = false;  // not tapped yet
};
