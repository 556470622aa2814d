/*
 * Registers the asset; its records and events need no code here.
 */
#include "game/analytics/tracking/TutorialInfoTrackSO.h"
#include "engine/data/Registry.h"

REGISTER(TutorialInfoTrackSO);
