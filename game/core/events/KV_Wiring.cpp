// Registers the child events and listeners that designers wire events with, for each type of value.
#include "engine/data/Registry.h"
#include "game/core/events/KV_LifecycleEvents.h"
#include "game/core/events/KV_SharedChildEvent.h"
#include "game/core/events/KV_SimpleSharedListener.h"

#define REGISTER_WIRING(Name, ...)                                       \
    REGISTER_AS(KV_SharedChildEvent<__VA_ARGS__>, KV_Shared##Name##ChildEvent); \
    REGISTER_AS(KV_SimpleSharedListener<__VA_ARGS__>, KV_Simple##Name##Listener)

REGISTER_WIRING(Void);
REGISTER_WIRING(Bool, bool);
REGISTER_WIRING(Int, int);
REGISTER_WIRING(Float, float);
REGISTER_WIRING(Double, double);
REGISTER_WIRING(String, std::string);
REGISTER_WIRING(Vector2, Vector2);
REGISTER_WIRING(Vector3, Vector3);
REGISTER_WIRING(SceneObject, Ref<SceneObject>);

REGISTER(KV_LifecycleEvents);
