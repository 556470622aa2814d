// Registers and unregisters a handler by the same line, for objects that listen only for a while:
//
//     void Hero::OnEnable() { Listen(true); }
//     void Hero::OnDisable() { Listen(false); }
//     void Hero::Listen(bool isOn) { Hear(TheBattle().feverActive->onChange, isOn, this, &Hero::ApplyFever); }
#pragma once

/// The source is an event, or a reference to one, which may be empty. Registering twice has no effect.
template <class Source, class T, class Does>
void Hear(Source& source, bool isOn, T* receiver, Does does) {
    if constexpr (requires { source->Unregister(receiver, does); }) {
        if (source) Hear(*source, isOn, receiver, does);
    } else {
        source.Unregister(receiver, does);
        if (isOn) source.Register(receiver, does);
    }
}
