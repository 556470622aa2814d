#include "game/ui/notifications/KV_NotificationOpenTracker.h"
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/services/Notifications.h"
#include "engine/time/Time.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(KV_NotificationOpenTracker);

void KV_NotificationOpenTracker::OnCreate() { campaignId = Statics<LocalNotifications>().openedBy.value_or(""); }

/// Several notifications may share a campaign, as the missions of a day and those of a week do: then the tapped one's id decides.
void KV_NotificationOpenTracker::OnFirstFrame() {
    if (!WasOpenByNotification()) return;
    Ref<KV_NotificationData> meant;
    for (auto& data : Statics<Content>().All<KV_NotificationData>()) {
        if (data->CampaignId() != campaignId) continue;
        if (!meant || data->ID() == Statics<LocalNotifications>().openedId) meant = data;
    }
    if (meant) LeadTo(meant);
}

/// Waits until the player has touched nothing for a moment, so that he isn't led away in the middle of what he does.
Routine KV_NotificationOpenTracker::Lead(Ref<KV_NotificationData> data) {
    constexpr double rest = 0.8;  // seconds
    for (double since = Time::Unscaled(); Time::Unscaled() - since < rest; co_await NextFrame{})
        if (!Input::GetTouches().empty()) since = Time::Unscaled();
    LevelBreak::Ask(Occasion::Greeting, Moment::Free, {this, [data] { data->leadsTo.Invoke(); }});
}
