/*
 * Drives one zombie from Setup() to its death. Each frame it follows the run's state, so it runs
 * while playing and idles during a pause, and only HitDamage() can lead to Died. That state is
 * final until the next Setup(), which readies the same object for another life. Movement and
 * effects use real time, because the game's own time is stopped during side games.
 */
#include "game/sidegames/train/TD_EnemyController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Random.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/train/TD_EnvironmentScroller.h"
#include "game/sidegames/train/TD_SpawnManager.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"

REGISTER(TD_EnemyController);

static constexpr float secondsOfBody = 1.1f, halfTrain = 1.1f, shoulder = 0.5f;

void TD_EnemyController::Setup(TD_SpawnManager& manager) {
    horde = &manager;
    // Effects of the previous life may still be pending; an old releaseDelay would hide the zombie
    // in the middle of its new run.
    for (Tween* tween : {&hitEffect, &deadGrayEffect, &releaseDelay}) tween->Kill();
    Paint("_Highlight", 0);
    Paint("_Saturation", 0);
    currentHealth = health;
    noRun = false;
    // Aims at a random point up to 1.1 to either side of the train's centre. The heading is set
    // just once: a way of (5, 0, -5) gives 135 degrees, and Run() then goes straight ahead.
    Vector3 goal = manager.train->GetPosition() + Vector3(Random::Range(-halfTrain, halfTrain), 0, 0), way = goal - GetObject().GetPosition();
    GetObject().SetDegrees({0, glm::degrees(std::atan2(way.x, way.z)), 0});
    enemyAnimator->SetFloat("CurrentSpeed", speed);
    // Set directly, as ChangeState() refuses to leave Died and a reused zombie would stay dead.
    currentState = EnemyState::Idle;
    ChangeState(EnemyState::Running);
}

void TD_EnemyController::OnFrame() {
    if (!horde) return;
    EnemyState wanted = horde->run->IsPlaying() ? EnemyState::Running : EnemyState::Idle;
    // A dead zombie gets here every frame too, and ChangeState() turns it away.
    if (currentState != wanted) ChangeState(wanted);
    if (currentState == EnemyState::Running) Run(Time::UnscaledDelta());
    if (currentState == EnemyState::Died)
        GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, horde->environment->CurrentEnvironmentSpeed() * Time::UnscaledDelta()));
}

void TD_EnemyController::Run(float seconds) {
    // The way is checked only every 0.1 seconds and the answer kept in between, which saves
    // comparing all zombies each frame. At 5 metres a second that is half a metre of running.
    if (look.IsDue(seconds)) noRun = IsBlocked();
    if (noRun) return;
    Vector3 place = GetObject().GetPosition() + GetObject().GetAhead() * speed * seconds;
    GetObject().SetPosition(place);
    // Zombies come from the side of higher z, so being level with the train already loses the run.
    if (place.z <= horde->train->GetPosition().z) horde->run->LoseGame();
}

bool TD_EnemyController::IsBlocked() const {
    Vector3 here = GetObject().GetPosition(), ahead = GetObject().GetAhead();
    return std::ranges::any_of(horde->Alive(), [&](auto& other) {
        Vector3 beside = other->GetObject().GetPosition() - here;
        float distance = glm::dot(beside, ahead);
        // Splits the offset into a part along the way and a part across it. Another zombie 3 ahead
        // and 0.3 aside blocks, one 0.6 aside doesn't. Those behind have a negative distance, and
        // the zombie itself has 0, so it never blocks itself.
        return distance > 0 && distance < detectionDistance && glm::length(beside - ahead * distance) < shoulder;
    });
}

void TD_EnemyController::ChangeState(EnemyState to) {
    if (currentState == EnemyState::Died) return;
    currentState = to;
    if (to == EnemyState::Died) enemyAnimator->SetInteger("DieRandom", Random::Range(0, 2));
    enemyAnimator->SetBool("Died", to == EnemyState::Died);
    enemyAnimator->SetBool("Running", to == EnemyState::Running);
}

// ---- damage and death

void TD_EnemyController::HitDamage(float damage) {
    // Further hits on a body are ignored, so a zombie dies and is counted only once.
    if (currentState == EnemyState::Died || !horde->run->IsPlaying()) return;
    enemyAnimator->SetTrigger("Hit");
    if (VFX_Hit) VFX_Hit->Restart();
    Flash();
    if ((currentHealth -= damage) <= 0) Die();
}

void TD_EnemyController::Flash() {
    hitEffect.Kill();
    hitEffect = Tween::Count(this, 1.f, 0.f, 0.1f, Clock::Real, [this](float light) { Paint("_Highlight", light); });
}

void TD_EnemyController::Die() {
    // The state changes first, so that the horde already sees a dead zombie when it is told at the
    // end.
    ChangeState(EnemyState::Died);
    KV_AudioHelper::Play(deathSFX);
    deadGrayEffect = Tween::Count(this, 0.f, 1.f, 0.5f, Clock::Real, [this](float grey) { Paint("_Saturation", grey); }).SetEase(Ease::InQuad);
    // The body turns grey within 0.5 seconds and is then hidden, not destroyed, so that Setup()
    // can use it again.
    releaseDelay = After(this, secondsOfBody, Clock::Real, [this] { GetObject().SetActive(false); });
    horde->OnZombieDie(*this);
}

void TD_EnemyController::Paint(const char* name, float to) const { characterRenderer->SetFloat(name, to); }
