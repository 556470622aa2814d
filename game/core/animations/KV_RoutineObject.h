// A movement that designers tune as an asset and that is played on anything: how a coin jumps out or flies to its wallet.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

template <class T>
class KV_RoutineObject : public ConfigAsset {
public:
    /// Runs on the runner, and ends with it.
    Routines::Id PlayRoutine(Component& runner, T argument, bool unscaledTime, Handler<> onComplete = {}) {
        return runner.StartRoutine(Run(&runner, std::move(argument), unscaledTime, std::move(onComplete)));
    }
    /// The same for a routine that awaits it.
    ::Routine Run(Ref<Component> caller, T argument, bool unscaledTime, Handler<> onComplete = {}) {
        co_await Routine(caller, std::move(argument), unscaledTime);
        if (onComplete && onComplete.IsAlive()) onComplete();
    }

    FIELDS(KV_RoutineObject, ConfigAsset)

protected:
    virtual ::Routine Routine(Ref<Component> caller, T argument, bool unscaledTime) = 0;
};
