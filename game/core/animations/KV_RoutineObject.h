// Base class of animations that designers tune as assets and that code plays on any object, such as a coin that jumps out.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

template <class T>
class KV_RoutineObject : public ConfigAsset {
public:
    /// Plays the animation as a routine of the runner, which ends with the runner.
    Routines::Id PlayRoutine(Component& runner, T argument, bool unscaledTime, Handler<> onComplete = {}) {
        return runner.StartRoutine(Run(&runner, std::move(argument), unscaledTime, std::move(onComplete)));
    }
    /// The same, to be awaited by another routine.
    ::Routine Run(Ref<Component> caller, T argument, bool unscaledTime, Handler<> onComplete = {}) {
        co_await Routine(caller, std::move(argument), unscaledTime);
        if (onComplete && onComplete.IsAlive()) onComplete();
    }

    FIELDS(KV_RoutineObject, ConfigAsset)

protected:
    virtual ::Routine Routine(Ref<Component> caller, T argument, bool unscaledTime) = 0;
};
