// The window at the end of a train defence: it counts the kills, then the reward for them. Collecting that returns to the battle.
#pragma once
#include "engine/time/Tween.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class TD_TrainDetourManager;

class TD_UIEndLevel : public UIGenericWindow {
public:
    Needed<TD_TrainDetourManager> run;
    Needed<KV_SkeletalButton> claimButton;  // appears after the counting
    Needed<SceneObject> newHighscore;
    Needed<SceneObject> reached;  // says that a zombie has reached the train
    Needed<Label> highscoreText, killsText, rewardText;
    Ref<KV_SoundSet> SFX_Highscore, SFX_PointsTransform;

    FIELDS(TD_UIEndLevel, UIGenericWindow, run, claimButton, newHighscore, reached, highscoreText, killsText, rewardText,
           SFX_Highscore, SFX_PointsTransform)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void TransformKillIntoReward();
    void UpdateAnimationKills(float kills);
    void UpdateAnimatioMoney(float reward);
    void Tick(Label&, int counted);
    void OnClickClaim();
    int lastCounted = 0;
};
