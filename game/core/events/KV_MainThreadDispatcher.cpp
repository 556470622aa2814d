#include "game/core/events/KV_MainThreadDispatcher.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

REGISTER(KV_MainThreadDispatcher);

namespace {
/// The queue of actions. It outlives the component that runs them, so that none is lost before the next component is made.
class WaitingActions {
public:
    WaitingActions() { running = this; }
    ~WaitingActions() { running = nullptr; }

    void Add(std::function<void()> action) {
        std::scoped_lock lock(mutex);
        actions.push_back(std::move(action));
    }
    std::optional<std::function<void()>> Take() {
        std::scoped_lock lock(mutex);
        if (actions.empty()) return {};
        auto first = std::move(actions.front());
        actions.pop_front();
        return first;
    }

    const std::thread::id mainThread = std::this_thread::get_id();
    Ref<KV_MainThreadDispatcher> dispatcher;
    static inline std::atomic<WaitingActions*> running = nullptr;  // other threads can't ask Statics

private:
    std::mutex mutex;
    std::deque<std::function<void()>> actions;
};
}  // namespace

void KV_MainThreadDispatcher::Prepare() {
    auto& waiting = Statics<WaitingActions>();
    if (waiting.dispatcher) return;
    SceneObject& carrier = TheWorld().Create("KV_MainThreadDispatcherObject");
    TheWorld().Keep(carrier);
    waiting.dispatcher = &carrier.Add<KV_MainThreadDispatcher>();
}

bool KV_MainThreadDispatcher::IsHere() {
    WaitingActions* waiting = WaitingActions::running;
    return !waiting || std::this_thread::get_id() == waiting->mainThread;
}

void KV_MainThreadDispatcher::Enqueue(std::function<void()> action) {
    if (IsHere()) Prepare();
    WaitingActions::running.load()->Add(std::move(action));
}

/// If an action throws, the engine logs it, and the remaining actions run on the next frame.
void KV_MainThreadDispatcher::OnFrame() {
    while (auto action = Statics<WaitingActions>().Take())
        if (*action) (*action)();
}
