#include "game/hero/screens/UIRenderProtagonist.h"
#include "engine/data/Registry.h"
#include "engine/view/camera/Camera.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/battle/HeroRender.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/render/UIRenderZone.h"

REGISTER(UIRenderProtagonist);
REGISTER_AS(SharedEvent<WeaponSet>, WeaponSetEvent);

void UIRenderProtagonist::OnCreate() {
    camera->SetEnabled(false);
    camera->SetCulling(LayerMask::Of(UIRenderZone::layer));
    TheInterface().showHeroWith->Register(this, &UIRenderProtagonist::RenderWeapon);
    TheInterface().endHeroPicture->Register(this, &UIRenderProtagonist::CloseRenderProtagonist);
    TheHero().currentHero->onChange.Register(this, &UIRenderProtagonist::OnChangeHero);
}

Ref<HeroRender> UIRenderProtagonist::GetHero(int index) {
    auto known = std::ranges::find(heroRenders, index, &decltype(heroRenders)::value_type::first);
    if (known != heroRenders.end()) return known->second;
    const auto& heroes = TheHero().heroes->View();
    if (index < 0 || index >= int(heroes.size()) || !heroes[index]->RenderData.Template) return nullptr;
    SceneObject& made = heroes[index]->RenderData.Template->Instantiate(&GetObject());
    made.SetLayer(UIRenderZone::layer, true);
    return heroRenders.emplace_back(index, made.GetInChildren<HeroRender>(true)).second;
}

void UIRenderProtagonist::RenderWeapon(WeaponSet weapon) {
    Ref<HeroRender> hero = GetHero(TheHero().currentHero->GetValue());
    if (camera->IsEnabled() && hero == shown && weapon == lastWeapon) return;
    if (shown && shown != hero) shown->Hide();
    shown = hero;
    if (!hero) return;
    hero->Show();
    hero->RenderWeapon(weapon);
    lastWeapon = weapon;
    camera->SetEnabled(true);
}

/// The new hero takes the weapon that the one before him held here.
void UIRenderProtagonist::OnChangeHero() { if (camera->IsEnabled()) RenderWeapon(lastWeapon); }

void UIRenderProtagonist::CloseRenderProtagonist() { camera->SetEnabled(false); }
