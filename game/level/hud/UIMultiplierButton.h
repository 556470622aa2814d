// A button that multiplies the award of a level for a coupon or a video. A bar on it fills; when it is full, the offer is over and the game
// goes on. With a dynamic ButtonMultiplierData the factor falls while the bar fills, and a tap takes the factor that is shown.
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
    /// Offers to multiply the award. Calls onMultiplied when the player has paid for it, or onComplete when the time has run out or his video
    /// failed; neither of them after StopAnimation(). timeFactor stretches the time that he has.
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
    Routines::Id goingOn{};  // waits for the end of the player's video
};
