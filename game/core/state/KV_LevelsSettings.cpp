/*
 * Finds a level by its number as if the packs were one long list, and repeats the end of that list
 * for higher numbers. Null packs count as empty.
 */
#include "game/core/state/KV_LevelsSettings.h"
#include "engine/data/Registry.h"

REGISTER(KV_LevelPack);
REGISTER(KV_LevelsSettings);

int KV_LevelsSettings::LevelCount() const {
    int count = 0;
    for (auto& pack : levelPacks)
        if (pack) count += int(pack->levels.size());
    return count;
}

KV_LevelsSettings::Place KV_LevelsSettings::GetPackFromLevelIndex(int index) const {
    int count = LevelCount();
    if (index <= 0 || count == 0) return {};
    Place place{.looping = index > count};
    int position = index - 1;
    if (place.looping) {
        int first = std::clamp(loopFromLevel - 1, 0, count - 1);
        // With 10 levels and loopFromLevel 4, first is 3 and level 11 has position 10: 3 + 7 % 7 =
        // 3, which is level 4 again. The clamp keeps the divisor at 1 or more.
        position = first + (position - first) % (count - first);
    }
    for (std::size_t i = 0; i < levelPacks.size(); ++i) {
        int length = levelPacks[i] ? int(levelPacks[i]->levels.size()) : 0;
        if (position < length) {
            place.pack = levelPacks[i];
            place.packIndex = int(i);
            place.indexInPack = position;
            return place;
        }
        position -= length;
    }
    return {};
}

Ref<Template> KV_LevelsSettings::GetLevel(int index) const {
    if (index == 0) return tutorialLevel;
    Place place = GetPackFromLevelIndex(index);
    return place.pack ? place.pack->levels[place.indexInPack] : nullptr;
}
