// Enumerations of the services: the kinds of rewards that a compensation can grant.
#pragma once
#include "engine/data/Fields.h"

enum class KV_CompensationType { Currency, Supply, Crate };
NAMES(KV_CompensationType, Currency, Supply, Crate)
