// Events between objects, in code: handlers belong to a receiver and one of its operations, so that whoever unregisters
// only names them again. A registration ends by itself when its receiver is gone.
#pragma once
#include "engine/object/Ref.h"
#include <array>
#include <cstring>
#include <functional>
#include <utility>
#include <vector>

template <class... Args>
class Handler {
public:
    Handler() = default;

    /// An operation that takes the event's values.
    template <class T, class Owner, class Result, class... Taken>
        requires std::derived_from<T, Owner> && std::invocable<Result (Owner::*)(Taken...), T&, const Args&...>
    Handler(T* receiver, Result (Owner::*does)(Taken...)) : who(receiver->id), receiver(receiver) {
        using Does = Result (Owner::*)(Taken...);
        static_assert(sizeof(Does) <= sizeof(operation));
        std::memcpy(operation.data(), &does, sizeof does);
        call = [](const Handler& self, const Args&... args) {
            Does does;
            std::memcpy(&does, self.operation.data(), sizeof does);
            (static_cast<T*>(self.receiver)->*does)(args...);
        };
    }
    /// Any function. It ends with its owner, and is equal only to copies of itself.
    template <std::invocable<const Args&...> Function>
    Handler(const Object* owner, Function does)
        : who(owner->id), function(std::make_shared<std::function<void(const Args&...)>>(std::move(does))) {
        call = [](const Handler& self, const Args&... args) { (*self.function)(args...); };
    }

    Handler(class Argument&) = delete;  // data call an operation without its handler

    explicit operator bool() const { return call != nullptr; }
    bool IsAlive() const { return Lives::IsAlive(who); }
    void operator()(const Args&... args) const { call(*this, args...); }
    bool operator==(const Handler& other) const {
        return call == other.call && who == other.who && operation == other.operation && function == other.function;
    }

private:
    void (*call)(const Handler&, const Args&...) = nullptr;
    ObjectId who;
    void* receiver = nullptr;
    std::array<std::byte, 16> operation{};
    std::shared_ptr<std::function<void(const Args&...)>> function;
};

/// Handlers in the order of their registration. A raise walks the list as it was when the raise began.
template <class... Args>
class HandlerList {
public:
    HandlerList() = default;
    HandlerList(const HandlerList&) = delete;
    ~HandlerList() { Clear(); }

    void Add(Handler<Args...> handler) {
        if (!handler) return;
        Own();
        list->handlers.push_back(std::move(handler));
    }
    /// The latest equal one goes.
    void Remove(const Handler<Args...>& handler) {
        if (!list || !handler) return;
        auto& known = list->handlers;
        for (std::size_t i = known.size(); i-- > 0;)
            if (known[i] == handler) {
                Own();
                list->handlers.erase(list->handlers.begin() + std::ptrdiff_t(i));
                return;
            }
    }
    void Clear() { Release(std::exchange(list, nullptr)); }
    bool IsEmpty() const { return !list || list->handlers.empty(); }

    void Call(const Args&... args) const {
        if (!list) return;
        struct Walk {  // keeps the list over handlers that register, reset, or destroy this very event
            List* list;
            explicit Walk(List* list) : list(list) { ++list->users; }
            ~Walk() { Release(list); }
        } walk(list);
        for (auto& handler : walk.list->handlers)
            if (handler.IsAlive()) handler(args...);
    }

private:
    struct List {
        std::vector<Handler<Args...>> handlers;
        int users = 1;
    };
    static void Release(List* list) { if (list && --list->users == 0) delete list; }
    /// A list that a raise is walking is never changed: the change goes to a copy.
    void Own() {
        if (list && list->users == 1) {
            std::erase_if(list->handlers, [](auto& handler) { return !handler.IsAlive(); });
            return;
        }
        auto* copy = new List;
        if (list) copy->handlers = list->handlers;
        Release(std::exchange(list, copy));
    }

    List* list = nullptr;
};

/// event.Register(this, &UIStore::Refresh), and the same with Unregister. Handlers with the event's values are called
/// first, then those that take none. A handler that throws ends the raise and reaches the raiser.
template <class... Args>
class Event {
public:
    template <class T, class Does>
    void Register(T* receiver, Does does) {
        if constexpr (std::constructible_from<Handler<Args...>, T*, Does>) typed.Add(Handler<Args...>(receiver, does));
        else plain.Add(Handler<>(receiver, does));
    }
    template <class T, class Does>
    void Unregister(T* receiver, Does does) {
        if constexpr (std::constructible_from<Handler<Args...>, T*, Does>) typed.Remove(Handler<Args...>(receiver, does));
        else plain.Remove(Handler<>(receiver, does));
    }
    void Register(Handler<Args...> handler) { typed.Add(std::move(handler)); }
    void Unregister(const Handler<Args...>& handler) { typed.Remove(handler); }
    void Register(Handler<> handler) requires(sizeof...(Args) > 0) { plain.Add(std::move(handler)); }
    void Unregister(const Handler<>& handler) requires(sizeof...(Args) > 0) { plain.Remove(handler); }

    void Raise(const Args&... args) const {
        typed.Call(args...);
        plain.Call();  // read only now: a typed handler may have changed it
    }
    void RaisePlain() const { plain.Call(); }
    void Reset() { typed.Clear(), plain.Clear(); }
    bool HasHandlers() const { return !typed.IsEmpty() || !plain.IsEmpty(); }

private:
    HandlerList<Args...> typed;
    HandlerList<> plain;
};
