// A shield round the hero, which a perk puts up: while it holds, nothing hurts him, and hits are taken from the shield. It goes down
// when its time is over or a hit was too much for it; that hit it still takes whole.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"

class DamageInfo;
class UIHealthBar;

class ShieldRuntime : public Component {
public:
    Ref<SceneObject> shieldEffect;  // seen while it holds

    /// The delay is in battle seconds; the duration isn't, so that the shield holds as long at any battle speed.
    void Active(const Ref<UIHealthBar>&, const LargeValue& health, float duration, float delayToActive);
    bool ShieldActive() const { return shieldActive; }
    const LargeValue& Health() const { return health; }

    FIELDS(ShieldRuntime, Component, shieldEffect)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void SetUp(bool isUp);
    void OnHitDamage(const DamageInfo&);

    bool shieldActive = false, delayActive = false;
    LargeValue health, maxHealth;
    float duration = 0, delayToActive = 0;  // what is left
    Ref<UIHealthBar> healthBar;
};
