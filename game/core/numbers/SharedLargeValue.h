// Amounts that designers wire components together through.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"

using SharedLargeValue = SharedVariable<LargeValue>;
