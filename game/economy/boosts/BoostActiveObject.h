// Shows something while a boost runs, or hides it: the fire round a hero who hits harder.
#pragma once
#include "engine/object/Component.h"

class BoostSO;

class BoostActiveObject : public Component {
public:
    Needed<BoostSO> boost;
    Needed<SceneObject> go;
    bool activeOnStart = true;  // false: hidden while it runs

    FIELDS(BoostActiveObject, Component, boost, go, activeOnStart)

protected:
    void OnFirstFrame() override;

private:
    void Apply();
};

/// The same for a boost of damage that looks different while the armour's runs, too.
class BoostDamageActiveObject : public Component {
public:
    Usual<BoostSO> damageBoost, damageReductionBoost;
    Needed<SceneObject> boostNormal, boostWithShield;
    bool activeOnStart = true;

    FIELDS(BoostDamageActiveObject, Component, damageBoost, damageReductionBoost, boostNormal, boostWithShield, activeOnStart)

protected:
    void OnFirstFrame() override;

private:
    void Apply();
};
