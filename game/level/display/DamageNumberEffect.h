// Shows a number for each hit that the DamageController on its object gets.
#pragma once
#include "engine/object/Component.h"

class DamageInfo;
class KV_PoolObject;

class DamageNumberEffect : public Component {
public:
    Vector3 offsetEffect{0, 1, 0};
    Needed<KV_PoolObject> damageFX;  // of a UIDamagePopup
    FIELDS(DamageNumberEffect, Component, offsetEffect, damageFX)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Show(const DamageInfo&);
};
