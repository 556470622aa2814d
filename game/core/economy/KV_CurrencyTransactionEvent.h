// The event asset that a KV_Currency raises when an amount was earned, paid, refused or changed. Designers wire it as a float
// event; handlers in code get the full double.
#pragma once
#include "engine/shared/SharedEvent.h"

class KV_CurrencyTransactionEvent : public SharedFloatEvent {
public:
    template <class T, class Does> void Register(T* receiver, Does does) { registered.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { registered.Unregister(receiver, does); }
    void Raise(double value);

    FIELDS(KV_CurrencyTransactionEvent, SharedFloatEvent)
    OPERATIONS(KV_CurrencyTransactionEvent, Raise)

private:
    Event<double> registered;
};
