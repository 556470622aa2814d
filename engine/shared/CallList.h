// What a designer wired to a moment ("onClick": [{"call": "Popup.Open"}]), and what code added to it. As with an Event, one that
// throws is logged, and takes nothing from the others nor from whoever invokes the list.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/Event.h"

void InvokeEach(std::vector<Call> calls, Argument* given, std::size_t count);  // a copy: a call may wire its list anew

template <class... Args>
class CallList {
public:
    std::vector<Call> calls;

    void Invoke(const Args&... args) const;
    template <class T, class Does> void Register(T* receiver, Does does) { handlers.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { handlers.Unregister(receiver, does); }
    bool IsEmpty() const { return calls.empty() && !handlers.HasHandlers(); }

private:
    Event<Args...> handlers;
};

/// One that leads on: who wires nothing to it hears so from the content check.
template <class... Args> struct Needed<CallList<Args...>> : CallList<Args...> {};

#include "engine/data/Registry.h"

template <class... Args>
void CallList<Args...>::Invoke(const Args&... args) const {
    if (!calls.empty()) {
        std::array<Argument, sizeof...(Args)> given{Argument::Of(args)...};
        InvokeEach(calls, given.data(), given.size());
    }
    handlers.Raise(args...);
}

template <class... Args> struct ValueIo<CallList<Args...>> {
    static void Read(CallList<Args...>& list, const JsonValue& from, Reader& reader) {
        if (!reader.Expect(from, JsonKind::List, "a list of calls")) return;
        list.calls.clear();
        for (const JsonValue& item : from.GetItems())
            CallAccess::Wired(list.calls.emplace_back()) = reader.ReadCall(item, sizeof...(Args));
    }
    static void Write(const CallList<Args...>&, JsonWriter& to, const Names&) { to.Null(); }  // never saved
};

template <class... Args> struct ValueIo<Needed<CallList<Args...>>> : ValueIo<CallList<Args...>> {
    static void Read(CallList<Args...>& list, const JsonValue& from, Reader& reader) {
        ValueIo<CallList<Args...>>::Read(list, from, reader);
        if (list.calls.empty()) RefuseEmptyList(from, reader);
    }
    static bool IsMissing(const CallList<Args...>& list) { return list.IsEmpty(); }
};
