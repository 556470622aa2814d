// The end of a run: the dead who were shot turn into materials. Whoever takes them is on his way back to the battle.
#pragma once
#include "engine/time/Tween.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class TD_TrainDetourConfiguration;
class TD_TrainDetourManager;

class TD_UIEndLevel : public UIGenericWindow {
public:
    Usual<TD_TrainDetourConfiguration> trainDetourConfiguration{"TrainDetour"};
    Needed<TD_TrainDetourManager> run;
    Needed<KV_SkeletalButton> claimButton;
    Needed<SceneObject> newHighscore;
    Needed<Label> highscoreText, killsText, rewardText;
    Ref<KV_SoundSet> SFX_Highscore, SFX_PointsTransform;
    Usual<SharedVoidEvent> exitMinigame{"ExitMinigame"};

    FIELDS(TD_UIEndLevel, UIGenericWindow, trainDetourConfiguration, run, claimButton, newHighscore, highscoreText, killsText, rewardText, SFX_Highscore,
           SFX_PointsTransform, exitMinigame)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void TransformKillIntoReward();
    void UpdateAnimation(float share);
    void OnClickClaim();
    int shownKills = 0;
    double reward = 0;
};
