// The 3D crate in UIPopupSupply out of which the cards fly. Each time it is enabled it lands in a cloud of dust, rattles and
// bursts open. The popup moves its picture across the screen.
#pragma once
#include "engine/object/Component.h"

class Animator;
class KV_SoundSet;
class ParticleEffect;

class SupplyCrate : public Component {
public:
    static constexpr float secondsToLand = 0.2f, secondsToBurst = 0.6f;  // both since it was enabled
    Needed<Animator> crate;
    Needed<ParticleEffect> dust, burst;
    Ref<KV_SoundSet> lands, opens;
    FIELDS(SupplyCrate, Component, crate, dust, burst, lands, opens)

protected:
    void OnEnable() override { StartRoutine(Open()); }

private:
    Routine Open();
};
