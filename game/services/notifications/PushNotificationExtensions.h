// How the game's managers leave notices when the player goes. Once he is back none of them is due any more.
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"

class KV_NotificationData;
struct KV_Time;

namespace PushNotificationExtensions {

bool NotificationsEnabled();  // the device's settings
bool IsNotificationActive(const Ref<KV_NotificationData>&);
/// After so long. What would come within the hour stays away.
void SendNotification(const Ref<KV_NotificationData>&, const KV_Time& delay);
/// Both in one: nothing happens where there is none, or where the player wants none.
void LeaveNotice(const Ref<KV_NotificationData>&, TimeSpan delay);
void CancelAll();

}  // namespace PushNotificationExtensions
