// What an expedition brings is counted and paid here: its reward, and what each ally who goes adds to it.
#pragma once
#include "game/camp/CampShared.h"

struct Expedition;

struct ExpeditionClaim {
    /// What those who go, or would go now, bring home. The experience is without what the allies add.
    static GatherScreenData Count(const Expedition&);
    /// Pays all of it and marks the expedition as claimed, in one call and so in one save.
    static GatherScreenData Pay(Expedition&);
    /// All that waits, from whoever is back.
    static GatherScreenData PayAll();
};
