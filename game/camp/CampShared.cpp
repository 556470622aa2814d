#include "game/camp/CampShared.h"
#include "engine/data/Registry.h"
#include "game/camp/model/BuildingData.h"

REGISTER_AS(SharedEvent<Ref<BuildingData>>, BuildingDataEvent);
REGISTER_AS(SharedEvent<GatherScreenData>, GatherScreenDataEvent);
