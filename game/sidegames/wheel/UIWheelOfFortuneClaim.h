// What the wheel brought: a chest opens, the prize comes out of it, and flies into the purse when the player takes it or closes the
// window.
#pragma once
#include "engine/time/Tween.h"
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SoundSet;
class Label;
class Picture;

class UIWheelOfFortuneClaim : public UIGenericWindow {
public:
    Needed<Label> rewardText;
    Needed<Picture> imageIcon, loot;   // the second rises out of the chest
    Needed<SceneObject> crate, prize;  // one after the other
    UIRenderObjectData chest;          // the stage that hears of showRewardObject shows it
    Usual<SharedVoidEvent> onWheelClaimed;
    Ref<KV_SoundSet> SFX_Claim;

    FIELDS(UIWheelOfFortuneClaim, UIGenericWindow, rewardText, imageIcon, loot, crate, prize, chest, onWheelClaimed, SFX_Claim)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowLoot();
    void EndLootScreen();
    Tween opening;
};
