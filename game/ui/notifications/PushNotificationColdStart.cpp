/*
 * Holds the loading screen while the game waits for the remote values and then, if Request shows
 * the popup, for the player's answer. Run goes through both waits, and OnEndRequestPopup ends the
 * second by setting completed. A timeout, a request that isn't made and an answer all lead to
 * boolInstancer being set.
 */
#include "game/ui/notifications/PushNotificationColdStart.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

REGISTER(PushNotificationColdStart);

static constexpr const char* requestedKey = "requestedPN_ColdStart";

Routine PushNotificationColdStart::Run() {
    auto isSuiteReady = [this] { return !waitServiceSuite || waitServiceSuite->GetValue(); };
    double deadline = Time::Unscaled() + double(maxWaitTime);
    co_await Until([=] { return isSuiteReady() || Time::Unscaled() > deadline; });
    if (!isSuiteReady()) {
        Log::Warning("[PushNotificationColdStart] Timed out after {}s waiting for the service suite. Skipping cold start notification request.",
                     NumberText(double(maxWaitTime), "0.#"));
    } else if (Request()) {
        // The answer gets a whole maxWaitTime of its own: with 30, both waits together may take
        // about 60 seconds.
        deadline = Time::Unscaled() + double(maxWaitTime);
        co_await Until([=, this] { return completed || Time::Unscaled() > deadline; });
        if (!completed)
            Log::Warning("[PushNotificationColdStart] Timed out after {}s waiting notification request response.",
                         NumberText(double(maxWaitTime), "0.#"));
    }
    boolInstancer->SetValue(true);
}

bool PushNotificationColdStart::Request() {
    auto& manager = *pushNotificationManager;
    if (manager.IsNotificationsEnabled() || !manager.pn_coldstart->GetValue() || Preferences::Hidden().GetBool(requestedKey)) return false;
    // Listens before the popup is requested, so that an answer given during that call isn't
    // missed.
    for (auto* answered : {&manager.OnRefusePushNotificationPopup, &manager.OnAcceptPushNotificationPopup, &manager.OnNotificationsEnabled})
        answered->Register(this, &PushNotificationColdStart::OnEndRequestPopup);
    return manager.RequestPushNotificationPopup("coldstart", popupText.Get());
}

void PushNotificationColdStart::OnEndRequestPopup() {
    // Stored only on an answer, so a start that ends without one leaves the question open for the
    // next start.
    Preferences::Hidden().SetBool(requestedKey, true);
    completed = true;
}
