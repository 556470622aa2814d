// The popup of an opened crate: shows its content and offers to multiply it for a coupon or a video. However it closes, by a
// button, by itself after a while, or with the level, the content is paid and the level goes on.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/economy/crates/PopupCrateData.h"
#include "game/ui/windows/UIWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class UICouponOrVideo;

class UIPopupCrate : public UIWindow {
public:
    UIPopupCrate() { pauseGame = true; }
    Ref<KV_SoundSet> openPopupSFX, collectCrateSFX;
    Needed<Label> titleText, numberText, multiplierText;
    TextWith<2> LOC_WatchVideoMultiply;  // {0}: a colour, {1}: the multiplier
    Needed<KV_SkeletalButton> freeMultiplierButton, collectButton;
    Needed<UICouponOrVideo> multiplyButton;
    Ref<Picture> timeBar;                 // time left until the popup collects by itself
    Needed<SceneObject> positionSpawnCurrency;
    Needed<SceneObject> background;       // catches all touches from the kick until the crate's end
    Needed<Picture> panel;

    void Show(const PopupCrateData&);

    FIELDS(UIPopupCrate, UIWindow, openPopupSFX, collectCrateSFX, titleText, numberText, multiplierText, LOC_WatchVideoMultiply, freeMultiplierButton,
           collectButton, multiplyButton, timeBar, positionSpawnCurrency, background, panel)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Collect();
    bool Multiply(OwedAward&, int times, CouponOrVideo::Offer paidWith);
    void LetItFly();
    void WaitForVideo();
    void OnVideoOver();
    void CollectLater();

    PopupCrateData data;
    Tween automaticClose;
};
