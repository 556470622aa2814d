// The perk is thrown, from the hero or from beside the picture, and happens where it lands.
#pragma once
#include "game/perks/cast/PerkBehaviourSO.h"

class KV_SoundSet;
class Template;

enum class SpawnOriginMode { FromHero, FromOffscreenBottomLeft };
NAMES(SpawnOriginMode, FromHero, FromOffscreenBottomLeft)

class ThrowCasterAsset : public PerkCasterAsset {
public:
    Needed<Template> projectileTemplate;
    float travelSpeed = 12, arcHeight = 10;       // metres a second: ahead by battle time, and up in the middle of its way
    SpawnOriginMode originMode = SpawnOriginMode::FromHero;
    Vector2 offscreenViewport{-0.1f, -0.1f};
    Vector3 worldNudge{0}, offsetPosition{0};     // added to where it starts, and to where it lands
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
