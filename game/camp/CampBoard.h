// TheCamp(): what all code shares about the survivors' camp: its level, boost and save group, and the flags and events by which
// its scene and its screens talk to each other.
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
    Usual<SharedBool> gatherScreenOpened;  // true while gathered goods are being shown: the level-up window waits for it
    Usual<SharedVoidEvent> onStartConstructionOrUpgradeBuild, openCampRewards;
    Usual<SharedEvent<Vector3>> setCampCamera;  // moves the camera there; relative to its parent
    Usual<BuildingDataEvent> openBuildStructure, openConstructingStructure, openUpgradingStructure, openConstructedStructure, openBuildingManagement;

    FIELDS(CampBoard, ConfigAsset, campTab, campBoost, campLevel, campSave, inSurvivorCamp, gatherScreenOpened, onStartConstructionOrUpgradeBuild,
           openCampRewards, setCampCamera, openBuildStructure, openConstructingStructure, openUpgradingStructure, openConstructedStructure,
           openBuildingManagement)
};
const CampBoard& TheCamp();
