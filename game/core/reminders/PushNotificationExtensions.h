// Functions by which the game's managers schedule notifications when the player leaves, such as "Training is over".
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"

class KV_NotificationData;
struct KV_Time;

namespace PushNotificationExtensions {

/// Schedules the notification if there is one, its campaign is active and the player allows notifications. Not at night.
void LeaveNotice(const Ref<KV_NotificationData>&, TimeSpan delay);

bool IsNotificationActive(const Ref<KV_NotificationData>&);  // its campaign is active
void SendNotification(const Ref<KV_NotificationData>&);
/// Waits of less than an hour get no notification, and the player isn't asked for the permission because of them.
inline bool IsWorthACall(TimeSpan delay) { return delay >= TimeSpan::FromHours(1); }
/// Schedules the notification after that time, if IsWorthACall().
void SendNotification(const Ref<KV_NotificationData>&, const KV_Time& schedule);
void CancelNotification(const Ref<KV_NotificationData>&);

}  // namespace PushNotificationExtensions
