// The hero's chance to dodge a hit, as far as perks give it. Training has a chance of its own, the Dodge in SkillHits.h.
#pragma once
#include "engine/object/Component.h"

class DodgeController : public Component {
public:
    void AddDodgeChange(float chance) { dodgeChance += std::abs(chance); }  // 0 to 1
    void RemoveDodgeChange(float chance) { dodgeChance = std::max(0.f, dodgeChance - chance); }
    bool Dodged() const;
    FIELDS(DodgeController, Component)

private:
    float dodgeChance = 0;
};
