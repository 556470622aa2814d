#include "game/hero/training/TreeTrainingTimeReduction.h"
#include "engine/data/Registry.h"

REGISTER(TreeTrainingTimeReduction);
