// A notice that the device shows while the game is not running: "Your storage is full."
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
    std::string notificationChannel;  // empty: that of the game
    KV_Time delay;                    // from now on; each send sets it
    LocalizedString title, body;      // without a title it bears the game's name
    IconWord smallIconName = "ringing-bell", largeIconName = "ringing-bell";
    std::string campaignId;  // "PN01" to "PN10": remote values say which of them are live
    CallList<> leadsTo;      // whoever opens the game by it wants to see this
    std::string alert;       // its mark in the game, which waits as long as it is true: whoever comes back is told, too

    std::string CampaignId() const;  // in lower case
    std::string Title() const;
    DateTime GetDate() const;  // when it is due by the device's clock

    /// What the device knows the latest one by; 0: none.
    int ID() const;
    void SaveID(int id);

    void FindMistakes(Mistakes&) const;
    FIELDS(KV_NotificationData, ConfigAsset, badgeNumber, reschedule, notificationChannel, delay, title, body, smallIconName,
           largeIconName, campaignId, leadsTo, alert)

private:
    std::string GetSaveKey() const;
};

using KV_NotificationDataEvent = SharedEvent<Ref<KV_NotificationData>>;
