// The panel after a won level: shows the award, offers to multiply it, and leads to the next level. KV_Sequences in data open and close the
// panel, and call EndAimation() when it has opened.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/level/LevelShared.h"

class Button;
class KV_Currency;
class KV_Sequence;
class KV_UtilityAnimations;
class Label;
class LevelMultiplierManager;
class OwedAward;
class PassiveSkillValues;
class Picture;
class UIBoughtFactor;
class UIMultiplierButton;

class UIEndPanel : public Component {
public:
    Needed<SceneObject> panelWin;
    Needed<KV_Sequence> winOpenAnimation, winCloseAnimation;
    Usual<SharedVoidEvent> hideWinPanel;

    float delayWinPanel = 2, timeToNextLevel = 10;  // seconds until the panel comes; and until it leaves by itself, if the player does nothing
    Ref<Label> awardText, levelText;
    Ref<Label> awardToTake;    // on the button
    TextWith<1> LOC_Level;  // {0}: the level
    Ref<Picture> awardIcon;
    Ref<Button> nextButton;    // goes on to the next level at once
    Needed<UIMultiplierButton> multiplierButton;
    int startCanMultiply = 2;  // the first level that offers it
    Usual<PassiveSkillValues> PS_BSS_KLL_ING_BON;

    // ---- bought factors
    Usual<LevelMultiplierManager> levelMultiplierManager{"LevelMultipliers"};
    Needed<UIBoughtFactor> boughtFactor;
    Needed<KV_UtilityAnimations> levelMultiplierPanel;   // offers to buy some

    bool CanUseMultiplierButton() const;
    void EndAimation();
    void RequestNewLevel();
    void OnPurchaseLevelMultiplier();

    FIELDS(UIEndPanel, Component, panelWin, winOpenAnimation, winCloseAnimation, hideWinPanel, delayWinPanel, timeToNextLevel,
           awardText, awardToTake, levelText, LOC_Level, awardIcon, nextButton, multiplierButton, startCanMultiply,
           PS_BSS_KLL_ING_BON, levelMultiplierManager, boughtFactor, levelMultiplierPanel)
    OPERATIONS(UIEndPanel, EndAimation, RequestNewLevel, OnPurchaseLevelMultiplier)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    OwedAward& Award() const;
    void OpenWin();
    void ShowWin();
    void ShowMultiplierButton(bool);
    void OnMultiplied();
    void Settle();
    void Leave();
    void GiveWay();
    Routine CountUp(float delay);
    void HideOffer();
    float BaseAward() const;
    void ShowAward(double value);
    std::string AwardText(double factor) const;

    bool isLeaving = true;      // the next level has been asked for
    bool offerLevelMultiplier = false;
    float secondsToStay = 0;    // until it asks for the next level; 0: not known yet
    Routines::Id counting{};
};
