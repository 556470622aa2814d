// A list of calls with fixed values, as a field for records that several objects use. Data names the operations:
//   "onOpened": {"actions": [{"call": "Wing/Bell.Ring", "with": [2]}]}
// An action that can't be bound is named by the content check and left out; the others run in their order.
#pragma once
#include "engine/shared/CallList.h"
#include <functional>

using KV_WiredEventAction = Call;

class KV_WiredEvent {
public:
    CallList<> actions;

    void Invoke() const { actions.Invoke(); }
    /// Adds a call from code. It runs after those from data, until its target is destroyed.
    template <class Method, class T, class... With>
    void Add(Method method, T* target, With... with) {
        actions.Register(target, [=] { std::invoke(method, target, with...); });
    }

    FIELDS(KV_WiredEvent, NoBase, actions)
};
