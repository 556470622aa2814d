// A child has got hold of the phone. It taps, drags, buys and closes without a thought, with two fingers and several times a
// second, turns the phone and puts it away in the middle of everything. Whatever it does, nothing may break, and who comes
// after it plays on with what is left.
#pragma once
#include "engine/object/Component.h"

class Child : public Component {
public:
    static void Begin();
    FIELDS(Child, Component)

protected:
    void OnFrame() override;

private:
    void TapButton();  // whatever it leads to
    void Scrawl();     // a touch anywhere, short or long, that ends anywhere
    void MoveFingers();

    struct Finger {
        float secondsLeft = 0;
        Vector2 at{0}, speed{0};
    };
    Finger fingers[2];
    std::optional<Vector2> latest;  // where it tapped a button
    float rest = 0;
};
