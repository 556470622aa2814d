// What developers may do to the camp: they are listed in AllCommands.cpp.
#pragma once
#include "engine/object/Ref.h"
#include <string>
#include <vector>

class BuildingData;

namespace CampCommands {

std::vector<Ref<BuildingData>> GetAll();  // as the camp lists them

void Grow(int level);         // opens the camp; all that stands there has that level, and somebody works in it
void SetCampLevel(int level);  // with the experience that belongs to it
void FillStorages(int);
void OpenWorkers(int number);  // of the building with that place in the list, from 1 on
void Open(int number);         // its panel, as a tap on it does
void BeginWaits(int);         // whatever can be built or upgraded begins, and costs nothing
void FinishWaits(int);        // of whatever is being built
void OpenMap(int level);       // and the camp; there are as many people as in a camp of that level
void SendExpeditions(int most);  // with whoever is free; more people come if they are needed
void FinishExpeditions(int);  // whoever is away is back
std::vector<std::string> GetCities();  // where the expeditions lead that can be seen on the map
void CompleteExpedition(int number);   // of these: a day sooner

}  // namespace CampCommands
