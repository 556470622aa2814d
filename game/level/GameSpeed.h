// The battle's clock, and how fast it runs: 1 is plain. Timers of the battle count BattleDelta(), animations and effects listen to
// changes of the speed. No frame is longer than 1/30 s of it, so that nobody has to mind what a long one would hold. It is no pause:
// that stands on the engine's own time, by which also goes what lasts as long at any speed, such as a stun.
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

/// What of the battle passes in this frame.
float BattleDelta();
float BattleDelta(const Ref<GameSpeed>&);  // for what may also play outside of it: then there is none
