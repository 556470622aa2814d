// A shield round the hero, which a perk puts up. While it holds, hits reduce the shield's health and not his. It ends when its time is over
// or its health is used up; the last hit doesn't hurt him either, however hard it is.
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
    float duration = 0, delayToActive = 0;  // the seconds that are left
    Ref<UIHealthBar> healthBar;
};
