// The chance to dodge that perks add to the hero.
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
