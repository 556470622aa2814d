/*
 * Answers whether ads may be requested and opens the player's privacy choices. The button asks the
 * consent service for its options form if the status is Required, and otherwise shows the game's
 * own "Privacy" popup.
 */
#include "game/startup/steps/KV_ConsentGate.h"
#include "engine/services/Consent.h"
#include "engine/system/Log.h"
#include "game/ui/popups/PopupManager.h"

static void OpenPrivacyPage() { Statics<Content>().Find<PopupKeySO>("Privacy")->Show(); }

static Task<> ShowOptions() {
    try {
        co_await Statics<ConsentService>().ShowPrivacyOptions();
        co_return;
    } catch (const std::exception& error) {
        Log::Info("KV_ConsentGate: Privacy options error: {}", error.what());
    }
    // Reached only after an error, so the button still leads somewhere when the form can't be
    // shown.
    OpenPrivacyPage();
}

void KV_ConsentGate::ButtonPrivacyPressed() {
    if (Statics<ConsentService>().GetPrivacyOptionsStatus() == PrivacyOptionsStatus::Required) ShowOptions();
    else OpenPrivacyPage();
}

bool KV_ConsentGate::CanRequestAds() { return Statics<ConsentService>().CanRequestAds(); }
bool KV_ConsentGate::TCFuser() { return Statics<ConsentService>().GetPrivacyOptionsStatus() == PrivacyOptionsStatus::Required; }
