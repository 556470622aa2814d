// The window with the wheel's prize: a chest opens, the prize comes out of it, and flies into the wallet when the player collects
// it or closes the window. Until the chest has opened, nothing names the prize.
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
    Filled<Needed<Picture>> icons;           // the prize flies to the wallet from the last one
    Needed<SceneObject> crate, loot, prize;  // shown in this order; the loot comes out of the crate
    UIRenderObjectData chest;          // what showRewardObject puts on its stage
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
