// Types of the shared variables and events through which the parts of a battle communicate. The assets are on TheBattle().
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"
#include "game/economy/types.h"
#include "game/level/types.h"

using InputModeVariable = SharedVariable<InputMode>;
using ChallengePhaseVariable = SharedVariable<ChallengePhase>;
using AwardVariable = SharedVariable<Award>;
using LevelEnvironmentVariable = SharedVariable<LevelEnvironment>;
using LevelEnvironmentEvent = SharedEvent<LevelEnvironment>;
using GameCamerasVariable = SharedVariable<GameCameras>;
using GameCamerasEvent = SharedEvent<GameCameras>;
using ShakeCameraTypeEvent = SharedEvent<ShakeCameraType>;
using EnemyClassEvent = SharedEvent<EnemyClass>;
using SlotCounterEvent = SharedEvent<Vector2Int>;  // the current slot, and how many there are

/// Returns the look, boss or enemy that replaces the usual one at this level, or nullptr. {"46": "@StreetInRain", "94": "@StreetInSnow"}
/// shows rain from level 46 to 93, and snow from level 94 on. From level 673 on they all come again, the usual one included:
/// each for a round of 24 levels. An entry that begins at such a late level is shown for one round before it takes turns with the others.
template <class T>
const T* LatestOf(const OrderedMap<int, T>& sinceLevels, int level) {
    constexpr int takesTurns = 673, levelsOfRound = 24;  // the level where a round begins, from which on new entries are rarer
    std::vector<const typename OrderedMap<int, T>::Entry*> met;
    for (auto& one : sinceLevels.entries) if (one.first <= level) met.push_back(&one);
    std::ranges::sort(met, {}, [](auto* one) { return one->first; });
    if (met.empty()) return nullptr;
    if (level < takesTurns || level < met.back()->first + levelsOfRound) return &met.back()->second;
    std::size_t turn = std::size_t((level - takesTurns) / levelsOfRound) % (met.size() + 1);
    return turn == 0 ? nullptr : &met[turn - 1]->second;
}

/// Money that a kill pays, and where on the screen it comes from.
struct EarnConfig {
    Vector3 Position{0};
    LargeValue Value;
    bool Collect = true;  // coins fly to the wallet; else it is paid at once
    FIELDS(EarnConfig, NoBase, Position, Value, Collect)
};
using EarnConfigEvent = SharedEvent<EarnConfig>;
