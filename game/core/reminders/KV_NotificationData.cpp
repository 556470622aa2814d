/*
 * Answers what the scheduling code asks of a notification asset: its title, its due time, its
 * campaign and the device's id for it. The id is kept in the preferences, not in the asset, so it
 * outlasts a session.
 */
#include "game/core/reminders/KV_NotificationData.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Time.h"
#include "game/core/library/Utility.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

REGISTER(KV_NotificationData);
REGISTER_AS(KV_NotificationDataEvent, KV_NotificationDataEvent);

void KV_NotificationData::FindMistakes(Mistakes& mistakes) const {
    if (!campaignId.empty() && PushNotificationManagerSO::GetPNNameByID(campaignId).empty()) mistakes.Add("campaignId", "there are \"PN01\" to \"PN10\"");
}

std::string KV_NotificationData::CampaignId() const { return Utility::ToLower(campaignId); }

std::string KV_NotificationData::Title() const { return title.Get().empty() ? "Ashwalk" : title.Get(); }
// It is counted from the moment of the call, so two calls give different dates. Read it once for
// each request.
DateTime KV_NotificationData::GetDate() const { return Time::DeviceNow() + delay.GetTimeSpan(); }

// An asset named "Full" gives "NOTIFICATION_Full_ID". Renaming the asset loses the id that was
// saved.
std::string KV_NotificationData::GetSaveKey() const { return fmt::format("NOTIFICATION_{}_ID", name); }
int KV_NotificationData::ID() const { return Preferences::Hidden().GetInt(GetSaveKey()); }
void KV_NotificationData::SaveID(int id) { Preferences::Hidden().SetInt(GetSaveKey(), id); }
