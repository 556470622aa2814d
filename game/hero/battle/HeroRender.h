// A hero on the preview stage: he runs on the spot with whatever weapon a screen puts into his hand, also in a pause.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/types.h"

class Animator;
class WeaponController;

class HeroRender : public Component {
public:
    void RenderWeapon(WeaponSet);
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    FIELDS(HeroRender, Component)

protected:
    void OnCreate() override;

private:
    Ref<WeaponController> Find(WeaponSet) const;

    Ref<Animator> characterAnimator;
    std::vector<Ref<WeaponController>> weapons;
};
