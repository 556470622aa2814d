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

    static inline GameState* running = nullptr;
    static inline std::size_t kinds = 0;

    std::vector<void*> byKind;
    std::vector<Static> inOrder;
};

/// The running game's one T, made when it is first asked for.
template <class T>
T& Statics() {
    static const std::size_t kind = GameState::kinds++;
    GameState* game = GameState::running;
    if (!game) throw std::logic_error("no game runs that could hold " + std::string(TypeName<T>()));
    if (game->byKind.size() <= kind) game->byKind.resize(kind + 1);
    if (!game->byKind[kind]) {
        auto made = std::make_shared<T>();  // may itself ask for others, which then end after it
        game->byKind[kind] = made.get();
        game->inOrder.push_back({kind, std::move(made)});
    }
    return *static_cast<T*>(game->byKind[kind]);
}
