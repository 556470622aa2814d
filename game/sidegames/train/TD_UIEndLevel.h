// The end of a run: what the dead who were shot have brought. Whoever takes them is on his way back to the battle. Who stopped
// nobody begins anew, or has his ride another time.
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
    Needed<KV_SkeletalButton> claimButton, againButton, laterButton;
    Needed<SceneObject> newHighscore;
    Needed<SceneObject> gains, nothing, choice;  // nothing and choice: for who stopped nobody
    Needed<Label> highscoreText, killsText, rewardText;
    Ref<KV_SoundSet> SFX_Highscore, SFX_PointsTransform;

    FIELDS(TD_UIEndLevel, UIGenericWindow, run, claimButton, againButton, laterButton, newHighscore, gains, nothing, choice, highscoreText, killsText,
           rewardText, SFX_Highscore, SFX_PointsTransform)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void TransformKillIntoReward();
    void UpdateAnimation(float share);
    void OnClickClaim();
    void Leave();
    int countedKills = 0;
    double reward = 0;
};
