// Statics<T>(): state that there is once, and that belongs to the running game and ends with it. It takes the place of
// changeable static and global variables, so that a test can restart the whole game inside one process.
#pragma once
#include "engine/object/Ref.h"
#include <vector>

/// The running game, as far as its state is concerned: what Statics<T>() made ends here, the latest first.
class GameState {
public:
    GameState() { running = this; }
    GameState(const GameState&) = delete;
    ~GameState();

    static bool IsRunning() { return running; }

    template <class T>
    friend T& Statics();

private:
    struct Static {
        void** known;  // where Statics<T>() looks
        std::shared_ptr<void> value;
    };
    struct Made {
        void* value;
        std::shared_ptr<void> owner;

        template <class T>
        static Made Of(T* made) {
            if constexpr (std::derived_from<T, Object>) return {made, Hold(made)};
            else return {made, Hold(made, [](void* old) { delete static_cast<T*>(old); })};
        }
    };
    static void Make(void*& known, Made (*make)(), std::string_view type);

    static inline GameState* running = nullptr;

    std::vector<Static> inOrder;
};

/// The running game's one T, made when it is first asked for.
template <class T>
T& Statics() {
    static constinit void* known = nullptr;  // while none is made
    if (!known) [[unlikely]] GameState::Make(known, [] { return GameState::Made::Of(new T); }, TypeName<T>());
    return *static_cast<T*>(known);
}
