// Leads the hero through a level: he runs along the road, stops for enemies within reach of his weapon, fights, dies, and runs on when
// the level is over. This class decides which of these he does, and tells his allies. The other components of his object, such as HeroRun
// and HeroAttack, carry it out.
#pragma once
#include "game/hero/HeroShared.h"
#include "game/level/LevelShared.h"

class AnimatorController;
class Companions;
class Hero;
class HeroAtCrate;
class HeroAttack;
class HeroChoice;
class HeroHealth;
class HeroRun;
class HeroSkills;
class ParticleEffect;

class PlayerController : public Component {
public:
    Needed<HeroChoice> choice;
    Needed<HeroRun> run;
    Needed<HeroAttack> attack;
    Needed<HeroHealth> health;
    Needed<HeroAtCrate> atCrate;
    Needed<Companions> alliesController;
    Needed<SceneObject> character;             // holds his figure, and turns
    Ref<AnimatorController> escapeController;  // how he flees when his time is up
    Ref<ParticleEffect> glory;                 // light behind the winning party, once it is filmed from the front

    Usual<HeroSkills> skills{"HeroSkills"};

    Event<PlayerState> onChangeState;

    PlayerState CurrentState() const { return currentState; }
    const Ref<::Hero>& GetHero() const;
    bool CanPlay() const;

    // ---- called by the other components
    void ChangeState(PlayerState);
    void BeginAnew() { ChangeState(currentState); }  // after a change of weapon or figure
    void LeaveCrate();
    void Die();
    void FaceAhead() { character->SetLocalDegrees({}); }
    void FaceBack() { character->SetLocalDegrees({0, 180, 0}); }

    FIELDS(PlayerController, Component, choice, run, attack, health, atCrate, alliesController, character, escapeController, glory, skills)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int GetOrder() const override { return -20; }

private:
    void CheckState();
    bool MayRunOn() const;
    bool IsFollowed() const;
    void BeginState();
    void TellAllies();
    void RequestCamera(GameCameras);
    void ResumeRunning();
    void OnNewFigure();
    void OnLevelLoaded();
    void OnSlotEnd();
    void OnWon();
    void PoseForVictory();
    void OnStopped() { ChangeState(PlayerState::Idle); }
    void OnLevelLose();
    void OnChallengeLose();
    void OnTutorial(bool isHeld);
    void SetAlliesSection(bool isOpen);

    PlayerState currentState = PlayerState::Idle;
    bool canBackRun = true;
    float secondsWithoutTarget = 0;
};
