#include "engine/object/Statics.h"

void* GameState::Make(std::size_t& kind, Made (*make)(), std::string_view type) {
    static std::size_t kinds = 0;
    if (!running) throw std::logic_error("no game runs that could hold " + std::string(type));
    GameState& game = *running;
    if (!kind) kind = ++kinds;
    if (game.byKind.size() <= kind) game.byKind.resize(kind + 1);
    Made made = make();  // may itself ask for others, which then end after it
    game.byKind[kind] = made.value;
    game.inOrder.push_back({kind, std::move(made.owner)});
    return made.value;
}

GameState::~GameState() {
    while (!inOrder.empty()) {
        Static last = std::move(inOrder.back());
        inOrder.pop_back();
        last.value.reset();
        byKind[last.kind] = nullptr;
    }
    running = nullptr;
}
