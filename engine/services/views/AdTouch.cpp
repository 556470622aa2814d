/*
 * Passes a click on its element on to the AdMediation.
 */
#include "engine/services/views/AdTouch.h"
#include "engine/data/Registry.h"
#include "engine/services/Ads.h"

REGISTER(AdTouch);

void AdTouch::OnPointerClick(const PointerEvent&) { Statics<AdMediation>().Click(); }
