// The camp's buildings and workers: their enumerations, and the records that are saved.
#pragma once
#include "engine/data/Fields.h"
#include <string>

enum class ExpeditionPlace;

enum class CampBuilding { Printhouse, Junkyard, Foundry, Canteen, Lab, MovieTheatre };
NAMES(CampBuilding, Printhouse, Junkyard, Foundry, Canteen, Lab, MovieTheatre)

/// A Building produces something while an ally works in it. An OtherStructure, such as the wall, has no worker: it raises the
/// production of all buildings.
enum class BuildingType { Building, OtherStructure };
NAMES(BuildingType, Building, OtherStructure)

enum class BuildingState { Locked, Available, InConstruction, Waiting, Upgrading, Producing, UpgradeCompleted };
NAMES(BuildingState, Locked, Available, InConstruction, Waiting, Upgrading, Producing, UpgradeCompleted)

/// What grows with the level of a building: its storage, or how fast it works.
enum class UpgradeProductionType { Resource, Pace };
NAMES(UpgradeProductionType, Resource, Pace)

enum class BonusCondition { Specific, All };
NAMES(BonusCondition, Specific, All)

enum class BonusCampType { Production, Exp, Pace, Storage };
NAMES(BonusCampType, Production, Exp, Pace, Storage)

enum class BonusExpeditionType { Duration, Rewards, CampExp, FoodReward, MoneyReward, SupplyReward, IngtosReward };
NAMES(BonusExpeditionType, Duration, Rewards, CampExp, FoodReward, MoneyReward, SupplyReward, IngtosReward)

/// An ally who is busy. Free allies are not saved.
struct WorkerSave {
    int IndexAlly = 0;
    bool InExpedition = false;
    bool InWorking = false;
    std::string Place;  // the building, or the name of the expedition's place
    FIELDS(WorkerSave, NoBase, IndexAlly, InExpedition, InWorking, Place)
};

/// A hero who leads an expedition.
struct HeroesUsage {
    int Protagonist = 0;  // index in the list of heroes
    ExpeditionPlace Place{};
    FIELDS(HeroesUsage, NoBase, Protagonist, Place)
};
