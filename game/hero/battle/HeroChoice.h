// Which hero fights: keeps the player's choice, and makes each figure once.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/HeroShared.h"

class Hero;
class KV_SaveGroup;

class HeroChoice : public Component {
public:
    Needed<SceneObject> character;  // holds the figures
    Usual<HeroDataValueList> heros{"Heroes"};
    Usual<KV_SaveGroup> saveGroup{"PlayerConfigs"};
    Usual<SharedInt> currentHero;  // a place among the heros
    Usual<HeroDataVariable> heroData{"EquippedHero"};

    Event<> onSwitch;

    const Ref<Hero>& Figure() const { return hero; }

    FIELDS(HeroChoice, Component, character, heros, saveGroup, currentHero, heroData)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void EquipHero(int index);

    Ref<Hero> hero;
    std::vector<Ref<Hero>> warmedHeros;  // by their index
};
