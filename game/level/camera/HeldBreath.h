// Slow motion for a great moment of the battle, such as the fall of a wave's last enemy or of a giant.
#pragma once

class Object;

struct HeldBreath {
    float slow = 0.2f;  // share of the normal speed
    float holdSeconds = 0.35f, backSeconds = 0.25f;  // real seconds: in slow motion, and back to normal speed
    void Begin(Object& whose) const;
};
