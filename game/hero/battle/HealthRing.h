// The ring at the hero's feet is his health bar, so that nothing hangs where his blows land. It closes before him, where one sees it
// best, and opens from behind as he loses health. Unhurt, it is quiet and only says where he is.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class HeroHealth;
class LineEffect;

class HealthRing : public Component {
public:
    Needed<HeroHealth> health;
    Needed<LineEffect> left, lost, shield;  // what he has, what he lacks, and what protects him
    float radius = 0.8f, width = 0.13f;     // metres
    Color calm, hurt, danger;               // of what is left

    FIELDS(HealthRing, Component, health, left, lost, shield, radius, width, calm, hurt, danger)

protected:
    void OnAfterFrame() override;

private:
    void FeelLoss(float share);

    float lastShare = 1;
    float sinceHurt = 100, sinceLoss = 100;  // seconds
};
