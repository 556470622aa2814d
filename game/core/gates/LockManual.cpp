/*
 * Makes LockManual known to the registry and adds no behaviour here.
 */
#include "game/core/gates/LockManual.h"

REGISTER(LockManual);
