// The camp's buildings and workers: their kinds, and what is remembered of them.
#pragma once
#include "engine/data/Fields.h"
#include <string>

enum class ExpeditionPlace;

enum class CampBuilding { Printhouse, Junkyard, Foundry, Canteen, Lab, MovieTheatre };
NAMES(CampBuilding, Printhouse, Junkyard, Foundry, Canteen, Lab, MovieTheatre)

/// A structure, such as a wall, takes no worker: it adds to what the others produce.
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

/// A worker who is busy.
struct WorkerSave {
    int IndexAlly = 0;
    bool InExpedition = false;
    bool InWorking = false;
    std::string Place;  // the building, or the name of the expedition's place
    FIELDS(WorkerSave, NoBase, IndexAlly, InExpedition, InWorking, Place)
};

/// A hero who leads an expedition.
struct HeroesUsage {
    int Protagonist = 0;  // in the list of heroes
    ExpeditionPlace Place{};
    FIELDS(HeroesUsage, NoBase, Protagonist, Place)
};
