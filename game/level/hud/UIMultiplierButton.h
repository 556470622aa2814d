// Multiplies the award of a level for a coupon or a video. A bar fills meanwhile, and then the game goes on; in the dynamic
// form the factor falls from step to step, and a tap takes the one that it shows.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/economy/rewards/OwedAward.h"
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
    float timeNextLevel = 4;  // seconds that the bar takes with a fixed factor

    void SetAward(std::function<std::string(int multiplier)> text) { textOfAward = std::move(text); }
    void ResetDefault();
    /// Offers to multiply the award. Calls onMultiplied when the player has done so, or onComplete when the time has run out or his video
    /// didn't come; neither after StopAnimation().
    void Init(float timeFactor, std::shared_ptr<OwedAward>, std::function<void()> onMultiplied, std::function<void()> onComplete);
    void StopAnimation();
    int GetCurrentMultiplier() const { return GetMultiplier(indexMultiplier); }

    CouponOrVideo offer{.request = RewardRequest::MultiplyLevelCompleteAward, .placement = "level_end", .detail = "level_multiplier"};

    FIELDS(UIMultiplierButton, Component, multiplierConfig, PS_END_MLT_IMP, fillBar, button, title, worth, timeNextLevel)
    OPERATIONS(UIMultiplierButton, StopAnimation)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    int GetMultiplier(int index) const;
    void ShowStep(int index);
    void ShowTime(float share);
    void Click();
    Routine GoOnAfterVideo();

    int indexMultiplier = 0;
    std::shared_ptr<OwedAward> award;  // none while nothing is offered
    std::function<std::string(int)> textOfAward;
    std::function<void()> onMultiplied, onComplete;
    float timePassed = 0, timeInAll = 0;  // seconds
    Routines::Id goingOn{};  // once the player's video is over
};
