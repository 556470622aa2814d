#include "game/economy/boosts/BoostActiveObject.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/economy/boosts/BoostSO.h"

REGISTER(BoostActiveObject);
REGISTER(BoostDamageActiveObject);

template <class T>
static void Follow(BoostSO& boost, T* follower, void (T::*apply)()) {
    for (auto* event : {&boost.OnStart, &boost.OnCompleted, &boost.OnLoad}) event->Register(follower, apply);
}

void BoostActiveObject::OnFirstFrame() {
    Follow(*boost, this, &BoostActiveObject::Apply);
    Apply();
}

void BoostActiveObject::Apply() { go->SetActive(boost->Active() == activeOnStart); }

void BoostDamageActiveObject::OnFirstFrame() {
    Follow(*damageBoost, this, &BoostDamageActiveObject::Apply);
    Follow(*damageReductionBoost, this, &BoostDamageActiveObject::Apply);
    Apply();
}

void BoostDamageActiveObject::Apply() {
    bool isShown = damageBoost->Active() == activeOnStart, isShielded = damageReductionBoost->Active();
    boostNormal->SetActive(isShown && !isShielded);
    boostWithShield->SetActive(isShown && isShielded);
}
