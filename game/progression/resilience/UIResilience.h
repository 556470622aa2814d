// The window of the resilience rewards: the gift that is unlocking now, and below it all gifts of the level.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Math.h"
#include "engine/time/Interval.h"
#include "engine/ui/look/Words.h"
#include "game/ui/windows/UIGenericWindow.h"

class Element;
class KV_SkeletalButton;
class Label;
class Picture;
class ResilienceRewardsManagerSO;
class RR_Step;
enum class RR_StepState;

class UIResilienceReward : public Component {
public:
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};
    Needed<KV_SkeletalButton> claimButton;
    Needed<SceneObject> bar, check;
    Needed<Element> panel;
    Needed<Picture> iconReward, barFill;
    Needed<Label> rewardAmount, timeText;
    SurfaceWord panelNormal, panelClaimed, panelReady;  // surfaces of the theme

    void Setup(int stepLevel);

    FIELDS(UIResilienceReward, Component, resilienceRewardsManager, claimButton, bar, check, panel, iconReward, barFill, rewardAmount, timeText,
           panelNormal, panelClaimed, panelReady)

protected:
    void OnFrame() override;

private:
    RR_StepState GetState() const;
    void Redraw();
    void ShowProgress();

    int stepLevel = 0;
    Ref<RR_Step> step;
    Interval cont{0.5f};
};

class UIResilience : public UIGenericWindow {
public:
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};
    Needed<UIResilienceReward> resilienceRewardPanel;  // the current step
    Needed<Template> templateReward;
    Needed<Label> levelText;
    Needed<SceneObject> contentRewards;

    FIELDS(UIResilience, UIGenericWindow, resilienceRewardsManager, resilienceRewardPanel, templateReward, levelText, contentRewards)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Build();
    void Redraw();
    std::vector<Ref<UIResilienceReward>> cards;
};
