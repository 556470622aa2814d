#include "game/sidegames/train/Train.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/sidegames/train/TD_ProjectileMovement.h"
#include "game/sidegames/train/TD_SpawnManager.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"

REGISTER(Train);

void Train::OnFirstFrame() { pivotRotation = turrentRoot->GetObject().GetLocalDegrees().y; }
void Train::OnDestroy() { trainBullets->Clear(); }

float Train::DegreesPerPixel() const {
    Vector2 window = Camera::GetMain() ? Camera::GetMain()->GetPixelSize() : Vector2(720, 1280);
    return rotationSpeed / std::min(window.x, window.y);
}

void Train::OnFrame() {
    turretState = run->IsPlaying() && !Input::GetTouches().empty() ? TD_TurretState::Shooting : TD_TurretState::Idle;
    if (!IsShooting()) {
        rateCont = rof;  // so that the first shot comes at once
        return;
    }
    Aim();
    Shoot(Time::UnscaledDelta());
}

void Train::Aim() {
    float drawn = Input::GetTouches().front().delta.x * DegreesPerPixel();
    currentRotationY = std::clamp(currentRotationY + drawn, -limitRotationY, limitRotationY);
    turrentRoot->GetObject().SetLocalDegrees({0, pivotRotation + currentRotationY, 0});
}

void Train::Shoot(float seconds) {
    if ((rateCont += seconds) <= rof) return;
    rateCont = 0;
    SpawnBullet();
    if (turretAnimator) turretAnimator->SetTrigger("Play");
    if (muzzleEffect) muzzleEffect->Restart();
    KV_AudioHelper::Play(SFX_Shoot);
}

void Train::SpawnBullet() {
    Vector3 turn = turrentRoot->GetObject().GetDegrees();
    SceneObject* bullet = trainBullets->Get(turrentRoot->GetJointPosition("muzzle"), TurnFromDegrees({pitch, turn.y, 0}));
    if (bullet) bullet->Get<TD_ProjectileMovement>()->Configure(*horde, damage);
}
