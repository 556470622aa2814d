/*
 * Decides whether a campaign is active and whether the player is shown the question about
 * notifications. Init() reads the remote values into the list of campaigns and starts to listen to
 * PushNotificationManager, whose news OnNotificationsJustEnabled() passes on. A question goes out
 * as an event and stays in memory until it is answered or the asset is disabled, while the note
 * that it was asked goes to the preferences and bars a second one.
 */
#include "game/core/reminders/PushNotificationManagerSO.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/prefs/Preferences.h"
#include "engine/shared/Hear.h"
#include "engine/system/Log.h"
#include "game/core/library/Utility.h"
#include "game/core/reminders/PushNotificationManager.h"

REGISTER(PushNotificationManagerSO);

void PushNotificationManagerSO::Init() {
    Hear(PushNotificationManager::Instance()->OnNotificationsJustEnabled, true, this, &PushNotificationManagerSO::OnNotificationsJustEnabled);
    pnActived = Utility::Split(pn_scheduled_active->GetValue() ? pn_config->GetValue() : "", ',');
}

void PushNotificationManagerSO::OnDisable() {
    question.reset();
    OnNotificationsEnabled.Reset();
    OnRequestPushNotificationPopup.Reset();
    OnRefusePushNotificationPopup.Reset();
    OnAcceptPushNotificationPopup.Reset();
}

bool PushNotificationManagerSO::IsNotificationsEnabled() const { return PushNotificationManager::Instance()->NotificationsEnabled(); }
bool PushNotificationManagerSO::TriedConvince() const { return Preferences::Hidden().GetBool(triedKey); }

// A blank id counts as active even when notifications are off. Any other needs three things: the
// device's permission, the switch for scheduled campaigns and a place in the list.
bool PushNotificationManagerSO::IsPushNotificationActive(std::string_view id) const {
    bool isBlank = id.find_first_not_of(" \t\n") == std::string_view::npos;
    return isBlank || (IsNotificationsEnabled() && pn_scheduled_active->GetValue() && Contains(pnActived, id));
}

// The ids here are in upper case, unlike those for IsPushNotificationActive(): "pn03" finds
// nothing and gives an empty name.
std::string_view PushNotificationManagerSO::GetPNNameByID(std::string_view id) {
    static constexpr std::pair<std::string_view, std::string_view> names[] = {
        {"PN01", "resilience_rewards_ready"}, {"PN02", "daily_missions_ready"}, {"PN03", "black_market_ready"}, {"PN04", "wheel_of_fortune_ready"},
        {"PN05", "offline_income_ready"}, {"PN06", "camp_resources_full"}, {"PN07", "expedition_completed"}, {"PN08", "keys_ready"},
        {"PN09", "building_completed"}, {"PN10", "training_completed"}};
    auto found = std::ranges::find(names, id, [](auto& entry) { return entry.first; });
    return found == std::end(names) ? "" : found->second;
}

bool PushNotificationManagerSO::RequestPushNotificationPopup(const std::string& method, const std::string& text) {
    // The player may have changed the device's settings since the last reading, and then needs no
    // question.
    PushNotificationManager::Instance()->SyncWithOS();
    if (IsNotificationsEnabled() || TriedConvince()) return false;
    // Noted before the event, so a listener that calls this method again gets false.
    Preferences::Hidden().SetBool(triedKey, true);
    question = {method, text};
    OnRequestPushNotificationPopup.Raise(*question);
    return true;
}

void PushNotificationManagerSO::AskAgain() {
    // Doesn't look at triedKey, which has been set since the question was first shown.
    if (question && !IsNotificationsEnabled()) OnRequestPushNotificationPopup.Raise(*question);
}

void PushNotificationManagerSO::RequestPermissionOrOpenSettings(const std::string& origin) {
    // Set before SyncWithOS(), which may itself find the notifications on and so lead to the log
    // line that names the method.
    method = origin;
    PushNotificationManager::Instance()->SyncWithOS();
    PushNotificationManager::Instance()->RequestPermissionOrOpenSettings();
}

void PushNotificationManagerSO::OnNotificationsJustEnabled() {
    Log::Info("[PushNotification] The player allowed reminders: {}", method);
    OnNotificationsEnabled.Raise();
}
