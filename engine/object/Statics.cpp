#include "engine/object/Statics.h"

void GameState::Make(void*& known, Made (*make)(), std::string_view type) {
    if (!running) throw std::logic_error("no game runs that could hold " + std::string(type));
    Made made = make();  // may itself ask for others, which then end after it
    known = made.value;
    running->inOrder.push_back({&known, std::move(made.owner)});
}

GameState::~GameState() {
    while (!inOrder.empty()) {
        Static last = std::move(inOrder.back());
        inOrder.pop_back();
        last.value.reset();
        *last.known = nullptr;
    }
    running = nullptr;
}
