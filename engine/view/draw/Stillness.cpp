#include "engine/view/draw/Stillness.h"
#include <algorithm>

void Stillness::Begin() {
    std::swap(seen, before);
    seen.clear();
    std::ranges::sort(before);
    std::swap(now, last);
    now.things = 0;
}

bool Stillness::RestsAs(std::size_t key) {
    seen.push_back(key);
    bool rests = std::ranges::binary_search(before, key);
    if (rests) now.things += key;
    return rests;
}

void Stillness::End(const Weather& weather, const std::vector<Lamp>& lamps) {
    now.weather = weather;
    now.lamps = lamps;
    calmFrames = now.IsLike(last) ? calmFrames + 1 : 0;
}

/// Fire always flickers, so lamps may differ by as much as nobody notices.
static bool AreAlike(const Lamp& one, const Lamp& other) {
    return glm::distance(one.at, other.at) < 0.05f && glm::distance(one.light, other.light) < 0.08f * glm::length(one.light);
}

bool Stillness::Moment::IsLike(const Moment& other) const {
    return things == other.things && weather == other.weather && std::ranges::equal(lamps, other.lamps, AreAlike);
}
