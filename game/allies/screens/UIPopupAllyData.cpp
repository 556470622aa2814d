#include "game/allies/screens/UIPopupAllyData.h"
#include "game/allies/data/AllyData.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER_AS(SharedEvent<UIPopupAllyData>, AllyPopupEvent);
REGISTER_AS(SharedEvent<SavedAlly>, OwnedAllyEvent);
