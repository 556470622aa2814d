// A simple player: he taps what a person would, through the same input, and buys whatever he can pay. Now and then he looks
// after his weapons.
#pragma once
#include "engine/object/Component.h"

class Button;

class Autoplay : public Component {
public:
    static void Begin();
    FIELDS(Autoplay, Component)

protected:
    void OnFrame() override;

private:
    Button* FindWanted() const;
    Button* FindOnRound();
    Button* FindBestWeapon() const;

    float untilTap = 1;
    double nextRound = 60;
    std::size_t roundStep = 0;
};
