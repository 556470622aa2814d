// A simple player: he taps what a person would, through the same input, and buys whatever he can pay.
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
    float untilTap = 1;
};
