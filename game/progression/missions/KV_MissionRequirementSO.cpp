/*
 * Attaches to the game's events once, however many records initialize it, and passes each
 * occurrence on to them.
 */
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "engine/data/Registry.h"

REGISTER(KV_MissionRequirementSO);

void KV_MissionRequirementSO::Initialize() {
    if (!std::exchange(initialized, true)) Listen(true);
    // Runs on repeated calls too, so a record that joins later also gets its completion.
    CountRest();
}

void KV_MissionRequirementSO::Deinitialize() {
    if (std::exchange(initialized, false)) Listen(false);
}

void KV_MissionRequirementSO::Count() {
    Track();
    CountRest();
}

void KV_MissionRequirementSO::CountRest() {
    static constexpr float moreThanAnyAsks = 1000;
    if (IsExhausted()) Track(moreThanAnyAsks);
}
