// The crate that a supply comes in, on the stage that its popup shows: dust where it lands, then it rattles, bursts open and lets
// the cards out. Each time it is shown. How it falls across the screen is up to the popup.
#pragma once
#include "engine/object/Component.h"

class Animator;
class KV_SoundSet;
class ParticleEffect;

class SupplyCrate : public Component {
public:
    static constexpr float secondsToLand = 0.2f, secondsToBurst = 0.6f;  // since it was shown
    Needed<Animator> crate;
    Needed<ParticleEffect> dust, burst;
    Ref<KV_SoundSet> lands, opens;
    FIELDS(SupplyCrate, Component, crate, dust, burst, lands, opens)

protected:
    void OnEnable() override { StartRoutine(Open()); }

private:
    Routine Open();
};
