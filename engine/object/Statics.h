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
        std::size_t kind;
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
    static void* Find(std::size_t kind) { return running && kind < running->byKind.size() ? running->byKind[kind] : nullptr; }
    static void* Make(std::size_t& kind, Made (*make)(), std::string_view type);

    static inline GameState* running = nullptr;

    std::vector<void*> byKind;
    std::vector<Static> inOrder;
};

/// The running game's one T, made when it is first asked for.
template <class T>
T& Statics() {
    static constinit std::size_t kind = 0;  // until the first one is made
    void* known = GameState::Find(kind);
    if (!known) [[unlikely]] known = GameState::Make(kind, [] { return GameState::Made::Of(new T); }, TypeName<T>());
    return *static_cast<T*>(known);
}
