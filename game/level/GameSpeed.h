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
    template <class T, class Does> void Register(T* receiver, Does does) { battleSpeedChanged->Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { battleSpeedChanged->Unregister(receiver, does); }

    FIELDS(GameSpeed, SharedVariable<float>, battleSpeedChanged)
    OPERATIONS(GameSpeed, SetValue)
};

/// The game's own time of this frame, as fast as the battle runs.
float BattleDelta();
float BattleDelta(const Ref<GameSpeed>&);  // for what may also play outside of it: then there is none
