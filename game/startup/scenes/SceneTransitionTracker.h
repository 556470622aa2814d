// Counts the scene loads and unloads that are under way. What must not happen in the middle of one, a full-screen ad or a
// purchase, asks IsStable and else waits for Stable.
#pragma once
#include "engine/data/Streaming.h"
#include "engine/shared/Event.h"

class SceneTransitionTracker {
    struct Count {
        int pending = 0;
        Event<> Stable;
    };

public:
    /// One load or unload; it ends when it is disposed of, or dropped. A late end harms no later game.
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
    static Event<>& Stable() { return Now().Stable; }  // each time that the last one ends
    static std::shared_ptr<Transition> Begin();

    /// Counts what start begins: Track([&] { return Streaming::LoadScene(name); }).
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
