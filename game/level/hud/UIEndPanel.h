// After a won level: the award, the chance to multiply it and the way to the next one. KV_Sequences in data open and close the panel
// and call EndAimation when it has opened.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/level/LevelShared.h"

class Button;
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
    Needed<SceneObject> panelWin;
    Needed<KV_Sequence> winOpenAnimation, winCloseAnimation;
    Usual<SharedVoidEvent> hideWinPanel;

    float delayWinPanel = 2, timeToNextLevel = 10;  // seconds; nobody has to hurry
    Ref<Label> awardText, levelText;
    Ref<Label> awardToTake;    // on the button
    TextWith<1> LOC_Level;  // {0}: the level
    Ref<Picture> awardIcon;
    Ref<Button> nextButton;    // for those who don't want to wait
    Needed<UIMultiplierButton> multiplierButton;
    int startCanMultiply = 2;  // the first level that offers it
    Usual<PassiveSkillValues> PS_BSS_KLL_ING_BON;

    // ---- bought factors
    Usual<LevelMultiplierManager> levelMultiplierManager{"LevelMultipliers"};
    Needed<KV_UtilityAnimations> buttonLevelMultiplier;  // what is still to come, and flies to the award
    Needed<Label> multiplierTitle, amountMultiplierText;
    Needed<SceneObject> bankLevelMultiplier;
    Needed<KV_UtilityAnimations> levelMultiplierPanel;   // offers to buy some
    Usual<KV_DropSpawnDataEvent> dropFactorTokens;
    Usual<KV_PoolObject> dropPool{"FactorTokens"};
    Usual<KV_DropEvent> factorTokenArrived;  // of these tokens alone
    LocalizedString LOC_LevelMultiplier;

    bool CanUseMultiplierButton() const;
    void ReceiveAward(int multiplier);
    void EndAimation();
    void RequestNewLevel();
    void OnPurchaseLevelMultiplier();

    FIELDS(UIEndPanel, Component, panelWin, winOpenAnimation, winCloseAnimation, hideWinPanel, delayWinPanel, timeToNextLevel,
           awardText, awardToTake, levelText, LOC_Level, awardIcon, nextButton, multiplierButton, startCanMultiply,
           PS_BSS_KLL_ING_BON, levelMultiplierManager, buttonLevelMultiplier, multiplierTitle, amountMultiplierText,
           bankLevelMultiplier, levelMultiplierPanel, dropFactorTokens, dropPool, factorTokenArrived, LOC_LevelMultiplier)
    OPERATIONS(UIEndPanel, EndAimation, RequestNewLevel, OnPurchaseLevelMultiplier)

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

    // UIEndPanel_Multiplier.cpp
    Routine MultiplyLevel(float delay, bool consumes);
    void ShowStock();
    void OnEndDropLevelMultiplier(const Ref<KV_Drop>&);
    void HideOffer();

    bool isSettled = true;      // this win has been paid with its factor: what comes late pays nothing more
    bool isLeaving = true;      // the next level has been asked for
    bool offerLevelMultiplier = false;
    float multipliedAward = 0;  // what the tokens multiply
    Tween goingOn;
};
