// The slot machine's window: a token turns three reels, and the same button then collects the prize. The lever does the same as
// the button. Closing the window also collects the prize.
#pragma once
#include "engine/time/Interval.h"
#include "engine/time/Routine.h"
#include "game/ui/windows/UIGenericWindow.h"

class Button;
class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class Skeleton;
class UISlotReel;

class UIPopupSlotMachine : public UIGenericWindow {
public:
    std::vector<Needed<UISlotReel>> slots;
    std::vector<Needed<Element>> slotsResult;  // lamps that show the result by their colour
    Needed<Label> amountTokenText, eventEndText;
    Needed<KV_SkeletalButton> spinButton, collectButton;
    Needed<Element> moreButton;
    Needed<Button> lever;
    Needed<Skeleton> leverMotion;  // with the animation "Pull"
    Needed<SceneObject> prize;
    Needed<Picture> iconReward;
    Needed<Label> amountReward, resultText;
    Ref<KV_SoundSet> SFX_TokenInsert, SFX_LeverPull, SFX_JackpotReveal, SFX_TwoThirdsReveal;
    Usual<SharedVoidEvent> openTokens;       // opens the window that offers more tokens
    Usual<SharedStringEvent> openSlotsFrom;  // opens this window from elsewhere, with the place's name for analytics

    static std::string DescribeEnd();  // how long the fair stays, and until which day

    FIELDS(UIPopupSlotMachine, UIGenericWindow, slots, slotsResult, amountTokenText, eventEndText, spinButton, collectButton, moreButton,
           lever, leverMotion, prize, iconReward, amountReward, resultText, SFX_TokenInsert, SFX_LeverPull, SFX_JackpotReveal,
           SFX_TwoThirdsReveal, openTokens, openSlotsFrom)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void RequestShow(const std::string& placement);
    void UpdateVisual();
    void OnClickSpin();
    void OnPressLever();
    void Collect();
    Routine Spinning();
    std::string ChooseLast(const std::string& won) const;
    void ShowResult();
    void Light(const char* surface);

    Routines::Id spinRoutine = 0;
    Interval contUpdate{1};
    bool isSpinning = false;
    std::string openPlacement = mainButton;
    static constexpr const char* mainButton = "main_button";
};
