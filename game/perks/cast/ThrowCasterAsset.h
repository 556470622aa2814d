// Throws a perk as a PerkProjectile, from the hero or from outside of the picture. Its effects happen where it lands.
#pragma once
#include "game/perks/cast/PerkBehaviourSO.h"

class KV_SoundSet;
class Template;

enum class SpawnOriginMode { FromHero, FromOffscreenBottomLeft };
NAMES(SpawnOriginMode, FromHero, FromOffscreenBottomLeft)

class ThrowCasterAsset : public PerkCasterAsset {
public:
    Needed<Template> projectileTemplate;
    float travelSpeed = 12, arcHeight = 10;       // metres a second: towards the target, by battle time; upwards, halfway
    SpawnOriginMode originMode = SpawnOriginMode::FromHero;
    Vector2 offscreenViewport{-0.1f, -0.1f};
    Vector3 worldNudge{0}, offsetPosition{0};     // added to the start, and to the target
    std::vector<Ref<PerkEffectAsset>> impactEffects;
    Ref<KV_SoundSet> SFX_Impact, SFX_Throw;

    void Cast(const PerkExecutionContext& context) const override { Throw(context, context.targetPoint + offsetPosition); }

    FIELDS(ThrowCasterAsset, PerkCasterAsset, projectileTemplate, travelSpeed, arcHeight, originMode, offscreenViewport, worldNudge, offsetPosition,
           impactEffects, SFX_Impact, SFX_Throw)

protected:
    void Throw(const PerkExecutionContext&, Vector3 target) const;

private:
    Vector3 ComputeOffscreenBottomLeft(const PerkExecutionContext&) const;
};
