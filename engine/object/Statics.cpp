#include "engine/object/Statics.h"

GameState::~GameState() {
    while (!inOrder.empty()) {
        Static last = std::move(inOrder.back());
        inOrder.pop_back();
        last.value.reset();
        byKind[last.kind] = nullptr;
    }
    running = nullptr;
}
