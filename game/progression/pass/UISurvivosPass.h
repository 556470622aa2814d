// The window of the season pass: the player's level and points, and below them two pages: the levels with their rewards,
// and the missions of the day.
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
    Needed<Toggle> tabProgress, tabMissions;  // show which page is open
    Needed<SceneObject> contentProgress, contentMissions, premiumPassButton;
    Needed<Picture> characterProgress, characterMission;
    Ref<Template> stageProgress, stageMission;  // the figures shown in the two pictures above
    float posCharOpenProgress = 0, posCharCloseProgress = -1400, posCharOpenMission = 0, posCharCloseMission = 1400;
    Needed<Label> currentLevelText, nextLevelText, pointsProgressText, endText;
    Needed<Label> premiumAbout;  // what the premium pass brings
    Needed<Picture> barPointsProgress;
    Ref<KV_SoundSet> SFX_TabSwitch, SFX_OnLevelUpgrade;

    void RequestShow() override;
    void RequestClose() override;
    void ChangeToProgress() { ChangeTab(true); }
    void ChangeToMission() { ChangeTab(false); }

    FIELDS(UISurvivosPass, UIWindow, survivorPassManager, tabProgressButton, tabMissionsButton, tabProgress, tabMissions, contentProgress,
           contentMissions, premiumPassButton, characterProgress, characterMission, stageProgress, stageMission, posCharOpenProgress,
           posCharCloseProgress, posCharOpenMission, posCharCloseMission, currentLevelText, nextLevelText, pointsProgressText, endText, premiumAbout,
           barPointsProgress, SFX_TabSwitch, SFX_OnLevelUpgrade)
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

    float oldPoints = 0, cont = 0;  // the points that the text shows; seconds since the window was opened
    int shownLevel = 1;
    bool levelUpAnimation = false, inTabProgress = true;
    Tween barTween, textTween;
    Interval refresh{0.5f};
};
