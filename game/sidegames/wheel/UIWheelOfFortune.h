// The wheel: a button that says what the next spin costs, the wheel itself with its prizes, and what waits in the bank. When it has
// stopped it closes, and the prize comes in a window of its own; whoever closes it before has that at once.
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
    Needed<SceneObject> stage, disc;        // what is filmed; the disc turns about z
    std::vector<Needed<Element>> prizes;    // cards that ride on it, each with an "Icon" and an "Amount"
    float prizesRadius = 300;               // units
    Needed<Label> descriptionText, bankAmount;
    Needed<SceneObject> bankRolls;
    Needed<Element> offerPanel, closeButton;  // not while it turns
    Needed<KV_SkeletalButton> buttonSpin;   // for nothing
    Needed<UICouponOrVideo> buttonPay;
    Needed<KV_SkeletalButton> buttonWait;   // says how long
    Ref<KV_SoundSet> SFX_SpinWheel, SFX_Tick;
    Usual<SharedVoidEvent> openWheelClaim;

    FIELDS(UIWheelOfFortune, UIGenericWindow, stage, disc, prizes, prizesRadius, descriptionText, bankAmount, bankRolls, offerPanel, closeButton, buttonSpin,
           buttonPay, buttonWait, SFX_SpinWheel, SFX_Tick, openWheelClaim)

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
