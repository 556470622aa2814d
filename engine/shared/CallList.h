// A list of calls that designers wire in data, "onClick": [{"call": "Popup.Open"}], and to which code can add handlers. As with an
// Event, a call that throws is logged, and neither stops the others nor reaches the code that invokes the list.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/Event.h"

void InvokeEach(std::vector<Call> calls, Argument* given, std::size_t count);  // takes a copy, since a call may rewire its own list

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

/// A list that data must fill, because the game can't go on without its calls: the content check reports an empty one.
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
