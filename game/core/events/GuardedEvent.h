// An event whose listeners can't silence each other: what one of them fails with is logged, and the others hear of it all the same.
#pragma once
#include "engine/shared/Event.h"
#include "engine/system/Guarded.h"

class GuardedEvent {
public:
    explicit GuardedEvent(std::string name) : name(std::move(name)) {}

    template <class T, class Does>
    void Register(T* receiver, Does does) { listeners.emplace_back(receiver, does); }

    void Raise() {
        std::erase_if(listeners, [](auto& listener) { return !listener.IsAlive(); });
        for (auto now = listeners; auto& listener : now)
            if (listener.IsAlive()) Guarded(name, listener);
    }

private:
    std::string name;
    std::vector<Handler<>> listeners;
};
