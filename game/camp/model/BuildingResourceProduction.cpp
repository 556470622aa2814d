/*
 * Answers how much a building holds and makes at a given level, choosing between two sets of
 * formulas by IsByPace().
 */
#include "game/camp/model/BuildingResourceProduction.h"
#include "engine/data/Registry.h"
#include "game/level/earnings/SkillMoney.h"

REGISTER(BuildingResourceProduction);

float BuildingResourceProduction::GetMaxStorage(int level) const { return IsByPace() ? Production : FormulaStorage->GetValue(level); }

float BuildingResourceProduction::GetPace(int level, float bonusPace) const {
    // The bonus multiplies the duration, so a value below 1 speeds work up: 600 seconds at 0.8
    // become 480.
    return (IsByPace() ? FormulaPace->GetValue(level) : Pace.GetTotalSeconds()) * bonusPace;
}

// By storage, a formula value of 8640 gives 8640 / 43200 = 0.2 per second. A bonus of 1.5 makes it
// 0.3.
float BuildingResourceProduction::GetProduction(int level, float bonusStorage) const {
    return (IsByPace() ? Production : FormulaStorage->GetValue(level) / secondsToFill) * bonusStorage;
}

double BuildingResourceProduction::GetAmount(float counted) const {
    return CountedInKills ? CountedInKills->RoadIncome(double(counted)) : counted;
}

void BuildingResourceProduction::FindMistakes(Mistakes& mistakes) const {
    if (IsByPace() && !FormulaPace) mistakes.Add("FormulaPace", "what produces by pace needs one");
    if (!IsByPace() && !FormulaStorage) mistakes.Add("FormulaStorage", "what fills a storage needs one");
    if (!IsByPace() && Pace.GetTotalSeconds() <= 0) mistakes.Add("Pace", "a tick must take some time");
}
