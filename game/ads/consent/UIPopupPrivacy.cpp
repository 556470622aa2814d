/*
 * Passes the press of a privacy button on to the consent gate.
 */
#include "game/ads/consent/UIPopupPrivacy.h"
#include "engine/data/Registry.h"
#include "game/ads/consent/KV_ConsentGate.h"

REGISTER(UIPopupPrivacy);

void UIPopupPrivacy::Request_Privacy() { KV_ConsentGate::ButtonPrivacyPressed(); }
