// Developers' commands for the camp and its expeditions. AllCommands.cpp lists them with their names.
#pragma once
#include "engine/object/Ref.h"
#include <string>
#include <vector>

class BuildingData;

namespace CampCommands {

std::vector<Ref<BuildingData>> GetAll();  // all buildings, in the camp's order

void Grow(int level);         // opens the camp, and brings all buildings to that level, with a worker in each
void SetCampLevel(int level);  // also gives the experience for it
void FillStorages(int);
void OpenWorkers(int number);  // opens the workers' panel of a building: its place in GetAll(), from 1 on
void Open(int number);         // opens the panel of a building, as a tap on it does
void BeginWaits(int);         // starts everything that can be built or upgraded, for free
void FinishWaits(int);        // finishes everything that is being built
void OpenMap(int level);       // opens the map and the camp, and recruits as many allies as a camp of that level has
void SendExpeditions(int most);  // sends up to so many expeditions, after recruiting allies for them
void FinishExpeditions(int);  // brings all expeditions back
std::vector<std::string> GetCities();  // the destinations of the expeditions on the map
void CompleteExpedition(int number);   // ends an expedition a day sooner: its place in GetCities(), from 1 on

}  // namespace CampCommands
