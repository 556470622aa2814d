#include "game/hero/battle/HeroChoice.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "game/core/RunBoard.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/battle/Hero.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(HeroChoice);

void HeroChoice::OnCreate() {
    EquipHero(playerConfigs->Get("Hero", 0));
    TheRun().afterLoadingLevel->Register(this, &HeroChoice::OnLevelLoaded);  // first, so that all others begin with the new hero
}

void HeroChoice::OnFirstFrame() {
    TheHero().currentHero->onChange.Register(this, [this](int index) {
        EquipHero(index);
        onSwitch.Raise();
    });
}

void HeroChoice::OnLevelLoaded() {
    if (auto index = std::exchange(next, std::nullopt)) TheHero().currentHero->SetValue(*index);
}

/// An index that belongs to no hero means the first one.
void HeroChoice::EquipHero(int index) {
    auto list = TheHero().heroes->GetValue();
    if (index < 0 || index >= int(list.size())) index = 0;
    warmedHeros.resize(list.size());
    if (hero) hero->Hide();
    auto& wanted = warmedHeros[index];
    if (!wanted) wanted = list[index]->Template->Instantiate(character.Get()).Get<Hero>();
    hero = wanted;
    hero->Show();
    TheHero().currentHero->SetValue(index);
    TheHero().equippedHero->SetValue(list[index], true);
    playerConfigs->Set("Hero", index);
}
