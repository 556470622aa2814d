#include "game/perks/cast/ThrowCasterAsset.h"
#include "engine/data/Template.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/perks/cast/PerkProjectile.h"

REGISTER(ThrowCasterAsset);

void ThrowCasterAsset::Throw(const PerkExecutionContext& context, Vector3 target) const {
    bool isFromHero = originMode == SpawnOriginMode::FromHero;
    Vector3 start = (isFromHero ? context.castOrigin : ComputeOffscreenBottomLeft(context)) + worldNudge;
    auto& projectile = projectileTemplate->Instantiate(start).GetOrAdd<PerkProjectile>();
    projectile.Setup(context, target, travelSpeed, arcHeight, SFX_Impact, impactEffects);
    KV_AudioHelper::Play(SFX_Throw);
}

/// The point at the hero's height that offscreenViewport leads to; ten metres before the camera, if there is none.
Vector3 ThrowCasterAsset::ComputeOffscreenBottomLeft(const PerkExecutionContext& context) const {
    Camera* camera = Camera::GetMain();
    if (!camera) return context.castOrigin;
    ViewRay ray = camera->ViewportRay(offscreenViewport);
    float height = context.owner->GetPosition().y;
    float distance = std::abs(ray.direction.y) > 1e-5f ? (height - ray.origin.y) / ray.direction.y : 0;
    if (distance > 0) return ray.At(distance);
    Vector3 ahead = camera->GetObject().GetPosition() + camera->GetObject().GetAhead() * 10.f;
    return {ahead.x, height, ahead.z};
}
