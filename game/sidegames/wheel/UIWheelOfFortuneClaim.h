// What the wheel brought: a chest opens, the prize comes out of it, and flies into the purse when the player takes it or closes the
// window. The button names it from the beginning, for who doesn't wait.
#pragma once
#include "engine/data/Filled.h"
#include "engine/time/Tween.h"
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SoundSet;
class Label;
class Picture;

class UIWheelOfFortuneClaim : public UIGenericWindow {
public:
    Filled<Needed<Label>> amounts;
    Filled<Needed<Picture>> icons;           // the last one is where it flies from
    Needed<SceneObject> crate, loot, prize;  // one after the other, the second out of the first
    UIRenderObjectData chest;          // the stage that hears of showRewardObject shows it
    Usual<SharedVoidEvent> onWheelClaimed;
    Ref<KV_SoundSet> SFX_Claim;

    FIELDS(UIWheelOfFortuneClaim, UIGenericWindow, amounts, icons, crate, loot, prize, chest, onWheelClaimed, SFX_Claim)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowLoot();
    void EndLootScreen();
    Tween opening;
};
