/*
 * Registers the components of Moments.h, whose functions are all defined there.
 */
#include "game/spare/wiring/Moments.h"
#include "engine/data/Registry.h"

REGISTER(HelperPointerClicks);
REGISTER(OnBecomeInvisibleAction);
REGISTER(PhysicsCollisionCallbacks);
REGISTER(LifecycleMessageCallbacks);
REGISTER(KeepObjectInScenes);
REGISTER(KV_HookedEvent);
