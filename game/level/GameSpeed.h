// The speed of the battle's clock: 1 is normal. Timers of the battle count BattleDelta(); animations and effects register for changes
// of the speed. A frame is never longer than 1/30 s of battle time, so no code has to cope with long ones. A pause stops the engine's own
// Time, and with it the battle's. What lasts equally long at any battle speed, such as a stun, counts Time::Delta().
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class GameSpeed : public SharedVariable<float> {
public:
    Usual<SharedFloatEvent> battleSpeedChanged;

    GameSpeed() { value = 1; }
    /// Notifies the listeners on every write, even if the value stays the same.
    void SetValue(float to, bool isForced = true) override;
    /// Also calls the handler at once with the present speed, so that a fighter who joins the battle late is as fast as the others.
    template <class T> void Register(T* receiver, void (T::*does)(float)) {
        battleSpeedChanged->Register(receiver, does);
        (receiver->*does)(value);
    }
    template <class T> void Unregister(T* receiver, void (T::*does)(float)) { battleSpeedChanged->Unregister(receiver, does); }

    FIELDS(GameSpeed, SharedVariable<float>, battleSpeedChanged)
    OPERATIONS(GameSpeed, SetValue)
};

/// Seconds of battle time that pass in this frame.
float BattleDelta();
float BattleDelta(const Ref<GameSpeed>&);  // for effects that also play outside a battle, where the speed is null: then the engine's time
