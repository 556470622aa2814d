// Fills the fever bar while the player taps on the battle, and empties it again when he stops. Once the bar is full, the hero's knack works
// until it has run out. UITapFever shows the bar.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/level/fever/TapFeverConfiguration.h"

class BoostSO;
class KV_SoundSet;
class UITapFever;

class TapFeverController : public Component {
public:
    enum class TapFeverState { Disabled, Filling, Emptying, Active };

    Usual<TapFeverConfiguration> configurationDefault{"TapFever"};
    Usual<BoostSO> autoclickBoost;
    std::string tutorialStart;  // the tutorial step after which there is a fever; empty: from the beginning
    Ref<SharedVariable<std::vector<std::string>>> tutorialCompleteds;
    Ref<KV_SoundSet> feverActivation;
    Needed<UITapFever> uITapFever;

    void ChangeState(TapFeverState);
    void ResetFever();
    void Click();
    void OnCompleteUseFever() { ResetFever(); }
    void UpdateUsingFever();
    void OnChangeLevel();
    void OnLevelEnd();

    TapFeverState State() const { return state; }
    float Fever() const { return fever; }

    FIELDS(TapFeverController, Component, configurationDefault, autoclickBoost, tutorialStart, tutorialCompleteds, feverActivation,
           uITapFever)
    OPERATIONS(TapFeverController, ResetFever, Click, OnCompleteUseFever, UpdateUsingFever)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    bool CanPlay() const;
    bool IsBoosted() const;
    void TapByItself(float seconds);
    void ReadTaps(float seconds);
    void Gain(float amount);
    void CoolDown(float seconds);
    void Burn(float seconds);

    TapFeverState state = TapFeverState::Disabled;
    float fever = 0, contFeverActive = 0;
    bool canEmptyingActive = false;  // the hero has fought since the fever began, so the full bar may run out
    float contBoostAutoclickActive = 0, contTimeNoClick = 0, timeEmptying = 0, timerClick = 0;
    int countClick = 0;
};
NAMES(TapFeverController::TapFeverState, Disabled, Filling, Emptying, Active)
