/*
 * Passes the request for the privacy choices on to KV_ConsentGate.
 */
#include "game/ui/popups/UIPopupPrivacy.h"
#include "engine/data/Registry.h"
#include "game/startup/steps/KV_ConsentGate.h"

REGISTER(UIPopupPrivacy);

void UIPopupPrivacy::Request_Privacy() { KV_ConsentGate::ButtonPrivacyPressed(); }
