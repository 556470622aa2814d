// Ends each level: the award, the chance to multiply it and the way to the next level; or how far it went, and another try.
// KV_Sequences in data open and close the panels and call EndAimation and OnShowGotItButton when they have opened.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/level/LevelShared.h"

class Button;
class Element;
class KV_Currency;
class KV_Sequence;
class KV_UtilityAnimations;
class Label;
class LevelMultiplierManager;
class PassiveSkillValues;
class Picture;
class UIMultiplierButton;

class UIEndPanel : public Component {
public:
    Needed<SceneObject> panelWin, panelLose;
    Ref<KV_Sequence> winOpenAnimation, winCloseAnimation, loseOpenAnimation, loseCloseAnimation;
    Needed<AwardVariable> awardValue;
    Needed<SharedInt> currentLevel;
    Ref<SharedBool> stopEndPanel;  // holds both panels open
    Needed<SharedVoidEvent> openLevelWin, openLevelLose, requestNextLevel, requestRestartLevel;
    Ref<SharedVoidEvent> startHideWinPanel, finishEndPanel;
    Ref<SharedVoidEvent> levelBegins;  // whoever has asked for it

    // ---- a won level
    float delayWinPanel = 2, timeToNextLevel = 4;  // seconds
    Ref<Label> awardText, levelText;
    Ref<Label> awardToTake;    // on the button
    LocalizedString LOC_Level;  // {0}: the level
    Ref<Picture> awardIcon;
    Ref<Button> nextButton;    // for those who don't want to wait
    Needed<UIMultiplierButton> multiplierButton;
    int startCanMultiply = 2;  // the first level that offers it
    Needed<KV_Currency> coupons;
    Ref<PassiveSkillValues> PS_BSS_KLL_ING_BON;

    // ---- bought factors
    Needed<LevelMultiplierManager> levelMultiplierManager;
    Ref<KV_UtilityAnimations> buttonLevelMultiplier;  // what is still to come, and flies to the award
    Ref<Label> multiplierTitle, amountMultiplierText;
    Ref<SceneObject> bankLevelMultiplier;
    Ref<KV_UtilityAnimations> levelMultiplierPanel;   // offers to buy some; without it nothing is offered
    Ref<KV_DropSpawnDataEvent> dropSpawnEvent;
    Ref<KV_PoolObject> dropPool;
    Ref<KV_DropEvent> onEndTravelDrop;  // of these tokens alone
    LocalizedString LOC_LevelMultiplier;

    // ---- a lost level
    float timeToRestartLevel = 5;  // seconds
    Ref<Label> percentText, ofLevel;
    Ref<Button> gotItButton;
    Ref<Picture> fillBarButton;    // fills until the level begins again
    Ref<SceneObject> blockInput;
    LocalizedString LOC_OfTheLevel;
    Needed<SharedFloat> porcentageCompleted;
    Ref<SharedBool> missBoss;

    bool CanUseMultiplierButton() const;
    void ReceiveAward(int multiplier);
    void EndAimation();
    void RequestNewLevel();
    void OnPurchaseLevelMultiplier();
    void OnShowGotItButton();
    void RestartLevel();
    void FinishEndPanel();
    std::string GetProgressTitle() const;

    FIELDS(UIEndPanel, Component, panelWin, panelLose, winOpenAnimation, winCloseAnimation, loseOpenAnimation, loseCloseAnimation, awardValue,
           currentLevel, stopEndPanel, openLevelWin, openLevelLose, requestNextLevel, requestRestartLevel, startHideWinPanel, finishEndPanel, levelBegins,
           delayWinPanel, timeToNextLevel, awardText, awardToTake, levelText, LOC_Level, awardIcon, nextButton, multiplierButton, startCanMultiply, coupons, PS_BSS_KLL_ING_BON,
           levelMultiplierManager, buttonLevelMultiplier, multiplierTitle, amountMultiplierText, bankLevelMultiplier, levelMultiplierPanel,
           dropSpawnEvent, dropPool, onEndTravelDrop, LOC_LevelMultiplier, timeToRestartLevel, percentText, ofLevel, gotItButton,
           fillBarButton, blockInput, LOC_OfTheLevel, porcentageCompleted, missBoss)
    OPERATIONS(UIEndPanel, EndAimation, RequestNewLevel, OnPurchaseLevelMultiplier, OnShowGotItButton, RestartLevel, FinishEndPanel)

protected:
    void OnFirstFrame() override;

private:
    // UIEndPanel.cpp
    void OpenWin();
    void ShowWin();
    void ShowMultiplierButton(bool);
    void OnClickMultiplierButton(int multiplier);
    void NextLevel();
    void GiveWay();
    float BaseAward() const;
    void EarnAward(double amount, const char* why);
    void ShowAward(float value);
    std::string AwardText(int multiplier) const;
    void OpenLose();
    void ShowLose();
    void CloseLose();

    // UIEndPanel_Multiplier.cpp
    Routine MultiplyLevel(float delay, bool consumes);
    Routine FlyToAward(int factor);
    void ShowStock();
    void OnEndDropLevelMultiplier(const Ref<KV_Drop>&);
    void HideOffer();
    bool IsMultiplied() const;  // by a bought factor, or for every win by subscription
    void SetShown(const Ref<KV_UtilityAnimations>&, bool);

    bool isSettled = true;      // this win has been paid with its factor: what comes late pays nothing more
    bool isLeaving = true;      // the next level has been asked for
    bool endingPanel = true;    // the lost panel closes
    bool offerLevelMultiplier = false;
    float multipliedAward = 0;  // what the tokens multiply
    Tween fillBarReset;
};
