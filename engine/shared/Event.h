// Events between objects, in code. A handler is a receiver and one of its methods, so Unregister() takes the same two arguments.
// A registration ends by itself when its receiver is destroyed. A handler that throws is logged with its receiver's name: the others
// are called all the same, and the code that raised the event doesn't notice.
#pragma once
#include "engine/object/Ref.h"
#include <array>
#include <cstring>
#include <utility>
#include <vector>

/// The part of a handler that doesn't depend on the event's values, so that all events can share the code of HandlerList.
class AnyHandler {
public:
    AnyHandler() = default;
    AnyHandler(const AnyHandler&);
    AnyHandler(AnyHandler&&) noexcept;
    AnyHandler& operator=(const AnyHandler&);
    AnyHandler& operator=(AnyHandler&&) noexcept;
    ~AnyHandler();

    explicit operator bool() const { return call != nullptr; }
    bool IsAlive() const { return Lives::IsAlive(who); }
    std::string Describe() const;  // its receiver, for messages
    bool operator==(const AnyHandler&) const = default;

protected:
    void SetReceiver(const Object*);

    using AnyCall = void (*)();  // really a Handler<Args...>::Call

    AnyCall call = nullptr;
    ObjectId who;
    Object* receiver = nullptr;
    std::array<std::byte, 16> operation{};
    std::shared_ptr<void> function;
};

template <class... Args>
class Handler : public AnyHandler {
public:
    Handler() = default;

    /// A method that takes the event's values.
    template <class T, class Owner, class Result, class... Taken>
        requires requires(T& receiver, Result (Owner::*does)(Taken...), const Args&... args) { (receiver.*does)(args...); }
    Handler(T* receiver, Result (Owner::*does)(Taken...)) {
        using Does = Result (Owner::*)(Taken...);
        static_assert(sizeof(Does) <= sizeof(operation));
        std::memcpy(operation.data(), &does, sizeof does);
        SetReceiver(receiver);
        SetCall([](const Handler& self, const Args&... args) {
            Does does;
            std::memcpy(&does, self.operation.data(), sizeof does);
            (static_cast<T*>(self.receiver)->*does)(args...);
        });
    }
    /// Any function. It is no longer called once its owner is destroyed, and is equal only to copies of itself.
    template <class Function>
        requires requires(Function& does, const Args&... args) { does(args...); }
    Handler(const Object* owner, Function does) {
        SetReceiver(owner);
        function = Hold(new Function(std::move(does)), [](void* old) { delete static_cast<Function*>(old); });
        SetCall([](const Handler& self, const Args&... args) { (*static_cast<Function*>(self.function.get()))(args...); });
    }

    Handler(class Argument&) = delete;  // data has no handlers: it calls an operation without that argument

    void operator()(const Args&... args) const { reinterpret_cast<Call>(call)(*this, args...); }

private:
    using Call = void (*)(const Handler&, const Args&...);
    void SetCall(Call to) { call = reinterpret_cast<AnyCall>(to); }
};

/// Handlers in the order of their registration. A raise walks the list as it was when the raise began.
class HandlerList {
public:
    HandlerList() = default;
    HandlerList(const HandlerList&) = delete;
    ~HandlerList() { Clear(); }

    void Add(AnyHandler);
    void Remove(const AnyHandler&);  // the latest equal one
    void Clear();
    bool IsEmpty() const { return !list || list->handlers.empty(); }

    /// Calls all handlers with these values.
    template <class... Args>
    void Call(const Args&... args) const {
        if (!list) return;
        auto tell = [&](const AnyHandler& handler) { static_cast<const Handler<Args...>&>(handler)(args...); };
        TellEach(&tell, [](void* self, const AnyHandler& handler) { (*static_cast<decltype(tell)*>(self))(handler); });
    }

private:
    /// Calls the handlers whose receivers are alive, and logs those that throw.
    void TellEach(void* tell, void (*call)(void* tell, const AnyHandler&)) const;

    struct List {
        std::vector<AnyHandler> handlers;
        int users = 1;
    };
    struct Walk {  // keeps the list while handlers register, reset, or destroy this very event
        List* list;
        explicit Walk(List* list) : list(list) { ++list->users; }
        ~Walk() { Release(list); }
    };
    static void Release(List*);
    void Own();

    List* list = nullptr;
};

/// event.Register(this, &UIStore::Refresh), and the same with Unregister. Handlers with the event's values are called
/// first, then those that take none. Raising it never throws.
template <class... Args>
class Event {
    static_assert(!(std::is_reference_v<Args> || ...), "name the type alone: handlers get a const reference to it anyway");

public:
    template <class T, class Does>
    void Register(T* receiver, Does does) {
        if constexpr (requires { Handler<Args...>(receiver, does); }) typed.Add(Handler<Args...>(receiver, does));
        else plain.Add(Handler<>(receiver, does));
    }
    template <class T, class Does>
    void Unregister(T* receiver, Does does) {
        if constexpr (requires { Handler<Args...>(receiver, does); }) typed.Remove(Handler<Args...>(receiver, does));
        else plain.Remove(Handler<>(receiver, does));
    }
    void Register(Handler<Args...> handler) { typed.Add(std::move(handler)); }
    void Unregister(const Handler<Args...>& handler) { typed.Remove(handler); }
    void Register(Handler<> handler) requires(sizeof...(Args) > 0) { plain.Add(std::move(handler)); }
    void Unregister(const Handler<>& handler) requires(sizeof...(Args) > 0) { plain.Remove(handler); }

    void Raise(const Args&... args) const {
        typed.Call(args...);
        plain.Call();  // a typed handler may have changed this list
    }
    void RaisePlain() const { plain.Call(); }
    void Reset() { typed.Clear(); plain.Clear(); }
    bool HasHandlers() const { return !typed.IsEmpty() || !plain.IsEmpty(); }

private:
    HandlerList typed, plain;
};
