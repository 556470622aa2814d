// Moves the hero, on physics steps: ahead along the road, on when a level is over, and back when a challenge is lost.
#pragma once
#include "game/hero/HeroShared.h"
#include "game/level/speed/GameSpeed.h"

class AlliesController;
class ChallengeConfiguration;
class PlayerController;

class HeroRun : public Component {
public:
    Needed<PlayerController> player;
    Needed<AlliesController> alliesController;
    float timeToBackRunEndLevel = 2;            // seconds after which he runs on when a level is over
    Usual<SharedFloat> speed{"HeroRunSpeed"};   // metres in a second of battle time
    Usual<GameSpeed> gameSpeed{"BattleSpeed"};
    Usual<SharedBool> keepRunningAttack, stuckGame, challengeMode;
    Usual<SharedVariable<Ref<ChallengeConfiguration>>> challengeConfiguration{"CurrentChallenge"};

    bool AttackingAndRunning() const { return attackingAndRunning; }
    void Reset() { contToBackRunEndLevel = 0; }  // another level

    FIELDS(HeroRun, Component, player, alliesController, timeToBackRunEndLevel, speed, gameSpeed, keepRunningAttack, stuckGame,
           challengeMode, challengeConfiguration)

protected:
    void OnCreate() override;
    void OnStep() override;
    int GetOrder() const override { return -20; }

private:
    void RunInBattle();
    void RunAfterBattle();
    bool CanRunAfterWin() const;
    void Move(float direction = 1);

    float contToBackRunEndLevel = 0;
    bool attackingAndRunning = false;
};
