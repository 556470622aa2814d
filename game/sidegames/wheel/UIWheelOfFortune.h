// The window of the wheel of fortune: the price of the next spin, the wheel with its prizes, and the bought spins in the bank. When
// the wheel stops, the window closes and UIWheelOfFortuneClaim shows the prize. Closing it earlier leads there at once.
#pragma once
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/ui/windows/UIGenericWindow.h"

class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class UICouponOrVideo;

class UIWheelOfFortune : public UIGenericWindow {
public:
    Needed<SceneObject> stage, disc;        // the 3D scene, and the disc in it, which turns about z
    std::vector<Needed<Element>> prizes;    // cards that turn with the disc, each with an "Icon" and an "Amount"
    float prizesRadius = 300;               // units
    Needed<Label> descriptionText, packText, bankAmount;
    Needed<SceneObject> bankRolls;
    Needed<Element> offerPanel, closeButton;  // hidden while the wheel turns
    Needed<KV_SkeletalButton> buttonSpin;   // for spins that cost nothing now
    Needed<UICouponOrVideo> buttonPay;
    Needed<KV_SkeletalButton> buttonWait;   // shows the time until the next spin
    Ref<KV_SoundSet> SFX_SpinWheel, SFX_Tick;
    Usual<SharedVoidEvent> openWheelClaim;

    FIELDS(UIWheelOfFortune, UIGenericWindow, stage, disc, prizes, prizesRadius, descriptionText, packText, bankAmount, bankRolls, offerPanel, closeButton,
           buttonSpin, buttonPay, buttonWait, SFX_SpinWheel, SFX_Tick, openWheelClaim)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowPrizes();
    void ShowAmounts(float alpha);
    void UpdateVisual();
    void OnRoll();
    void OnEndSpin();
    void AskForPrize();
    void ShowPrize();
    void Turn(float degrees);
    float GetSlice() const { return 360 / float(prizes.size()); }

    Tween spinning;
    float turned = 0;  // degrees; at 0 the first prize is on top
    Interval refresh = Interval::FromNowOn(0.25f);
};
