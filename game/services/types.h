// What the services outside the game are asked about.
#pragma once
#include "engine/data/Fields.h"

enum class KV_CompensationType { Currency, Supply, Crate };
NAMES(KV_CompensationType, Currency, Supply, Crate)
