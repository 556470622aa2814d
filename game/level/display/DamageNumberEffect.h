// Shows a number for what the DamageController on its object gets. Hits that fall together share one, what allies do is told once a
// second, and a giant has a single number that counts up: with many who fight, the dead would else vanish behind numbers.
#pragma once
#include "engine/object/Component.h"

class DamageInfo;
class KV_PoolObject;
class UIDamagePopup;

class DamageNumberEffect : public Component {
public:
    Vector3 offsetEffect{0, 1, 0};
    Usual<KV_PoolObject> damageFX{"DamageNumbers"};  // of a UIDamagePopup
    FIELDS(DamageNumberEffect, Component, offsetEffect, damageFX)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Show(const DamageInfo&);
    void CountUp(const DamageInfo&);

    Ref<UIDamagePopup> giants;
};
