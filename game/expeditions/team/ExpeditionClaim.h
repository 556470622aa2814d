// Pays the reward of an expedition, including the bonuses of the allies that went along.
#pragma once
#include "game/camp/CampShared.h"

struct Expedition;

struct ExpeditionClaim {
    /// Pays everything and marks the expedition as claimed, in one call and so in one save. Returns what the screen shows: there
    /// the experience is without the allies' bonuses.
    static GatherScreenData Pay(Expedition&);
};
