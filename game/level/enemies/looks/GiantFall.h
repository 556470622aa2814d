// How the end of a giant is seen, beside his EnemyController: he turns white, and of the last one of a level time holds its breath
// while the camera comes nearer. Where he meets the road it bursts and shakes, and what he wore and held jumps off him.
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
    float weight = 1;           // how large the dust is
    float landsAfter = 0.62f;   // battle seconds from the last blow until he lies
    int pieces = 5;             // that come off him, beside what he holds
    int drops = 14;             // of the award: they are worth nothing themselves
    float dissolvesAfter = 1.35f, dissolveSeconds = 0.6f;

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
