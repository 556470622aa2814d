// The ring at the hero's feet, which is his health bar: a bar over his head would hide his blows. The part for the health that he has left is
// on the camera's side, where the player sees it best; the gap grows from the far side. While he is unhurt, the ring only marks his place.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class HeroHealth;
class LineEffect;

class HealthRing : public Component {
public:
    Needed<HeroHealth> health;
    Needed<LineEffect> left, lost, shield;  // the health that is left, the health that is gone, and his shield
    float radius = 0.8f, width = 0.13f;     // metres
    Color calm, hurt, danger;               // colours of `left`

    FIELDS(HealthRing, Component, health, left, lost, shield, radius, width, calm, hurt, danger)

protected:
    void OnAfterFrame() override;

private:
    void FeelLoss(float share);

    float lastShare = 1;
    float sinceHurt = 100, sinceLoss = 100;  // seconds
};
