#include "game/audio_fx/wiring/TimerHelper.h"
#include "engine/data/Registry.h"

REGISTER(TimerHelper);

Routine TimerHelper::Run() {
    if (isRealtime) co_await RealSeconds{duration};
    else co_await Seconds{duration};
    callback.Invoke();
}
