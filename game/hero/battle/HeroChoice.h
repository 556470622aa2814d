// Keeps the player's choice of a hero, and shows that hero's figure in the battle. Each figure is made once.
#pragma once
#include "engine/object/Component.h"

class Hero;
class KV_SaveGroup;

class HeroChoice : public Component {
public:
    Needed<SceneObject> character;  // holds the figures
    Usual<KV_SaveGroup> playerConfigs;

    Event<> onSwitch;

    const Ref<Hero>& Figure() const { return hero; }
    void TakeOverLater(int index) { next = index; }  // this hero fights from the next beginning of a level on

    FIELDS(HeroChoice, Component, character, playerConfigs)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void EquipHero(int index);
    void OnLevelLoaded();

    Ref<Hero> hero;
    std::optional<int> next;
    std::vector<Ref<Hero>> warmedHeros;  // by their index
};
