// TheCamp(): how far the camp has grown, and what its scene and its screens tell each other.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/camp/CampShared.h"

class CampBoost;
class CampLevel;
class KV_SaveGroup;
class TabData;

class CampBoard : public ConfigAsset {
public:
    Usual<TabData> campTab;
    Usual<CampBoost> campBoost;
    Usual<CampLevel> campLevel;
    Usual<KV_SaveGroup> campSave;
    Usual<SharedBool> inSurvivorCamp;      // from the moment the camp is asked to open until it is closed again
    Usual<SharedBool> gatherScreenOpened;  // something is gathered: whoever rises a level waits
    Usual<SharedVoidEvent> onStartConstructionOrUpgradeBuild, openCampRewards;
    Usual<SharedEvent<Vector3>> setCampCamera;  // beside its parent
    Usual<BuildingDataEvent> openBuildStructure, openConstructingStructure, openUpgradingStructure, openConstructedStructure, openBuildingManagement;

    FIELDS(CampBoard, ConfigAsset, campTab, campBoost, campLevel, campSave, inSurvivorCamp, gatherScreenOpened, onStartConstructionOrUpgradeBuild,
           openCampRewards, setCampCamera, openBuildStructure, openConstructingStructure, openUpgradingStructure, openConstructedStructure,
           openBuildingManagement)
};
const CampBoard& TheCamp();
