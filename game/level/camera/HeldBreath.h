// Slow motion for a great moment of the battle, such as the fall of a wave's last enemy or of a giant. Everybody fights on, but slowly.
#pragma once

class Object;

struct HeldBreath {
    float slow = 0.2f;  // share of the normal speed
    float holdSeconds = 0.35f, backSeconds = 0.25f;
    void Begin(Object& whose) const;
};
