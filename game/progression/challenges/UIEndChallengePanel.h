// The panels at the end of a challenge. After a win the player collects the award, or twice as much for a coupon or a video;
// after a defeat he sees how far he came. Then the road is loaded. If he has bought multiplied wins, the award first counts up.
// KV_Sequences in data open and close the panels, and call the operations below.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/level/BattleBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"

class Button;
class KV_Sequence;
class KV_UtilityAnimations;
class Label;
class LevelMultiplierManager;
class OwedAward;
class Picture;
class UIBoughtFactor;
class UICouponOrVideo;

class UIEndChallengePanel : public Component {
public:
    Needed<SceneObject> panelWin, panelLose;
    Needed<KV_Sequence> winOpenAnimation, winCloseAnimation, loseOpenAnimation, loseCloseAnimation;

    // ---- won
    float delayWinPanel = 2.6f, timeToEndWinChallenge = 0.2f;  // seconds; after a BankStorm the panel opens at once
    float secondsAfterCollect = 1.5f;
    Needed<Label> challengeLabel, challengeDifficulty, awardText;
    Needed<Picture> awardImage;
    Needed<KV_UtilityAnimations> panelAwardCurrency;
    Needed<Button> collectButtonRef;
    Needed<UICouponOrVideo> collectButtoRV;  // collects twice as much
    Needed<KV_UtilityAnimations> collectButton, collect2XButton;

    // ---- multiplied wins
    Usual<LevelMultiplierManager> challengeMultiplierManager{"ChallengeMultipliers"};
    Needed<UIBoughtFactor> boughtFactor;
    Needed<Button> buttonChallengeMultiplier;               // the bought factor's sign: a tap collects the award once it has counted up
    Needed<KV_UtilityAnimations> challengeMultiplierPanel;  // offers multiplied wins for sale
    TextWith<1> difficultyLocalized;  // {0}: the difficulty

    // ---- lost
    float timeToEndLoseChallenge = 6;
    Needed<Label> percentText;
    Needed<Button> gotItButton;  // leaves the panel at once

    void EndAimation();
    void CloseWinScreen();
    void RestartLevel();  // leaves the panel of a defeat after timeToEndLoseChallenge
    void OnPurchaseLevelMultiplier();
    static std::string GetCompletionText(float share);

    FIELDS(UIEndChallengePanel, Component, panelWin, panelLose, winOpenAnimation, winCloseAnimation, loseOpenAnimation, loseCloseAnimation,
           delayWinPanel, timeToEndWinChallenge, secondsAfterCollect, challengeLabel, challengeDifficulty, awardText, awardImage, panelAwardCurrency,
           collectButtonRef, collectButtoRV, collectButton, collect2XButton, challengeMultiplierManager, boughtFactor,
           buttonChallengeMultiplier, challengeMultiplierPanel, difficultyLocalized, timeToEndLoseChallenge, percentText, gotItButton)
    OPERATIONS(UIEndChallengePanel, EndAimation, CloseWinScreen, RestartLevel, OnPurchaseLevelMultiplier)

protected:
    void OnFirstFrame() override;

private:
    ChallengeConfiguration& Challenge() const { return static_cast<ChallengeConfiguration&>(*TheBattle().currentChallenge->GetValue()); }
    void OpenWin();
    void ShowWin();
    void LetHimCollect();
    void ShowCollectButtons(bool);
    void UpdateButtons();
    void Collect();
    void OpenLose();
    void LeaveLost();
    void EndScreen();

    OwedAward& Award() const;
    Routine CountUp(float delay);

    bool isLeaving = true;
};
