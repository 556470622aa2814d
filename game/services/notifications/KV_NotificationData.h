// A notice that the device shows while the game is not running: "Your storage is full."
#pragma once
#include "engine/text/Texts.h"
#include "game/core/library/KV_Time.h"

class KV_NotificationData : public ConfigAsset {
public:
    int badgeNumber = -1;  // -1: none
    bool reschedule = false;
    std::string notificationChannel;
    LocalizedString title, body;
    std::string smallIconName = "icon_0", largeIconName = "icon_1", campaignId;

    FIELDS(KV_NotificationData, ConfigAsset, badgeNumber, reschedule, notificationChannel, title, body, smallIconName, largeIconName, campaignId)
};
