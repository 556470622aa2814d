// Counts the scene loads and unloads in progress. Anything that must not happen during one, such as a full-screen ad or a
// purchase, checks IsStable(), and waits for Stable() if necessary.
#pragma once
#include "engine/data/Streaming.h"
#include "engine/shared/Event.h"

class SceneTransitionTracker {
    struct Count {
        int pending = 0;
        Event<> Stable;
    };

public:
    /// One load or unload. It ends with Dispose() or its destruction; one of an earlier game doesn't change the current count.
    class Transition {
    public:
        explicit Transition(std::shared_ptr<Count> count) : count(std::move(count)) { ++this->count->pending; }
        Transition(const Transition&) = delete;
        ~Transition() { Dispose(); }
        void Dispose();

    private:
        std::shared_ptr<Count> count;
    };

    static bool IsStable() { return Now().pending == 0; }
    static Event<>& Stable() { return Now().Stable; }  // raised each time the last transition ends
    static std::shared_ptr<Transition> Begin();

    /// Counts the work that "start" begins: Track([&] { return Streaming::LoadScene(name); }).
    template <class Start>
    static auto Track(Start start) {
        auto transition = Begin();
        auto work = start();
        work.OnEnd([transition] { transition->Dispose(); });
        return work;
    }

private:
    struct Known {
        std::shared_ptr<Count> count = std::make_shared<Count>();
    };
    static Count& Now() { return *Statics<Known>().count; }
};
