// TheServices(): reminders, and the offers that he is paid for, for everybody.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class KV_NotificationData;

class ServicesBoard : public ConfigAsset {
public:
    Usual<SharedBool> canCheckInternet;
    Usual<SharedEvent<Ref<KV_NotificationData>>> notificationRequest, cancelNotificationRequest;

    // ---- offers: how he comes to them
    Usual<SharedVoidEvent> openOfferwall;
    Usual<SharedBool> offersOpenedOnce;                         // in any run
    Usual<SharedBool> offersFromLobby;                          // he reads the instructions, and came from there
    Usual<SharedString> freeIngotsOrigin, instructionsOrigin;   // what led him there, for the reports
    Usual<SharedVoidEvent> offersTimerStart, resetIngotsFromVideos;  // the game has spoken of them: not again soon

    // ---- offers: what they pay
    Usual<SharedVoidEvent> offersHavePaid;
    Usual<SharedStringEvent> showOffersReward;                  // with the amount
    Usual<SharedSceneObject> offersClaimButton;                 // the ingots fly from there
    Usual<SharedBool> offersEngaged;                            // they have ever paid
    Usual<SharedIntEvent> offersIngotsPaid;
    Usual<SharedDouble> offersRevenue;                          // US dollars, until somebody has attributed them
    Usual<SharedVoidEvent> offersRevenueReceived;
    Usual<SharedDoubleEvent> offersRevenueReported;

    FIELDS(ServicesBoard, ConfigAsset, canCheckInternet, notificationRequest, cancelNotificationRequest, openOfferwall, offersOpenedOnce,
           offersFromLobby, freeIngotsOrigin, instructionsOrigin, offersTimerStart, resetIngotsFromVideos, offersHavePaid, showOffersReward,
           offersClaimButton, offersEngaged, offersIngotsPaid, offersRevenue, offersRevenueReceived, offersRevenueReported)
};
const ServicesBoard& TheServices();
