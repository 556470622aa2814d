// The kinds and states of the hero, his weapons and his training.
#pragma once
#include "engine/data/Fields.h"

enum class DamageOrigin { Protagonist, Ally, Zombie };
NAMES(DamageOrigin, Protagonist, Ally, Zombie)
