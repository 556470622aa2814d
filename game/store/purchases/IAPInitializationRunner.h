// Runs an action once no scene is being loaded or unloaded, and one more frame has passed.
//   notification = IAPInitializationRunner::WhenStable([this] { Publish(); });
#pragma once
#include <functional>
#include <memory>

class IAPInitializationRunner {
public:
    /// A pending action: dropping its handle, or Dispose(), cancels it.
    class Work {
    public:
        explicit Work(std::function<void()> action) : action(std::move(action)) {}
        void Dispose() { action = nullptr; }

    private:
        friend class IAPInitializationRunner;
        std::function<void()> action;
    };
    using Handle = std::shared_ptr<Work>;

    static bool CanRun();  // false once the game ends
    static Handle WhenStable(std::function<void()> action);
};
