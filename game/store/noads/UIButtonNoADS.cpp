#include "game/store/noads/UIButtonNoADS.h"
#include "engine/data/Registry.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(UIButtonNoADS);

void UIButtonNoADS::Show() { if (playerSeesAds->GetValue()) btAnimation->PopIn(); }
void UIButtonNoADS::Hide() { btAnimation->PopOut(); }
