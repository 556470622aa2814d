// Multiplies the award of a level for a coupon or a video. A bar fills meanwhile, and then the game goes on; in the dynamic
// form the factor falls from step to step, and a tap takes the one that it shows.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/level/hud/ButtonMultiplierData.h"
#include <functional>

class Button;
class Label;
class PassiveSkillValues;
class Picture;

class UIMultiplierButton : public Component {
public:
    Usual<ButtonMultiplierData> multiplierConfig{"AwardFactors"};
    Usual<PassiveSkillValues> PS_END_MLT_IMP;
    Ref<Picture> fillBar;              // shows when the next level begins
    Needed<Button> button;
    Needed<Label> title;
    Ref<Label> worth;                  // what the factor on offer makes of the award
    Ref<SharedStringEvent> onInterrupted;
    float timeNextLevel = 4;  // seconds that the bar takes with a fixed factor

    void SetAward(std::function<std::string(int multiplier)> text) { textOfAward = std::move(text); }
    void ResetDefault();
    void Init(float timeFactor, std::function<void(int multiplier)> onClick, std::function<void()> onComplete);
    void StopAnimation();
    int GetCurrentMultiplier() const { return GetMultiplier(indexMultiplier); }

    CouponOrVideo offer{.request = RewardRequest::MultiplyLevelCompleteAward, .placement = "level_end", .detail = "level_multiplier"};

    FIELDS(UIMultiplierButton, Component, multiplierConfig, PS_END_MLT_IMP, fillBar, button, title, worth,
           onInterrupted, timeNextLevel)
    OPERATIONS(UIMultiplierButton, StopAnimation)

protected:
    void OnFirstFrame() override;

private:
    int GetMultiplier(int index) const;
    void ShowStep(int index);
    void ShowTime(float share);
    void FillBar(float seconds, std::function<void()> onComplete);
    Routine WalkSteps(float timeFactor, std::function<void()> onComplete);
    void Click();
    void Receive();
    void Fail();

    int indexMultiplier = 0;
    bool clicked = true;     // until it is armed
    bool isWatching = false; // its own video runs
    std::function<std::string(int)> textOfAward;
    std::function<void(int)> onClick;
    std::function<void()> onFail;
    Tween barAnimation;
    Routines::Id multiplierAnimation{};
};
