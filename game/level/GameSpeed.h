// How fast the battle runs: 1 is plain. Every timer, animation and effect of the battle multiplies by it or listens to its
// changes. It is no pause: that stands on the engine's own time.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class GameSpeed : public SharedVariable<float> {
public:
    Usual<SharedFloatEvent> battleSpeedChanged;

    GameSpeed() { value = 1; }
    /// Tells the listeners on every write, also of the same value.
    void SetValue(float to, bool isForced = true) override;
    /// It hears the present speed at once: who joins in the middle of a fight is as fast as all others.
    template <class T> void Register(T* receiver, void (T::*does)(float)) {
        battleSpeedChanged->Register(receiver, does);
        (receiver->*does)(value);
    }
    template <class T> void Unregister(T* receiver, void (T::*does)(float)) { battleSpeedChanged->Unregister(receiver, does); }

    FIELDS(GameSpeed, SharedVariable<float>, battleSpeedChanged)
    OPERATIONS(GameSpeed, SetValue)
};

/// The game's own time of this frame, as fast as the battle runs.
float BattleDelta();
float BattleDelta(const Ref<GameSpeed>&);  // for what may also play outside of it: then there is none
