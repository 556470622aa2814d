// Counts and pays the reward of an expedition, including the bonuses of the allies that go along.
#pragma once
#include "game/camp/CampShared.h"

struct Expedition;

struct ExpeditionClaim {
    static GatherScreenData Count(const Expedition&);  // what it brings with its present team
    /// Pays everything and marks the expedition as claimed, in one call and so in one save. Returns what was paid.
    static GatherScreenData Pay(Expedition&);
};
