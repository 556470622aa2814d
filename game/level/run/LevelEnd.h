// Ends a level or a challenge: it is won when the boss falls, and lost when the hero does or when the time is over.
#pragma once
#include "engine/shared/SharedVariable.h"

class InputConfiguration;
class LevelClock;
class LevelManager;

class LevelEnd : public Component {
public:
    Needed<LevelManager> level;
    Needed<LevelClock> clock;
    float delayWinOriginal = 1.5f, delayWinGameBigBossOriginal = 2.5f;  // seconds from the boss's death to the win camera
    float timeToPlayWinAudio = 0.3f;  // seconds from the boss's death to the hero's cry
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};

    void Reset();  // to be called when another level begins
    void OnBossDie();
    void CompleteChallenge();

    FIELDS(LevelEnd, Component, level, clock, delayWinOriginal, delayWinGameBigBossOriginal, timeToPlayWinAudio, inputConfiguration)

protected:
    void OnCreate() override;

private:
    void LoseGame();
    void ChallengeLose();
    void Celebrate(float secondsToCamera);
    void AfterEnd(float seconds, std::function<void()>);

    int run = 0;  // counts the levels that have begun, so that delayed calls of an earlier one do nothing
};
