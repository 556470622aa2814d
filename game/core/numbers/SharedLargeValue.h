// A LargeValue as a shared variable, by which designers connect components.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"

using SharedLargeValue = SharedVariable<LargeValue>;
