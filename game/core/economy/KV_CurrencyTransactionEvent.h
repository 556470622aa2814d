// What a wallet says when an amount was earned, paid, refused or changed, for those that designers wire. It is a float
// event as well; handlers in code hear the full value.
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
