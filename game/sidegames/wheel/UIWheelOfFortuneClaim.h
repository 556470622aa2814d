// What the wheel brought: a chest opens, the prize comes out of it, and flies into the purse when the player takes it or closes the
// window.
#pragma once
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SoundSet;
class Label;
class Picture;
class WheelOfFortuneManager;

class UIWheelOfFortuneClaim : public UIGenericWindow {
public:
    Usual<WheelOfFortuneManager> wheelOfFortuneManager{"Wheel"};
    Needed<Label> rewardText;
    Needed<Picture> imageIcon;
    Needed<SceneObject> crate, prize;  // one after the other
    UIRenderObjectData chest;          // the stage that hears of requestOpenRenderObject shows it
    Needed<SharedEvent<UIRenderObjectData>> requestOpenRenderObject;
    Ref<SharedVoidEvent> closeRenderObject;
    Needed<SharedVoidEvent> endLootCrate;  // the chest is open
    Usual<SharedVoidEvent> onWheelClaimed;
    Ref<KV_SoundSet> SFX_Claim;

    FIELDS(UIWheelOfFortuneClaim, UIGenericWindow, wheelOfFortuneManager, rewardText, imageIcon, crate, prize, chest, requestOpenRenderObject,
           closeRenderObject, endLootCrate, onWheelClaimed, SFX_Claim)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void EndLootScreen();
};
