// How a level ends: won when its boss falls, lost when the hero does or the time is over, and the same for a challenge. The hero
// celebrates before the next level comes.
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
    float timeToPlayWinAudio = 0.3f;
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};

    void Reset();  // another level begins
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

    int run = 0;  // counts the levels begun
};
