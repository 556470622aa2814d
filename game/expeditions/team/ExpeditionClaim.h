// What an expedition brought is paid here: its reward, and what each ally who went adds to it.
#pragma once
#include "game/camp/CampShared.h"

struct Expedition;

struct ExpeditionClaim {
    /// Pays all of it and marks the expedition as claimed, in one call and so in one save. For the screen that shows it the
    /// experience is without what the allies add.
    static GatherScreenData Pay(Expedition&);
};
