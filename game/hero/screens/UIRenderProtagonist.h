// The stage on which weapon pages show the hero who plays, with any weapon in his hand. Each hero's figure is made once.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/HeroShared.h"

class Camera;
class HeroRender;

class UIRenderProtagonist : public Component {
public:
    Needed<Camera> camera;

    void RenderWeapon(WeaponSet);
    void CloseRenderProtagonist();

    FIELDS(UIRenderProtagonist, Component, camera)

protected:
    void OnCreate() override;

private:
    Ref<HeroRender> GetHero(int index);
    void OnChangeHero();

    std::vector<std::pair<int, Ref<HeroRender>>> heroRenders;
    Ref<HeroRender> shown;
    WeaponSet lastWeapon = WeaponSet::Knife;
};
