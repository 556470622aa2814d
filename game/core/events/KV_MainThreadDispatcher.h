// Runs actions on the main thread, on the next frame, in the order in which they came: for answers that arrive on a thread
// of their own, and to defer work out of the present call.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class KV_MainThreadDispatcher : public Component {
public:
    /// Any thread may call it, once the main thread has called it or Prepare.
    static void Enqueue(std::function<void()> action);
    static void Prepare();
    static bool IsHere();  // this is the main thread

    FIELDS(KV_MainThreadDispatcher, Component)

protected:
    void OnFrame() override;
    int GetOrder() const override { return -1000; }
};
