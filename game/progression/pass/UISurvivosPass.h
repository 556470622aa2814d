// The window of the season pass: how far the player is, and below it a page with the way of rewards and one with the missions
// of the day.
#pragma once
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_SoundSet;
class Label;
class Picture;
class SurvivorPassManager;
class Toggle;

class UISurvivosPass : public UIWindow, public IPopup {
public:
    UISurvivosPass() { pauseGame = true; }
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Needed<Button> tabProgressButton, tabMissionsButton;
    Needed<Toggle> tabProgress, tabMissions;  // which of the two is lit
    Needed<SceneObject> contentProgress, contentMissions, premiumPassButton;
    Needed<Picture> characterProgress, characterMission;
    Ref<Template> stageProgress, stageMission;  // what stands on the two pictures
    float posCharOpenProgress = 0, posCharCloseProgress = -1400, posCharOpenMission = 0, posCharCloseMission = 1400;
    Needed<Label> currentLevelText, nextLevelText, pointsProgressText, endText;
    Needed<Picture> barPointsProgress;
    Ref<KV_SoundSet> SFX_TabSwitch, SFX_OnLevelUpgrade;

    void RequestShow() override;
    void RequestClose() override;
    void ChangeToProgress() { ChangeTab(true); }
    void ChangeToMission() { ChangeTab(false); }

    FIELDS(UISurvivosPass, UIWindow, survivorPassManager, tabProgressButton, tabMissionsButton, tabProgress, tabMissions, contentProgress,
           contentMissions, premiumPassButton, characterProgress, characterMission, stageProgress, stageMission, posCharOpenProgress,
           posCharCloseProgress, posCharOpenMission, posCharCloseMission, currentLevelText, nextLevelText, pointsProgressText, endText, barPointsProgress,
           SFX_TabSwitch, SFX_OnLevelUpgrade)
    OPERATIONS(UISurvivosPass, ChangeToProgress, ChangeToMission)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void StopCounting();
    void ForceUpdateProgress();
    void UpdateBarProgress();
    void OnFullBar();
    void ShowLevels();
    void ShowPoints(float total);
    void ShowPremiumButton();
    void ShowTimeLeft();
    void ChangeTab(bool toProgress);
    void ShowTab();
    float GetShare() const;

    float oldPoints = 0, cont = 0;  // what the text says; seconds that it is open
    int shownLevel = 1;
    bool levelUpAnimation = false, inTabProgress = true;
    Tween barTween, textTween;
    Interval refresh{0.5f};
};
