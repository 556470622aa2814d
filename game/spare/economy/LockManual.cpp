/*
 * Registers the lock, whose methods are all defined inside its class.
 */
#include "game/spare/economy/LockManual.h"

REGISTER(LockManual);
