// Shows the damage that its object takes as numbers. So that a crowd doesn't vanish behind them, hits near one another share a number, the
// damage by allies is added up and shown once a second, and a giant has a single number that counts up.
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

    Ref<UIDamagePopup> giants;  // the number that counts up, if this is a giant
};
