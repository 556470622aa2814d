// Time holds its breath for a great moment of the battle: the last of a wave falls, a giant does. All fight as before, only more slowly.
#pragma once

class Object;

struct HeldBreath {
    float slow = 0.2f;  // share of its speed
    float holdSeconds = 0.35f, backSeconds = 0.25f;
    void Begin(Object& whose) const;
};
