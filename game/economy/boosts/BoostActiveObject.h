// Shows or hides an object while a boost runs, such as the fire around a hero with the damage boost.
#pragma once
#include "engine/object/Component.h"

class BoostSO;

class BoostActiveObject : public Component {
public:
    Needed<BoostSO> boost;
    Needed<SceneObject> go;
    bool activeOnStart = true;  // false: the object is hidden while the boost runs

    FIELDS(BoostActiveObject, Component, boost, go, activeOnStart)

protected:
    void OnFirstFrame() override;

private:
    void Apply();
};

/// The same for the damage boost, which looks different while the damage reduction boost runs as well.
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
