// For who listens only for a while, or may come by twice: one line says where it begins, and where it ends.
//
//     void Hero::OnEnable() { Listen(true); }
//     void Hero::OnDisable() { Listen(false); }
//     void Hero::Listen(bool isOn) { Hear(TheBattle().feverActive->onChange, isOn, this, &Hero::ApplyFever); }
#pragma once

/// The source is an event, or a reference to one that designers may leave out. Who hears it already isn't told twice.
template <class Source, class T, class Does>
void Hear(Source& source, bool isOn, T* receiver, Does does) {
    if constexpr (requires { source->Unregister(receiver, does); }) {
        if (source) Hear(*source, isOn, receiver, does);
    } else {
        source.Unregister(receiver, does);
        if (isOn) source.Register(receiver, does);
    }
}
