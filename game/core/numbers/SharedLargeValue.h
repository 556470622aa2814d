// Amounts that designers wire components together through.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"

using SharedLargeValue = SharedVariable<LargeValue>;
using SharedLargeValueEvent = SharedEvent<LargeValue>;
