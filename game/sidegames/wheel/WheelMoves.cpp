// How the scripted player uses the wheel of fortune: it spins whenever that costs nothing, or a coupon or a video that it has.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"

static bool SpinWheel(Hand& hand) {
    auto* wheel = TheWorld().Find<UIWheelOfFortune>();
    if (!wheel || !wheel->IsOpen()) return false;
    SceneObject &free = wheel->buttonSpin->GetObject(), &paid = wheel->buttonPay->GetObject();
    return (free.IsActive() && hand.Tap(free)) || (paid.IsActive() && hand.Tap(paid));
}

static const PlayerMove spinWheel("turns the wheel of fortune", 5, SpinWheel);
