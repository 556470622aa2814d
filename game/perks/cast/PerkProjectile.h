// A thrown perk on its way: it flies in an arc, and its effects happen where it lands or hits somebody.
#pragma once
#include "engine/physics/Collider.h"
#include "game/perks/cast/PerkExecutionContext.h"

class KV_SoundSet;
class PerkEffectAsset;

class PerkProjectile : public Component, public ContactListener {
public:
    using Effects = std::vector<Ref<PerkEffectAsset>>;
    bool pointsAhead = false;  // turns into the direction of its flight

    void Setup(const PerkExecutionContext&, Vector3 target, float travelSpeed, float arcHeight, const Ref<KV_SoundSet>& impact, const Effects&);
    void OnContactEntered(Collider&, Collider& other) override;

    FIELDS(PerkProjectile, Component, pointsAhead)

protected:
    void OnFrame() override;

private:
    void Impact();
    void Leave();

    PerkExecutionContext context;
    Vector3 start{0}, target{0};
    float speed = 0, arc = 0;  // metres a second: towards the target, by battle time; upwards, halfway
    Ref<KV_SoundSet> SFX_Impact;
    Effects effects;
    bool impacted = true;
};
