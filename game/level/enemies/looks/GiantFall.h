// Stages the fall of a giant, as a component beside his EnemyController. He flashes white; if his fall ends the level, time slows down and
// the camera comes nearer. When he hits the road, dust bursts up, the ground shakes, and what he wore and held flies off him.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"
#include "engine/shared/SharedEvent.h"
#include "game/level/camera/CameraManager.h"

class Effect;
class KV_SoundSet;
class VibrationSO;

class GiantFall : public Component {
public:
    float weight = 1;           // scales the dust, and how far the pieces fly
    float landsAfter = 0.62f;   // battle seconds from the last blow until he lies
    int pieces = 5;             // how many pieces come off him, besides what he holds
    int drops = 14;             // how many coins show the award; they are worth nothing themselves
    float dissolvesAfter = 1.35f, dissolveSeconds = 0.6f;  // when he begins to dissolve, and how long it takes

    Usual<Effect> burst{"Smash"};
    Usual<KV_SoundSet> thump{"SFX_Smash"};
    Usual<VibrationSO> rumble{"Rumble"};
    Usual<ZoomInOutConfigEvent> zoomInOut;

    FIELDS(GiantFall, Component, weight, landsAfter, pieces, drops, dissolvesAfter, dissolveSeconds, burst, thump, rumble, zoomInOut)

protected:
    void OnFirstFrame() override;

private:
    bool EndsLevel() const;
    void Begin();
    void HoldBreath();
    void Land();
    void DropWhatHeHolds();
    void Throw(const std::string& figure, int look, const Matrix& place, int number);
    void DropAward();
};
