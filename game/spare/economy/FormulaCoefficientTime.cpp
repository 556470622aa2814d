/*
 * Computes a time in seconds that is multiplied by Coefficient per level: level 1 gives BaseTime,
 * and a coefficient of 2 gives four times that at level 3.
 */
#include "game/spare/economy/FormulaCoefficientTime.h"
#include "engine/data/Registry.h"
#include <cmath>

REGISTER(FormulaCoefficientTime);

double FormulaCoefficientTime::GetValue(int level) const { return BaseTime.GetTotalSeconds() * std::pow(Coefficient, float(level) - 1); }
