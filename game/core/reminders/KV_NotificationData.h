// A notification that the device shows while the game isn't running, such as "Your storage is full."
#pragma once
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/core/library/KV_Time.h"

class KV_NotificationData : public ConfigAsset {
public:
    int badgeNumber = -1;  // -1: none
    bool reschedule = false;
    std::string notificationChannel;  // empty: the game's own channel
    KV_Time delay;                    // from now on; set each time it is sent
    LocalizedString title, body;      // without a title, the game's name is shown
    IconWord smallIconName = "ringing-bell", largeIconName = "ringing-bell";
    std::string campaignId;  // "PN01" to "PN10"; remote values say which of them are active
    CallList<> leadsTo;      // called when the player opens the game by tapping the notification
    std::string alert;       // the alert (red dot) with the same meaning; if it is on when the player returns, he is told

    std::string CampaignId() const;  // in lower case
    std::string Title() const;
    DateTime GetDate() const;  // when it is due, by the device's clock

    /// The device's id of the last notification that was scheduled; 0: none.
    int ID() const;
    void SaveID(int id);

    void FindMistakes(Mistakes&) const;
    FIELDS(KV_NotificationData, ConfigAsset, badgeNumber, reschedule, notificationChannel, delay, title, body, smallIconName,
           largeIconName, campaignId, leadsTo, alert)

private:
    std::string GetSaveKey() const;
};

using KV_NotificationDataEvent = SharedEvent<Ref<KV_NotificationData>>;
