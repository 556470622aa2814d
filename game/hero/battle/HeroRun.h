// Moves the hero, on physics steps: ahead along the road, on when a level is over, and back when a challenge is lost.
#pragma once
#include "engine/object/Component.h"

class Companions;
class PlayerController;

class HeroRun : public Component {
public:
    Needed<PlayerController> player;
    Needed<Companions> alliesController;
    float timeToBackRunEndLevel = 2;            // seconds after which he runs on when a level is over

    bool AttackingAndRunning() const { return attackingAndRunning; }
    bool IsInBank() const { return isInBank; }
    void Reset();  // to be called when a new level begins

    FIELDS(HeroRun, Component, player, alliesController, timeToBackRunEndLevel)

protected:
    void OnCreate() override;
    void OnStep() override;
    int GetOrder() const override { return -20; }

private:
    void RunInBattle();
    void RunAfterBattle();
    bool CanRunAfterWin() const;
    bool IsAnybodyBefore() const;
    void Move(float direction = 1);

    float contToBackRunEndLevel = 0;
    bool attackingAndRunning = false, isInBank = false;
};
