// Statics<T>(): the running game's only instance of T, which ends with the game. Use it instead of static and global variables
// that change, so that a test can restart the whole game inside one process.
#pragma once
#include "engine/object/Ref.h"
#include <vector>

/// Owns all that Statics<T>() has made for the running game, and destroys it at the end, the latest first.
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
        void** known;  // the pointer that Statics<T>() reads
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
    static constinit void* known = nullptr;  // null while there is no T
    if (!known) [[unlikely]] GameState::Make(known, [] { return GameState::Made::Of(new T); }, TypeName<T>());
    return *static_cast<T*>(known);
}
