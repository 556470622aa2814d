// How the game's managers leave notices when the player goes: "Training is over".
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"

class KV_NotificationData;
struct KV_Time;

namespace PushNotificationExtensions {

/// Both questions and the sending in one: nothing happens where there is no notice, or where nobody wants it.
void LeaveNotice(const Ref<KV_NotificationData>&, TimeSpan delay);

bool IsNotificationActive(const Ref<KV_NotificationData>&);  // its campaign is live
void SendNotification(const Ref<KV_NotificationData>&);
/// The notice comes after so long. What would come within the hour stays away.
void SendNotification(const Ref<KV_NotificationData>&, const KV_Time& schedule);
void CancelNotification(const Ref<KV_NotificationData>&);

}  // namespace PushNotificationExtensions
