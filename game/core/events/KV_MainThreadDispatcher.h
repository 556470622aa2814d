// Runs actions on the main thread, on the next frame, in the order in which they were queued: for answers that arrive on another
// thread, and to defer work.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class KV_MainThreadDispatcher : public Component {
public:
    /// May be called from any thread once the main thread has called it or Prepare().
    static void Enqueue(std::function<void()> action);
    static void Prepare();
    static bool IsHere();  // true on the main thread

    FIELDS(KV_MainThreadDispatcher, Component)

protected:
    void OnFrame() override;
    int GetOrder() const override { return -1000; }
};
