// A scripted player that acts at random, --child: as if a child had got hold of the phone. It taps, drags, buys and closes
// anything, with two fingers and several times a second, turns the phone and puts it away at any moment. Nothing may break by
// that, and the player can go on afterwards.
#pragma once
#include "engine/object/Component.h"

class Child : public Component {
public:
    static void Begin();
    FIELDS(Child, Component)

protected:
    void OnFrame() override;

private:
    void TapButton();  // any button, whatever it does
    void Scrawl();     // a touch of any length, from anywhere to anywhere
    void MoveFingers();

    struct Finger {
        float secondsLeft = 0;
        Vector2 at{0}, speed{0};
    };
    Finger fingers[2];
    std::optional<Vector2> latest;  // where it last tapped a button
    float rest = 0;
};
