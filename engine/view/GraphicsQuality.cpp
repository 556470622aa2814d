#include "engine/view/GraphicsQuality.h"
#include "engine/data/Content.h"
#include <algorithm>

REGISTER(GraphicsLevels);

GraphicsQuality::GraphicsQuality() {
    auto all = Statics<Content>().All<GraphicsLevels>();
    if (!all.empty()) levels = all.front()->levels;
    if (levels.empty()) levels.emplace_back();
    SetLevel(all.empty() ? 0 : all.front()->usual);
}

void GraphicsQuality::SetLevel(int to) { level = std::clamp(to, 0, CountLevels() - 1); }
