#include "game/level/camera/HeldBreath.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

void HeldBreath::Begin(Object& whose) const {
    Ref<Object> moment = &whose;
    Time::SetScale(moment, slow);
    Tween::Count(&whose, slow, 1.f, backSeconds, Clock::Real, [moment](float scale) { Time::SetScale(moment, scale); })
        .SetDelay(holdSeconds).SetEase(Ease::InQuad);
}
