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
/// What would come within the hour stays away: nobody is asked whether he wants to be called for that.
inline bool IsWorthACall(TimeSpan delay) { return delay >= TimeSpan::FromHours(1); }
/// The notice comes after so long, if it is worth a call.
void SendNotification(const Ref<KV_NotificationData>&, const KV_Time& schedule);
void CancelNotification(const Ref<KV_NotificationData>&);

}  // namespace PushNotificationExtensions
