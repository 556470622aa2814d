#include "game/audio_fx/wiring/Moments.h"
#include "engine/data/Registry.h"

REGISTER(HelperPointerClicks);
REGISTER(OnBecomeInvisibleAction);
REGISTER(PhysicsCollisionCallbacks);
REGISTER(LifecycleMessageCallbacks);
REGISTER(KeepObjectInScenes);
