// The window that shows what "Upgrade all" has done: the weapons that were upgraded, one after the other, each with what it gained.
#pragma once
#include "engine/data/Template.h"
#include "game/hero/types.h"
#include "game/ui/windows/UIWindow.h"
#include <functional>

class Button;
class KV_SoundSet;

class UIUpgradedWeapons : public UIWindow {
public:
    struct Upgraded {
        WeaponSet weapon;
        double gain;  // damage a second
    };
    Needed<Template> card;
    Needed<SceneObject> grid;
    Needed<Button> closeButton;
    Ref<KV_SoundSet> cardSound;
    float secondsBetween = 0.18f;
    std::function<void(WeaponSet)> onChoose;  // a tap on a weapon closes this window and opens that weapon's

    void Show(std::vector<Upgraded>);

    FIELDS(UIUpgradedWeapons, UIWindow, card, grid, closeButton, cardSound, secondsBetween)

protected:
    void OnFirstFrame() override;
    void OnClose() override { StopRoutines(); }

private:
    Routine Reveal(std::vector<Upgraded>);
};
